#include "engine/graphics/JointedMeshRenderer.h"

#include "engine/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

namespace engine {

Bounds JointedMeshRenderer::WorldBounds() const {
    Bounds bounds;
    if (!mesh)
        return bounds;
    std::span<const Bounds> parts = mesh->JointBounds();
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
        m_drawing = Painter::DrawingNumber();
        PlaceJoints();
    }
    AddMeshCalls(view, *mesh, bounds, calls);
}

void JointedMeshRenderer::PlaceJoints() {
    const std::vector<Matrix4>& meshToJoint = mesh->Data().meshToJoint;
    std::span<Vector4> rows = Painter::TakeJoints(static_cast<int>(meshToJoint.size()), m_firstJoint);
    for (size_t i = 0; i < rows.size() / 3; ++i) {
        const SceneObject* joint = i < joints.size() ? joints[i].Get() : nullptr;
        Matrix4 matrix = joint ? joint->LocalToWorld() * meshToJoint[i] : Matrix4(0);
        for (int row = 0; row < 3; ++row)
            rows[i * 3 + static_cast<size_t>(row)] = {matrix[0][row], matrix[1][row], matrix[2][row], matrix[3][row]};
    }
}

void JointedMeshRenderer::Draw(Painter& painter, const DrawCall& call) {
    painter.DrawMesh(*mesh, call.part, Owner().LocalToWorld(), *call.material,
                     {Drawing::LightMap(lightMap), lightMapPlace, m_firstJoint});
}

DESCRIBE(JointedMeshRenderer) {
    FIELD(mesh);
    FIELD(joints);
}

} // namespace engine
