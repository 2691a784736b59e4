// Grids that tests can read.
#pragma once

#include <string>
#include <vector>

#include "client/world/grid/WalkGrid.h"

namespace client {

// The first line is the far end; a # is blocked.
inline WalkGrid Drawn(const std::vector<std::string>& lines) {
    WalkGrid grid(static_cast<int>(lines[0].size()), static_cast<int>(lines.size()));
    for (int row = 0; row < grid.Rows(); ++row)
        for (int column = 0; column < grid.Columns(); ++column)
            if (lines[lines.size() - 1 - static_cast<size_t>(row)][static_cast<size_t>(column)] == '#')
                grid.Set(column, row, {1, 0});
    return grid;
}

} // namespace client
