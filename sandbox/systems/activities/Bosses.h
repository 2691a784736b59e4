#pragma once

#include "sandbox/systems/Session.h"

namespace sandbox {

// When each boss returns.
void SendBosses(Session& session);
// A row of the table Boss: if he is away, he is back at once.
void Wake(World& world, int boss);

} // namespace sandbox
