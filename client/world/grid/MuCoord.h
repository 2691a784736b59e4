// A square of one unit of a place. Scenery comes and goes by them.
#pragma once

#include <algorithm>
#include <compare>

#include "engine/objects/Math.h"

namespace client {

struct MuCoord {
    int x = 0;
    int y = 0; // along the world's z

    // Cut towards zero, and never farther out than any place reaches.
    static MuCoord Of(const engine::Vector3& position) {
        auto cut = [](float value) { return static_cast<int>(std::clamp(value, -1e6f, 1e6f)); };
        return {cut(position.x), cut(position.z)};
    }

    auto operator<=>(const MuCoord&) const = default;
};

} // namespace client
