/*
 * Draws a band behind a moving object. Once a frame RunAll calls Update for each enabled trail,
 * which drops points that are too old and adds the object's position at the front of m_trace when
 * it has moved far enough; Draw then turns that list into ribbon points and leaves the corners to
 * FillRibbon. The front is the newest point and the back the oldest, and both the dropping and the
 * drawing count on it.
 */
#include "engine/graphics/meshes/TrailRenderer.h"

#include "engine/graphics/meshes/Ribbon.h"
#include "engine/graphics/Painter.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

std::vector<TrailRenderer*> g_trails; // the active ones

} // namespace

void TrailRenderer::OnEnable() {
    static const JoinsFrame joined(Stage::Particles, RunAll);
    Renderer::OnEnable();
    Clear();
    g_trails.push_back(this);
}

void TrailRenderer::OnDisable() {
    Renderer::OnDisable();
    std::erase(g_trails, this);
}

void TrailRenderer::RunAll() {
    for (TrailRenderer* trail : g_trails)
        trail->Update();
}

void TrailRenderer::Update() {
    double now = Frame::Time();
    while (!m_trace.empty() && now - m_trace.back().born > time)
        m_trace.pop_back();
    Vector3 position = Owner().Position();
    if (m_trace.empty() || glm::distance(position, m_trace.front().position) >= minDistance)
        m_trace.push_front({position, now});
}

Bounds TrailRenderer::WorldBounds() const {
    Vector3 size(std::max(startWidth, endWidth));
    Bounds bounds = Bounds::Around(Owner().Position(), size);
    for (const Point& point : m_trace)
        bounds.Add(Bounds::Around(point.position, size));
    return bounds;
}

void TrailRenderer::Collect(const View& view, std::vector<DrawCall>& calls) {
    if (m_trace.empty() || !view.Sees(WorldBounds()))
        return;
    for (const Ref<Material>& material : Materials())
        AddCall(view, material, 0, Owner().Position(), calls);
}

void TrailRenderer::Draw(Painter& painter, const DrawCall& call) {
    // Starts at the object itself, since the newest point may lag behind by up to minDistance.
    std::vector<RibbonPoint> ribbon = {{Owner().Position(), startWidth, startColor, 0}};
    for (const Point& point : m_trace) {
        // With a time of 2, a point 0.5 seconds old gets 0.25. The lower limit of 0.001 avoids
        // dividing by zero.
        float share = std::min(1.0f, static_cast<float>(Frame::Time() - point.born) / std::max(time, 0.001f));
        ribbon.push_back(
            {point.position, glm::mix(startWidth, endWidth, share), Mix(startColor, endColor, share), share});
    }
    std::vector<BatchVertex> corners;
    FillRibbon(ribbon, painter.GetView(), corners);
    painter.DrawRectangles(corners, *call.material);
}

DESCRIBE(TrailRenderer) {
    FIELD(time);
    FIELD(startWidth);
    FIELD(endWidth);
    FIELD(startColor);
    FIELD(endColor);
    FIELD(minDistance);
    METHOD(Clear);
}

} // namespace engine
