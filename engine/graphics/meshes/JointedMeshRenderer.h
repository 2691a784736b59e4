// Shows a mesh that bends with the nodes of a model.
#pragma once

#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/Renderer.h"

namespace engine {

class JointedMeshRenderer : public Renderer {
    DESCRIBED(JointedMeshRenderer, Renderer)

public:
    Ref<Mesh> mesh;
    std::vector<Ref<SceneObject>> joints; // in the order of the mesh's `meshToJoint`

    float flash = 0; // lights it up, most of all along its outline; 1 is the most

    // A colour of its own in place of that of its materials, which it goes on sharing with others.
    void SetColor(const Color& color) { m_paint = color; }
    // Takes so much off its opacity. At 0 it is not drawn at all.
    void Fade(float opacity);
    void ResetColor() { m_paint = unpainted; }

    Bounds WorldBounds() const override;
    void Collect(const View& view, std::vector<DrawCall>& calls) override;
    void Draw(Painter& painter, const DrawCall& call) override;
    int RowCount() const override;
    void FillRows(std::span<Vector4> rows) const override;

private:
    // As the shader takes it: a red below 0 stands for the materials' colour, less so much opacity.
    static constexpr Color unpainted{-1, 0, 0, 0};
    bool IsPainted() const { return m_paint != unpainted; }

    void PlaceJoints();
    void ApplyOpacity(std::vector<DrawCall>& calls, size_t first) const;

    Color m_paint = unpainted;
    int m_firstRow = 0;     // of its joints, behind which its colour and its flash stand
    uint32_t m_drawing = 0; // the one for which the joints were placed last
};

} // namespace engine
