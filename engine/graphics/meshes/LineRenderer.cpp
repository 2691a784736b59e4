/*
 * Draws a line as a ribbon that passes through its points, with width and colour running from
 * start to end. `Collect` adds a call for each material, and `Draw` builds the ribbon anew for the
 * painter's view.
 */
#include "engine/graphics/meshes/LineRenderer.h"

#include "engine/graphics/meshes/Ribbon.h"
#include "engine/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

namespace engine {

void LineRenderer::SetPoint(int index, const Vector3& point) {
    if (index >= 0 && index < PointCount())
        points[static_cast<size_t>(index)] = point;
}

Bounds LineRenderer::WorldBounds() const {
    Bounds bounds;
    for (const Vector3& point : points) {
        Vector3 position = inWorld ? point : Owner().PointToWorld(point);
        // Each point's box allows for the wider end, so the ribbon's edges count as well as its
        // middle.
        bounds.Add(Bounds::Around(position, Vector3(std::max(startWidth, endWidth))));
    }
    return bounds;
}

void LineRenderer::Collect(const View& view, std::vector<DrawCall>& calls) {
    Bounds bounds = WorldBounds();
    // One point makes no line, and `Draw` divides by the number of points less one.
    if (points.size() < 2 || !view.Sees(bounds))
        return;
    for (const Ref<Material>& material : Materials())
        AddCall(view, material, 0, bounds.Center(), calls);
}

void LineRenderer::Draw(Painter& painter, const DrawCall& call) {
    std::vector<RibbonPoint> ribbon;
    std::vector<BatchVertex> corners;
    for (size_t i = 0; i < points.size(); ++i) {
        // Goes by the point's number, not by length: five points get 0, 0.25, 0.5, 0.75 and 1,
        // however unevenly they are spaced.
        float share = static_cast<float>(i) / static_cast<float>(points.size() - 1);
        ribbon.push_back({inWorld ? points[i] : Owner().PointToWorld(points[i]), glm::mix(startWidth, endWidth, share),
                          Mix(startColor, endColor, share), share});
    }
    FillRibbon(ribbon, painter.GetView(), corners);
    painter.DrawRectangles(corners, *call.material);
}

DESCRIBE(LineRenderer) {
    FIELD(points);
    FIELD(inWorld);
    FIELD(startWidth);
    FIELD(endWidth);
    FIELD(startColor);
    FIELD(endColor);
    METHOD(PointCount);
    METHOD(SetPointCount);
    METHOD(SetPoint);
}

} // namespace engine
