// Which pieces can be forged into a suit, what that costs, and how many of a suit are worn.
//
// A piece is forged twice: into a suit of old (history), then into one of legend.
#pragma once

#include <optional>

#include "client/features/forge/rules/BagCounts.h"
#include "client/items/XItemManager.h"
#include "tables/XCfgSuit.h"
#include "tables/XCfgSuitUpCost.h"

namespace client {

enum class suitType { history = 0, legend = 1 };

struct SuitForge {
    suitType type;                     // what it becomes
    TableList<int32_t> goods, numbers; // what it costs, in pairs

    // The first thing that the bag has too few of; 0 is none.
    int Missing(BagCounts& bag) const;
};

// The next forge of a piece. None without the stars for it, at the top, and for what belongs to no suit.
std::optional<SuitForge> NextForge(const XUserItem& piece);
// What one must pay for it, whether it has the stars or not.
SuitForge CostOf(const XCfgSuitUpCost& row, suitType type);
// The bag holds all that the next forge costs. Never for weapons, which the page doesn't list.
bool CanForge(const XUserItem& piece, BagCounts& bag);

const XCfgSuitUpCost* SuitCostOf(const XUserItem& piece); // none for what belongs to no suit
// The suit that a piece shows among suits of that kind; what is a legend already, stays one.
int SuitIdOf(const XUserItem& piece, const XCfgSuitUpCost& row, suitType shown);
// How many of these belong to it. Places may be empty.
int getCountBySuitId(const XItemManager::Items& items, int suitId);
// How many pieces the whole suit has; 0 when the tables lack it.
int PiecesOf(const XCfgSuit& suit);
int getSuitAllNumByItemId(int itemId, suitType shown);

} // namespace client
