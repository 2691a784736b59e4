/*
 * Makes SceneTerrain and its TerrainSize field known to the description system.
 */
#include "client/ui/widgets/SceneTerrain.h"

namespace client {

DESCRIBE(SceneTerrain) {
    FIELD(TerrainSize);
}

} // namespace client
