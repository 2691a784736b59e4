// The trace that a moving object leaves behind for a while.
#pragma once

#include <deque>

#include "engine/graphics/Renderer.h"

namespace engine {

class TrailRenderer : public Renderer {
    DESCRIBED(TrailRenderer, Renderer)

public:
    float time = 0.5f;       // seconds until the trace is gone
    float startWidth = 0.2f; // at the object
    float endWidth = 0;      // where it fades
    Color startColor;
    Color endColor{1, 1, 1, 0};
    float minDistance = 0.05f; // between two points of the trace

    void Clear() { m_trace.clear(); }
    int PointCount() const { return static_cast<int>(m_trace.size()); }

    Bounds WorldBounds() const override;
    void Collect(const View& view, std::vector<DrawCall>& calls) override;
    void Draw(Painter& painter, const DrawCall& call) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Point {
        Vector3 position;
        double born; // in game time
    };

    static void RunAll();
    void Update();

    std::deque<Point> m_trace; // the newest first
};

} // namespace engine
