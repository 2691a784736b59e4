// What carries players. Those of the table Ride only run; those of the table Mount fight with skills of their own, as
// long as their power lasts.
#pragma once

#include "sandbox/world/World.h"

namespace sandbox {

// That he sits on, of the table Mount or Ride; 0 is none.
int MountOf(const Player& player);
// It is his from now on; the last one given comes when he calls. False when there is no such mount.
bool GiveMount(Player& player, int mount);

} // namespace sandbox
