// What washing takes, and which pieces can be washed. Washes are free a few times; the server counts them.
#pragma once

#include "client/features/forge/rules/BagCounts.h"
#include "tables/XCfgWashRefine.h"

namespace client {

class WashRules {
public:
    static inline int WashRefineNumber = 0; // free washes that he has used, as the server last said

    // Of a piece; none for what can't be washed.
    static const XCfgWashRefine* Of(const XUserItem& piece);
    // The player's level from which such a piece can be washed.
    static int OpensAt(const XUserItem& piece, const XCfgWashRefine& rules);
    static int OpensAt(int part, const XCfgWashRefine* rules); // an ItemType; 0 when the rules don't tell
    static int FreeWashes(const XCfgWashRefine& rules);
    // Of the material, for a wash that leaves these slots alone: a bit for each.
    static int MaterialFor(const XCfgWashRefine& rules, int kept);
    static int CountOpen(const XUserItem& piece); // slots; they open one after another

    // He can wash it now. The very level at which that begins lights no dot yet.
    static bool CheckRed(const XUserItem& piece, BagCounts& bag);
    static bool ConditionEnough(); // any piece that he wears, if the page is open to him
};

} // namespace client
