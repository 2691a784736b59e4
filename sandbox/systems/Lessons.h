#pragma once

#include "sandbox/systems/Properties.h"
#include "sandbox/world/Figure.h"

namespace sandbox {

void AddLessons(Properties& properties, const Player& player);

} // namespace sandbox
