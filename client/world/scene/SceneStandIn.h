// Holds the place of the scene manager: loads a place, looks at where the player arrives, and ends the load.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Math.h"

namespace client {

class SceneStandIn {
public:
    // Where the player stands, as the server said with its order.
    static inline Vector3 Arrival{0};
};

} // namespace client
