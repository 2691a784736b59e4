// A line through points, for example between two figures.
#pragma once

#include "engine/graphics/Renderer.h"

namespace engine {

class LineRenderer : public Renderer {
    DESCRIBED(LineRenderer, Renderer)

public:
    std::vector<Vector3> points;
    bool inWorld = true; // the points are in the world, not in the object's space
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Color startColor;
    Color endColor;

    int PointCount() const { return static_cast<int>(points.size()); }
    void SetPointCount(int count) { points.resize(static_cast<size_t>(std::max(0, count))); }
    void SetPoint(int index, const Vector3& point); // outside the count nothing happens

    Bounds WorldBounds() const override;
    void Collect(const View& view, std::vector<DrawCall>& calls) override;
    void Draw(Painter& painter, const DrawCall& call) override;
};

} // namespace engine
