/*
 * Draws a mesh bent by scene nodes. `Collect` checks that it is in view, writes the joints'
 * matrices into the painter's rows once per drawing and adds the calls; `Draw` later refers to
 * those rows by number, so `Collect` has to come first. The paint travels in the same rows, behind
 * the joints, while its opacity also decides here which calls blend or drop out.
 */
#include "engine/graphics/meshes/JointedMeshRenderer.h"

#include <algorithm>

#include "engine/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// After all that stands, and after those who shine through it: nobody shines through another figure, or his own wings.
constexpr int figureQueue = 2500;

} // namespace

Bounds JointedMeshRenderer::WorldBounds() const {
    Bounds bounds;
    if (!mesh)
        return bounds;
    std::span<const Bounds> parts = mesh->JointBounds();
    // The boxes follow the joints as they stand now, not the renderer's own node. The two lists
    // may differ in length, and a joint may be gone; such entries are passed over.
    for (size_t i = 0; i < std::min(joints.size(), parts.size()); ++i) {
        const SceneObject* joint = joints[i].Get();
        if (joint && !parts[i].IsEmpty())
            bounds.Add(parts[i].Transformed(joint->LocalToWorld()));
    }
    return bounds;
}

void JointedMeshRenderer::Collect(const View& view, std::vector<DrawCall>& calls) {
    if (!mesh || !MayBeSeen(view, *mesh))
        return;
    Bounds bounds = WorldBounds();
    if (!view.Sees(bounds))
        return;
    // Several cameras may see it in one frame.
    if (m_drawing != Painter::DrawingNumber()) {
        m_drawing = Painter::DrawingNumber();
        PlaceJoints();
    }
    size_t first = calls.size();
    AddMeshCalls(view, *mesh, bounds, calls);
    // Starts at `first` because the list already holds the calls of other renderers. A queue of
    // 2000 becomes 2500; a higher one stays.
    for (size_t i = first; i < calls.size(); ++i) {
        DrawCall& call = calls[i];
        if (!call.blends && !call.inFront && !call.material->HasOwnQueue())
            call.renderQueue = std::max(call.renderQueue, figureQueue);
    }
    if (IsPainted())
        ApplyOpacity(calls, first);
}

void JointedMeshRenderer::Fade(float opacity) {
    // Unpainted, the alpha counts what was taken off, so it grows; painted, it is the opacity
    // left, so it shrinks. `Fade(0.3)` makes it 0.3 in the first case, and turns 1 into 0.7 in the
    // second.
    if (m_paint.r < 0)
        m_paint.a = std::clamp(m_paint.a + opacity, 0.0f, 1.0f);
    else
        m_paint.a = std::clamp(m_paint.a - opacity, 0.0f, 1.0f);
}

// What has faded is drawn among effects and water, and what has faded away not at all, so that it hides nothing.
void JointedMeshRenderer::ApplyOpacity(std::vector<DrawCall>& calls, size_t first) const {
    for (size_t i = first; i < calls.size(); ++i) {
        DrawCall& call = calls[i];
        // A material with alpha 0.8 and 0.3 taken off is left with 0.5, and each material of the
        // mesh keeps its own starting point.
        call.opacity = m_paint.r < 0 ? call.material->MainColor().a - m_paint.a : m_paint.a;
        // What blends anyway has its place.
        if (call.opacity >= 1 || call.blends)
            continue;
        call.blends = true;
        if (!call.inFront)
            call.renderQueue = std::max(call.renderQueue, Shader::fadeQueue);
    }
    calls.erase(std::remove_if(calls.begin() + static_cast<ptrdiff_t>(first), calls.end(),
                               [](const DrawCall& call) { return call.opacity <= 0; }),
                calls.end());
}

void JointedMeshRenderer::PlaceJoints() {
    const std::vector<Matrix4>& meshToJoint = mesh->Data().meshToJoint;
    // A matrix takes three rows, and the `- 1` keeps three free for what stands behind the joints.
    // With 20 joints the matrices fill rows 0 to 59, the colour 60 and the flash 61.
    size_t count = std::min(meshToJoint.size(), static_cast<size_t>(Painter::mostRows / 3 - 1));
    std::span<Vector4> rows = Painter::TakeRows(static_cast<int>(count) * 3 + Painter::paintRows, m_firstRow);
    rows[count * 3] = {m_paint.r, m_paint.g, m_paint.b, m_paint.a};
    rows[count * 3 + 1] = {flash, 0, 0, 0};
    for (size_t i = 0; i < count; ++i) {
        const SceneObject* joint = i < joints.size() ? joints[i].Get() : nullptr;
        // A missing joint gets a zero matrix, so it adds nothing to the vertices it moves and the
        // other joints keep their numbers.
        Matrix4 matrix = joint ? joint->LocalToWorld() * meshToJoint[i] : Matrix4(0);
        Painter::WriteMatrix(matrix, rows.subspan(i * 3));
    }
}

void JointedMeshRenderer::Draw(Painter& painter, const DrawCall& call) {
    painter.DrawMesh(*mesh, call.part, Owner().LocalToWorld(), *call.material,
                     {.lightMap = Drawing::LightMap(lightMap),
                      .lightMapPlace = lightMapPlace,
                      .isJointed = true,
                      .firstRow = call.count > 1 ? call.firstRow : m_firstRow,
                      .count = call.count,
                      .isFaded = call.blends});
}

int JointedMeshRenderer::RowCount() const {
    return lightMap < 0 && mesh ? static_cast<int>(mesh->Data().meshToJoint.size()) * 3 + Painter::paintRows : 0;
}

// Copies what `PlaceJoints` wrote, paint and flash included, so the joints must have been placed
// in this drawing.
void JointedMeshRenderer::FillRows(std::span<Vector4> rows) const {
    std::span<const Vector4> own = Painter::Rows(m_firstRow, static_cast<int>(rows.size()));
    std::copy(own.begin(), own.end(), rows.begin());
}

DESCRIBE(JointedMeshRenderer) {
    FIELD(mesh);
    FIELD(joints);
    self.Field<&Self::m_paint>("paint");
    FIELD(flash);
    METHOD(SetColor);
    METHOD(Fade);
    METHOD(ResetColor);
}

} // namespace engine
