// The groups of the tutorial that somebody has had.
#pragma once

#include "sandbox/world/Figure.h"

namespace sandbox {

// He has had all of them, or none.
void SetLessons(Player& player, bool hadAll);

} // namespace sandbox
