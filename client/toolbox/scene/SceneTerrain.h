// Marks the ground of a scene, on its object "TerrainData", and tells how large it is.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/objects/Math.h"

namespace client {

class SceneTerrain : public Component {
    DESCRIBED(SceneTerrain, Component)

public:
    engine::Vector3 TerrainSize{0}; // width, range of heights, depth
};

} // namespace client
