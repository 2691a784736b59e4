/*
 * Keeps the enabled listeners in the order of their enabling, and one overall volume apart from
 * them.
 */
#include "engine/sound/SoundListener.h"

#include <algorithm>
#include <vector>

namespace engine {

namespace {

std::vector<SoundListener*> g_listeners;
float g_volume = 1;

} // namespace

DESCRIBE(SoundListener) {}

SoundListener* SoundListener::Current() {
    return g_listeners.empty() ? nullptr : g_listeners.back();
}

float SoundListener::Volume() {
    return g_volume;
}

void SoundListener::SetVolume(float volume) {
    g_volume = std::clamp(volume, 0.0f, 1.0f);
}

void SoundListener::OnEnable() {
    g_listeners.push_back(this);
}

void SoundListener::OnDisable() {
    // The others keep their order: after A and B, disabling B makes A current again.
    std::erase(g_listeners, this);
}

} // namespace engine
