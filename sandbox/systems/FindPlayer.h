// Whom requests mean by a name. Bots may share theirs, so those who are near count first.
#pragma once

#include <string>
#include <string_view>

#include "sandbox/world/World.h"

namespace sandbox {

// In that place.
Player* FindNeighbour(World& world, int place, std::string_view name);
// There, or else whoever plays elsewhere. None when nobody does.
Player* FindPlayer(World& world, int place, std::string_view name);
// Whether somebody who is asked can answer. While his line is broken he can't, and whoever asks is told so.
bool CanAnswer(const Player& asked, const Player& asks);

// For commands: somebody in the other one's place. One whom nobody plays comes to him, and is made if need be.
Player& BringPlayer(World& world, const Player& other, const std::string& name);

} // namespace sandbox
