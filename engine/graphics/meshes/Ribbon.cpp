/*
 * Turns a line of points into a band of rectangles, each joining the edges of one point to those
 * of the point before, so one point alone gives none.
 */
#include "engine/graphics/meshes/Ribbon.h"

#include <algorithm>

namespace engine {

void FillRibbon(const std::vector<RibbonPoint>& points, const View& view, std::vector<BatchVertex>& corners) {
    corners.clear();
    BatchVertex last[2];
    for (size_t i = 0; i < points.size(); ++i) {
        const RibbonPoint& point = points[i];
        // Runs from the point before to the one after, which evens out the bend at corners; at
        // either end the point itself stands in.
        Vector3 way = points[std::min(i + 1, points.size() - 1)].position - points[i ? i - 1 : 0].position;
        Vector3 towardsEye = view.IsFlat() ? glm::cross(view.Right(), view.Up()) : view.eye - point.position;
        Vector3 side = Normalized(glm::cross(way, towardsEye)) * (point.width / 2);
        BatchVertex edge[2] = {{point.position - side, {point.along, 0}, {}},
                               {point.position + side, {point.along, 1}, {}}};
        edge[0].SetColor(point.color);
        edge[1].SetColor(point.color);
        if (i)
            corners.insert(corners.end(), {last[0], last[1], edge[1], edge[0]});
        std::copy_n(edge, 2, last);
    }
}

} // namespace engine
