// A part of the walk grid that the server blocks for a while: a convex outline of four cells, edges included.
#pragma once

#include <array>
#include <cstdint>

namespace client {

struct CollideBoxData {
    struct Corner {
        int x = 0;
        int y = 0; // z in the world

        bool operator==(const Corner&) const = default;
    };

    std::array<Corner, 4> Points; // one after the other along its edge

    // The same corners in another order are another box.
    bool operator==(const CollideBoxData&) const = default;
    bool IsPointInMatrix(int x, int y) const;
};

} // namespace client
