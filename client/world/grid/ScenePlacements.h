// What stands in a place: each model with its pose and its light, as the packer writes it and the client reads it.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/objects/Math.h"

namespace client {

struct ScenePlacement {
    struct Light {
        int index = -1; // of the scene's light maps; -1 for none
        engine::Vector4 place{1, 1, 0, 0};
    };

    uint32_t modelID = 0;
    engine::Vector3 position{0};
    engine::Vector3 rotate{0}; // in degrees
    engine::Vector3 scale{1};
    std::vector<Light> lights; // one for each renderer
};

// A damaged file gives those in front of the damage.
std::vector<ScenePlacement> ReadPlacements(std::span<const uint8_t> bytes);
std::vector<uint8_t> WritePlacements(std::span<const ScenePlacement> placements);

} // namespace client
