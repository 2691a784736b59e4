// Gives its object's renderer a flat square on the ground for a mesh: a soft dark spot below a figure.
#pragma once

#include "client/core/Prelude.h"
#include "engine/graphics/meshes/Mesh.h"
#include "engine/objects/Component.h"

namespace client {

class SimpleShadow : public Component {
    DESCRIBED(SimpleShadow, Component)

public:
    float ShadowAlpha = 0.5f;

    void OnStart() override;

private:
    Owned<Mesh> m_mesh;
};

} // namespace client
