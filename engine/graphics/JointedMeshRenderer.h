// Shows a mesh that bends with the nodes of a model.
#pragma once

#include "engine/graphics/Mesh.h"
#include "engine/graphics/Renderer.h"

namespace engine {

class JointedMeshRenderer : public Renderer {
    DESCRIBED(JointedMeshRenderer, Renderer)

public:
    Ref<Mesh> mesh;
    std::vector<Ref<SceneObject>> joints; // in the order of the mesh's `meshToJoint`

    Bounds WorldBounds() const override;
    void Collect(const View& view, std::vector<DrawCall>& calls) override;
    void Draw(Painter& painter, const DrawCall& call) override;
    int RowCount() const override;
    void FillRows(std::span<Vector4> rows) const override;

private:
    void PlaceJoints();

    int m_firstRow = 0;     // of its joints
    uint32_t m_drawing = 0; // the one for which the joints were placed last
};

} // namespace engine
