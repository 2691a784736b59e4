#include "engine/graphics/MeshRenderer.h"

#include "engine/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

namespace engine {

Bounds MeshRenderer::WorldBounds() const {
    return mesh ? mesh->GetBounds().Transformed(Owner().LocalToWorld()) : Bounds();
}

void MeshRenderer::Collect(const View& view, std::vector<DrawCall>& calls) {
    Bounds bounds = WorldBounds();
    if (view.Sees(bounds))
        AddMeshCalls(view, *mesh, bounds, calls);
}

void MeshRenderer::Draw(Painter& painter, const DrawCall& call) {
    painter.DrawMesh(*mesh, call.part, Owner().LocalToWorld(), *call.material,
                     {Drawing::LightMap(lightMap), lightMapPlace});
}

DESCRIBE(MeshRenderer) {
    FIELD(mesh);
}

} // namespace engine
