#pragma once

#include "sandbox/server/GameServer.h"

namespace sandbox {

// Seconds for which a timed activity still goes on; 0: it doesn't.
int64_t ActivityGoesOnFor(GameServer& server, int activity);
// It goes on, or will soon.
bool IsActivityAhead(GameServer& server, int activity);

} // namespace sandbox
