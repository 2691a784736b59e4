// The ground under everybody's feet. A walk cell is one unit square.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<bool(float x, float z)> isCellWalkable{"isCellWalkable"};
// Of the cell.
inline constinit Question<float(float x, float z)> terrainHeight{"terrainHeight"};
// Of the ground between the corners of cells, so that nobody hops from one cell to the next.
inline constinit Question<float(float x, float z)> exactHeight{"exactHeight"};

} // namespace client::ask
