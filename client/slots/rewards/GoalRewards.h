// What a goal brings to the player. The table also names things that only other classes get.
#pragma once

#include <vector>

#include "tables/XCfgAchieve.h"

namespace client {

struct GoalReward {
    int itemId, count;
};

std::vector<GoalReward> RewardsOf(const XCfgAchieve& goal);

// Lists of one row may end early.
int EntryOf(const TableList<int32_t>& list, size_t index, int otherwise);

} // namespace client
