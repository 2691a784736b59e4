#include "engine/graphics/Quality.h"

#include <atomic>

namespace engine {

namespace {

int g_level = 1;
std::atomic<bool> g_halvesTextures = false; // workers ask, too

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
