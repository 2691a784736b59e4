// Further cells of the bag and the bank, for straps.
#pragma once

#include "sandbox/systems/Session.h"

namespace sandbox {

struct CellKind {
    int Character::*cells;
    int most;
    int freeParameter;  // of the game's parameters: how many everybody has
    int offerParameter; // the row of the shop that sells what one pays with
};

inline constexpr CellKind cellsOfBag{&Character::cells, 100, 119, 27};
inline constexpr CellKind cellsOfBank{&Character::bankCells, 120, 120, 117};

// Opens the next ones if he has what they cost, and tells him otherwise.
void OpenCells(Session& session, const CellKind& kind, int count);

} // namespace sandbox
