// Which row of XCfgHuntShow tells today's prizes of the treasure hunt. The window that lists them and whoever draws one
// ask here, so that players find what they were shown.
#pragma once

#include <algorithm>

#include "tables/XCfgHuntShow.h"

namespace client {

// Days count from 1, when the server opened and when it was last merged with others; 0 is never. Null when no row
// suits.
inline const XCfgHuntShow* PrizesOfDay(int sinceOpening, int sinceMerger) {
    // A range has a first and a last day, else the days are listed. Without any, it holds on each.
    auto suits = [](int day, bool isRange, const TableList<int32_t>& days) {
        if (days.empty())
            return true;
        if (isRange)
            return days.size() >= 2 && days[0] <= day && day <= days[1];
        return std::find(days.begin(), days.end(), day) != days.end();
    };
    for (const XCfgHuntShow& row : XCfgHuntShowMgr::SP().Rows()) {
        if (suits(sinceOpening, row.type1() == 1, row.openserverDays()) &&
            suits(sinceMerger, row.type2() == 1, row.combineServerDays()))
            return &row;
    }
    return nullptr;
}

} // namespace client
