// A sound as an asset: short ones stand ready in memory, long ones are decoded while they play.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/bundles/AssetKind.h"
#include "engine/readers/Sound.h"

namespace engine {

class SoundClip : public Object {
    DESCRIBED(SoundClip, Object)

public:
    SoundClip();
    explicit SoundClip(Sound sound);

    // None, with an error line that names the source, when the bytes are no OGG sound.
    static SoundClip* FromOgg(std::span<const uint8_t> bytes, std::string_view source);

    double Length() const { return m_contents->length; } // in seconds

private:
    friend class Voice;

    struct Contents {
        double length = 0;
        Sound sound;              // of a short one
        std::vector<uint8_t> ogg; // of a long one
        std::string source;
    };

    static std::shared_ptr<Contents> Read(std::span<const uint8_t> bytes, std::string_view source);
    static const AssetKind kind; // "sound": the bytes of an OGG file

    std::shared_ptr<const Contents> m_contents;
    std::shared_ptr<const unsigned> m_buffer; // on the device, shared with what plays it
};

} // namespace engine
