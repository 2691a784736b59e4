// How good a value is that washing has brought, by the bounds in the table.
#pragma once

#include "tables/XCfgWashRefine.h"

namespace client {

struct WashGrade {
    int grade = 0; // 1 to 5; 0 is none, as for the highest value of all
    int least = 0; // that the grade begins with
    int red = 240, green = 230, blue = 220;

    // Of the attribute that stands at that place in the row's list.
    static WashGrade Of(const XCfgWashRefine* row, int place, int value) {
        auto at = static_cast<size_t>(place);
        if (!row || at >= row->AttrValuesMax().size())
            return {};
        const int bounds[] = {row->AttrValuesMin_1()[at], row->AttrValuesMin_2()[at], row->AttrValuesMin_3()[at],
                              row->AttrValuesMin_4()[at], row->AttrValuesMin_5()[at], row->AttrValuesMax()[at]};
        const TableList<int32_t> colors[] = {row->Level1Color(), row->Level2Color(), row->Level3Color(),
                                             row->Level4Color(), row->Level5Color()};
        for (size_t i = 0; i < std::size(colors); ++i) {
            if (bounds[i] <= value && value < bounds[i + 1])
                return {static_cast<int>(i) + 1, bounds[i], colors[i][0], colors[i][1], colors[i][2]};
        }
        return {};
    }
};

} // namespace client
