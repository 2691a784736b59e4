// One sound on its way to the loudspeaker. Only sound sources use it.
#pragma once

#include <memory>

#include "engine/objects/Math.h"
#include "engine/sound/SoundClip.h"

namespace engine {

class Voice {
public:
    struct Settings {
        Vector3 place;
        float volume;
        float pitch;
        bool loops;
        float minDistance;
        float maxDistance;
    };

    // Silent when the device is closed or has no room for another one.
    explicit Voice(SoundClip& clip);
    ~Voice();

    // In every frame; the first call starts it.
    void GoOn(const Settings& settings);

    // Before the voices go on.
    static void PlaceListener();

private:
    void Stream(bool loops);
    bool Fill(unsigned buffer, bool loops);

    unsigned m_source = 0;
    std::shared_ptr<const unsigned> m_buffer; // of a short sound
    std::unique_ptr<OggStream> m_stream;      // of a long one
    std::vector<unsigned> m_streamBuffers;
    bool m_started = false;
};

} // namespace engine
