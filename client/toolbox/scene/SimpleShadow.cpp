/*
 * Builds a square with sides of 1 around the object's origin when it starts, and gives it to the
 * MeshRenderer beside it. Without a renderer no mesh is made.
 */
#include "client/toolbox/scene/SimpleShadow.h"

#include "engine/graphics/meshes/MeshRenderer.h"

namespace client {

void SimpleShadow::OnStart() {
    auto* renderer = GetComponent<MeshRenderer>();
    if (!renderer)
        return;
    MeshData square;
    square.positions = {{-0.5f, 0, 0.5f}, {-0.5f, 0, -0.5f}, {0.5f, 0, -0.5f}, {0.5f, 0, 0.5f}};
    square.coordinates = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
    square.normals.assign(4, Vector3(0));
    // The alpha is written into the corners once, so a later change of ShadowAlpha doesn't show.
    square.colors.assign(4, {1, 1, 1, std::clamp(ShadowAlpha, 0.0f, 1.0f)});
    square.parts = {{{0, 2, 1, 0, 3, 2}}};
    m_mesh = Mesh::Make(std::move(square));
    renderer->mesh = m_mesh.get();
}

DESCRIBE(SimpleShadow) {
    FIELD(ShadowAlpha);
}

} // namespace client
