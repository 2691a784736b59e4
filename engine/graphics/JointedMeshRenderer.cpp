/*
 * Draws a mesh that is bent by joints. Collect tests the bounds of the joints against the view and
 * writes a matrix for each joint into the painter's rows; Draw and FillRows then use those rows,
 * so Collect has to run before them.
 */
#include "engine/graphics/JointedMeshRenderer.h"

#include "engine/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

namespace engine {

Bounds JointedMeshRenderer::WorldBounds() const {
    Bounds bounds;
    if (!mesh)
        return bounds;
    std::span<const Bounds> parts = mesh->JointBounds();
    // The two lists may differ in length; what has no partner is left out, as are missing joints
    // and empty parts.
    for (size_t i = 0; i < std::min(joints.size(), parts.size()); ++i) {
        const SceneObject* joint = joints[i].Get();
        if (joint && !parts[i].IsEmpty())
            bounds.Add(parts[i].Transformed(joint->LocalToWorld()));
    }
    return bounds;
}

void JointedMeshRenderer::Collect(const View& view, std::vector<DrawCall>& calls) {
    Bounds bounds = WorldBounds();
    if (!view.Sees(bounds))
        return;
    // Several cameras may see it in one frame.
    if (m_drawing != Painter::DrawingNumber()) {
        // The rows are the same for each view, so they are written once per drawing and m_firstRow
        // is used again.
        m_drawing = Painter::DrawingNumber();
        PlaceJoints();
    }
    AddMeshCalls(view, *mesh, bounds, calls);
}

void JointedMeshRenderer::PlaceJoints() {
    const std::vector<Matrix4>& meshToJoint = mesh->Data().meshToJoint;
    // A matrix takes three rows, so 20 joints need 60.
    int joined = std::min(static_cast<int>(meshToJoint.size()) * 3, Painter::mostRows);
    std::span<Vector4> rows = Painter::TakeRows(joined, m_firstRow);
    for (size_t i = 0; i < rows.size() / 3; ++i) {
        const SceneObject* joint = i < joints.size() ? joints[i].Get() : nullptr;
        // Leads from the mesh to the joint's space and on into the world. A missing joint gets a
        // zero matrix and adds nothing.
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
                      .count = call.count});
}

int JointedMeshRenderer::RowCount() const {
    // With a light map it answers 0 and is drawn alone, since lightMapPlace holds for a whole
    // call.
    return lightMap < 0 && mesh ? static_cast<int>(mesh->Data().meshToJoint.size()) * 3 : 0;
}

void JointedMeshRenderer::FillRows(std::span<Vector4> rows) const {
    // Copies what PlaceJoints wrote instead of working out the matrices again.
    std::span<const Vector4> own = Painter::Rows(m_firstRow, static_cast<int>(rows.size()));
    std::copy(own.begin(), own.end(), rows.begin());
}

DESCRIBE(JointedMeshRenderer) {
    FIELD(mesh);
    FIELD(joints);
}

} // namespace engine
