/*
 * Lays children out in equal cells, counting across a line first and then along the lines, and
 * keeps each child's depth.
 */
#include "engine/widgets/lists/Grid.h"

#include <algorithm>

namespace engine {

DESCRIBE_ENUM(GridDirection) {
    MEMBER(Horizontal);
    MEMBER(Vertical);
}

DESCRIBE(Grid) {
    FIELD(direction);
    FIELD(limit);
    FIELD(cellWidth);
    FIELD(cellHeight);
    FIELD(usesPivot);
    FIELD(pivot);
}

void Grid::PlaceChildren(const std::vector<SceneObject*>& children) {
    int count = static_cast<int>(children.size());
    int across = limit > 0 ? std::min(limit, count) : count;
    if (across == 0)
        return;
    // Rounds up, so 7 children with a limit of 3 take (7 + 2) / 3 = 3 lines.
    int along = (count + across - 1) / across;
    bool horizontal = direction == GridDirection::Horizontal;
    Vector2 cells = horizontal ? Vector2(across, along) : Vector2(along, across);
    Vector2 start(0, 0);
    // With 3 by 2 cells of 200 and the pivot in the middle, the first cell stands at (-200, 100).
    if (usesPivot)
        start = {-(cells.x - 1) * cellWidth * pivot.x, (cells.y - 1) * cellHeight * (1 - pivot.y)};
    for (int i = 0; i < count; ++i) {
        int column = horizontal ? i % across : i / across;
        int row = horizontal ? i / across : i % across;
        SceneObject& child = *children[static_cast<size_t>(i)];
        child.SetLocalPosition({start.x + cellWidth * static_cast<float>(column),
                                start.y - cellHeight * static_cast<float>(row), child.LocalPosition().z});
    }
}

} // namespace engine
