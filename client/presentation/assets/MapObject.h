// One thing of a scene's scenery, as its placement file tells it.
#pragma once

#include <cstdint>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Math.h"

namespace client {

struct LightMapData {
    int lightmapIndex = -1; // of the scene's light maps; -1 is none
    Vector4 lightmapOff{0}; // scale and offset
};

struct MapObject {
    Vector3 position{0};
    Vector3 rotate{0}; // degrees
    Vector3 scale{1};
    std::vector<LightMapData> lightMaps; // one for each renderer, in their order
    uint32_t num = 0;                    // counts the accepted records of the file
    uint32_t modelID = 0;
    int sceneID = 0;
    bool isSpecial = false;
};

} // namespace client
