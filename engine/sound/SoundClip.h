// A sound as an asset: short ones stand ready in memory, long ones are decoded while they play.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Class.h"
#include "engine/objects/Object.h"
#include "engine/readers/Sound.h"

namespace engine {

class SoundClip : public Object {
    DESCRIBED(SoundClip, Object)

public:
    SoundClip() = default;
    explicit SoundClip(Sound sound);

    // None, with an error line that names the source, when the bytes are no sound.
    static SoundClip* FromOgg(std::vector<uint8_t> bytes, std::string_view source);

    double Length() const { return m_length; } // in seconds

private:
    friend class Voice;

    double m_length = 0;
    std::shared_ptr<const Sound> m_sound; // null for a long one
    std::vector<uint8_t> m_ogg;
    std::string m_source;
    std::shared_ptr<const unsigned> m_buffer; // on the device, shared with what plays it
};

} // namespace engine
