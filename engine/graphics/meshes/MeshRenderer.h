// Shows a mesh where its object stands.
#pragma once

#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/Renderer.h"

namespace engine {

class MeshRenderer : public Renderer {
    DESCRIBED(MeshRenderer, Renderer)

public:
    // May be null: Collect then adds no calls and WorldBounds gives default bounds. Draw uses it
    // without a check, so it must still be set there.
    Ref<Mesh> mesh;

    Bounds WorldBounds() const override;
    void Collect(const View& view, std::vector<DrawCall>& calls) override;
    void Draw(Painter& painter, const DrawCall& call) override;
    int RowCount() const override;
    void FillRows(std::span<Vector4> rows) const override;
};

} // namespace engine
