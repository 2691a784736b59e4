// The gates between places, as the tables have them.
#pragma once

#include <optional>

#include "client/core/Prelude.h"
#include "engine/objects/Math.h"

namespace client {

struct SceneFunc {
    // Where to walk in one scene to get to another through as few gates as can be; of equal ways the first in the
    // table.
    static std::optional<Vector3> findLinkPos(int sourceID, int targetID);
};

} // namespace client
