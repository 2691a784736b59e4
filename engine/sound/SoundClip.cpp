/*
 * Turns OGG bytes into clips. The asset loader and FromOgg both go through Read, which keeps
 * either decoded samples or the OGG bytes, depending on the length. Loading has two steps: the
 * first makes the contents and throws when it can't, the second creates the object around them.
 */
#include "engine/sound/SoundClip.h"

#include <stdexcept>

namespace engine {

DESCRIBE(SoundClip) {
    self.Property<&SoundClip::Length>("length");
}

const AssetKind SoundClip::kind(
    "sound", ClassOf<SoundClip>(),
    [](std::span<const uint8_t> bytes) -> std::shared_ptr<void> {
        if (std::shared_ptr<Contents> contents = Read(bytes, "a packed sound"))
            return contents;
        throw std::runtime_error("it is no sound");
    },
    [](BundleContext&, std::span<const uint8_t>, std::shared_ptr<void> prepared) -> Object* {
        auto* clip = new SoundClip;
        // The cast holds only because the step above returned a Contents as its void pointer.
        clip->m_contents = std::static_pointer_cast<Contents>(prepared);
        return clip;
    });

// Empty contents instead of none, because Length() follows the pointer unchecked.
SoundClip::SoundClip() : m_contents(std::make_shared<Contents>()) {}

SoundClip::SoundClip(Sound sound) {
    // Asked before the sound is moved away.
    double length = sound.Length();
    m_contents = std::make_shared<Contents>(Contents{length, std::move(sound), {}, {}});
}

SoundClip* SoundClip::FromOgg(std::span<const uint8_t> bytes, std::string_view source) {
    std::shared_ptr<Contents> contents = Read(bytes, source);
    if (!contents)
        return nullptr;
    auto* clip = new SoundClip;
    clip->m_contents = std::move(contents);
    return clip;
}

std::shared_ptr<SoundClip::Contents> SoundClip::Read(std::span<const uint8_t> bytes, std::string_view source) {
    constexpr double longSound = 15; // seconds: 2.6 MB as samples
    std::vector<uint8_t> ogg(bytes.begin(), bytes.end());
    std::unique_ptr<OggStream> stream = OggStream::Open(ogg, source);
    if (!stream)
        return nullptr;
    auto contents = std::make_shared<Contents>();
    contents->length = stream->Length();
    contents->source = source;
    // Exactly 15 seconds already counts as long and stays packed.
    if (contents->length >= longSound)
        contents->ogg = std::move(ogg);
    else if (std::optional<Sound> sound = ReadOgg(ogg, source))
        contents->sound = std::move(*sound);
    return contents;
}

} // namespace engine
