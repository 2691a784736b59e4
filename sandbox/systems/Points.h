// Attribute points: each level brings one, and the player spends them on his base attributes.
#pragma once

#include "sandbox/systems/Properties.h"
#include "sandbox/world/Figure.h"

namespace sandbox {

void AddPoints(Properties& properties, const Player& player);

} // namespace sandbox
