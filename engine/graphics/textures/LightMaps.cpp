#include "engine/graphics/textures/LightMaps.h"

#include "engine/graphics/Drawing.h"

namespace engine {

namespace {

const LightMaps* g_used = nullptr; // while the next scene is set up, the last one is still there

} // namespace

void LightMaps::OnEnable() {
    g_used = this;
    Drawing::SetLightMaps(maps);
}

void LightMaps::OnDisable() {
    if (g_used != this)
        return;
    g_used = nullptr;
    Drawing::SetLightMaps({});
}

DESCRIBE(LightMaps) {
    FIELD(maps);
}

} // namespace engine
