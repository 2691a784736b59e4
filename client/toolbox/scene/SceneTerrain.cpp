/*
 * Describes the one field of the terrain marker, its size.
 */
#include "client/toolbox/scene/SceneTerrain.h"

namespace client {

DESCRIBE(SceneTerrain) {
    FIELD(TerrainSize);
}

} // namespace client
