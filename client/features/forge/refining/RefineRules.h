// Pieces are refined in two ways: the piece itself, and the setting of its gems. The table tells both alike.
#pragma once

#include <cstdint>

#include "client/features/forge/rules/BagCounts.h"
#include "tables/XCfgJingLiang.h"

namespace client {

enum class RefineKind : uint8_t { Piece = 1, Gems = 2 }; // as the server counts them

// What the table says of one way. Each list has an entry for each level.
struct RefineLine {
    int attribute;
    std::string_view name; // of what it raises
    TableList<float> gains;
    TableList<uint32_t> goods;
    TableList<int32_t> counts, chances, luckCounts; // chances in percent
    TableList<uint32_t> luckGoods;                  // for a better chance, if he wants

    static RefineLine Of(const XCfgJingLiang& row, RefineKind kind);
    bool IsTop(int level) const { return level + 1 >= static_cast<int>(gains.size()); }
};

int RefineLevel(const XUserItem& piece, RefineKind kind);
// None for what can't be refined.
const XCfgJingLiang* RefineRowOf(const XUserItem& piece);
// The bag holds what a step of either way takes.
bool CanRefine(const XUserItem& piece, BagCounts& bag);

// How much refining adds to the player's power.
int PowerOfRefining();

} // namespace client
