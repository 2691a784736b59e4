#include "client/world/grid/CollideBoxData.h"

#include <algorithm>

namespace client {

bool CollideBoxData::IsPointInMatrix(int x, int y) const {
    auto [left, right] = std::ranges::minmax(Points, {}, &Corner::x);
    auto [bottom, top] = std::ranges::minmax(Points, {}, &Corner::y);
    // A flat box lies on a line; without this the whole line would be inside.
    if (x < left.x || x > right.x || y < bottom.y || y > top.y)
        return false;
    auto side = [&](size_t from) { // of that edge on which the cell lies
        const Corner& a = Points[from];
        const Corner& b = Points[(from + 1) % Points.size()];
        int64_t cross = int64_t{b.x - a.x} * (y - a.y) - int64_t{b.y - a.y} * (x - a.x);
        return (cross > 0) - (cross < 0);
    };
    return side(0) * side(2) >= 0 && side(1) * side(3) >= 0;
}

} // namespace client
