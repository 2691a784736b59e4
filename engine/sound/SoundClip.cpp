#include "engine/sound/SoundClip.h"

namespace engine {

DESCRIBE(SoundClip) {}

SoundClip::SoundClip(Sound sound) : m_length(sound.Length()), m_sound(std::make_shared<Sound>(std::move(sound))) {}

SoundClip* SoundClip::FromOgg(std::vector<uint8_t> bytes, std::string_view source) {
    constexpr double longSound = 15; // seconds: 2.6 MB as samples
    std::unique_ptr<OggStream> stream = OggStream::Open(bytes, source);
    if (!stream)
        return nullptr;
    if (stream->Length() < longSound) {
        std::optional<Sound> sound = ReadOgg(bytes, source);
        return sound ? new SoundClip(std::move(*sound)) : nullptr;
    }
    auto* clip = new SoundClip;
    clip->m_length = stream->Length();
    clip->m_ogg = std::move(bytes);
    clip->m_source = source;
    return clip;
}

} // namespace engine
