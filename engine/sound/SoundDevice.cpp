/*
 * Holds the one OpenAL device and context of the program; the context pointer alone tells whether
 * sound is open.
 */
#include "engine/sound/SoundDevice.h"

#include <AL/al.h>
#include <AL/alc.h>

#include "engine/base/Log.h"

namespace engine {

namespace {

ALCdevice* g_device = nullptr;
ALCcontext* g_context = nullptr;

} // namespace

bool SoundDevice::Open() {
    if (g_context)
        return true;
    g_device = alcOpenDevice(nullptr);
    g_context = g_device ? alcCreateContext(g_device, nullptr) : nullptr;
    if (!g_context || !alcMakeContextCurrent(g_context)) {
        LogWarning("there is no sound device; the game goes on in silence");
        // Also clears up after half an opening, so that IsOpen() stays false and a later Open()
        // starts afresh.
        Close();
        return false;
    }
    // Applies to the current context, hence after alcMakeContextCurrent.
    alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
    return true;
}

void SoundDevice::Close() {
    // A context must not be current when it is destroyed, and must go before its device.
    alcMakeContextCurrent(nullptr);
    if (g_context)
        alcDestroyContext(g_context);
    if (g_device)
        alcCloseDevice(g_device);
    g_context = nullptr;
    g_device = nullptr;
}

bool SoundDevice::IsOpen() {
    return g_context != nullptr;
}

} // namespace engine
