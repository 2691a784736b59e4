// Where treasure maps lead, and what lies there.
#pragma once

#include "sandbox/systems/Session.h"

namespace sandbox {

constexpr int treasureMap = 10084; // an item

// Tells the place, or has him dig when he stands there. With the treasure, the map is gone.
void FollowMap(Session& session, uint64_t map);

} // namespace sandbox
