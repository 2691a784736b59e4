// Attribute points, which players spend on their base attributes.
#pragma once

#include "sandbox/world/Figure.h"

namespace sandbox {

// Beside those that his levels bring.
void GivePoints(Player& player, int count);

} // namespace sandbox
