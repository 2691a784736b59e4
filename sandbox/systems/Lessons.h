// The groups of the tutorial that somebody has had.
#pragma once

#include "sandbox/systems/Properties.h"
#include "sandbox/world/Figure.h"

namespace sandbox {

void AddLessons(Properties& properties, const Player& player);
// He has had all of them, or none.
void SetLessons(Player& player, bool hadAll);

} // namespace sandbox
