#include "engine/graphics/Quality.h"

namespace engine {

namespace {

int g_level = 1;
bool g_halvesTextures = false;

} // namespace

int Quality::Level() {
    return g_level;
}
void Quality::SetLevel(int level) {
    g_level = level;
}
bool Quality::HalvesTextures() {
    return g_halvesTextures;
}
void Quality::SetHalvesTextures(bool on) {
    g_halvesTextures = on;
}

} // namespace engine
