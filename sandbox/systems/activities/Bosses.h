// Bosses, and when they return.
#pragma once

#include "sandbox/systems/Session.h"

namespace sandbox {

// When each boss returns.
void SendBosses(Session& session);
// One who was slain there is back after at most so many seconds. False when he would have been anyway, or is no boss.
bool HurryBoss(World& world, int place, int monster, double seconds);

} // namespace sandbox
