#include "engine/graphics/meshes/MeshRenderer.h"

#include "engine/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

namespace engine {

Bounds MeshRenderer::WorldBounds() const {
    return mesh ? mesh->GetBounds().Transformed(Owner().LocalToWorld()) : Bounds();
}

void MeshRenderer::Collect(const View& view, std::vector<DrawCall>& calls) {
    if (!mesh || !MayBeSeen(view, *mesh))
        return;
    Bounds bounds = WorldBounds();
    if (view.Sees(bounds))
        AddMeshCalls(view, *mesh, bounds, calls);
}

void MeshRenderer::Draw(Painter& painter, const DrawCall& call) {
    painter.DrawMesh(*mesh, call.part, Owner().LocalToWorld(), *call.material,
                     {.lightMap = Drawing::LightMap(lightMap),
                      .lightMapPlace = lightMapPlace,
                      .firstRow = call.firstRow,
                      .count = call.count});
}

// Light that has a place of its own for each renderer is found in the last row. A picture of light would need more.
int MeshRenderer::RowCount() const {
    return lightMap >= 0 && mesh && !mesh->Data().lightMapCoordinates.empty() ? 0 : Painter::placeRows;
}

void MeshRenderer::FillRows(std::span<Vector4> rows) const {
    Painter::WriteMatrix(Owner().LocalToWorld(), rows);
    rows[3] = lightMapPlace;
}

DESCRIBE(MeshRenderer) {
    FIELD(mesh);
}

} // namespace engine
