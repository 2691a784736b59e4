/*
 * Plays the sounds of the enabled sources by the real clock. Play and PlayOneShot only add entries
 * to a source's list; once a frame RunAll gives the new ones their share of loudness, then moves
 * every entry on and hands its settings to its voice. Voices that end or are stopped pass to a
 * common list, where they live on without their source until the device is done with them.
 */
#include "engine/sound/SoundSource.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <utility>

#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/sound/SoundListener.h"

namespace engine {

namespace {

std::vector<SoundSource*> g_sources;

// What no source plays any more. The device is a little behind and must not be cut short.
struct EndingVoice {
    std::unique_ptr<Voice> voice;
    double end;                             // of the real clock
    std::optional<Voice::Settings> fadesAs; // was stopped in the midst, where one would hear a crack
};

// A stopped voice fades for 0.12 s and is kept 0.25 s more, so it goes about 0.37 s after the
// stop.
constexpr double deviceDelay = 0.25, fadeTime = 0.12;
std::vector<EndingVoice> g_endingVoices;

void GoOnEnding() {
    double now = Frame::RealTime();
    std::erase_if(g_endingVoices, [now](const EndingVoice& ending) { return ending.end + deviceDelay < now; });
    for (const EndingVoice& ending : g_endingVoices) {
        if (!ending.fadesAs)
            continue;
        Voice::Settings settings = *ending.fadesAs;
        // Scales a copy of the settings from the moment of the stop, so the factors don't pile up:
        // 0.03 s later it is 0.09 / 0.12 = 0.75. Past the end it stays 0.
        settings.volume *= static_cast<float>(std::max(0.0, (ending.end - now) / fadeTime));
        ending.voice->GoOn(settings);
    }
}

} // namespace

DESCRIBE(SoundSource) {
    FIELD(clip);
    FIELD(loop);
    FIELD(volume);
    FIELD(pitch);
    FIELD(mute);
    FIELD(minDistance);
    FIELD(maxDistance);
    FIELD(playOnStart);
    METHOD(Play);
    METHOD(PlayOneShot);
    METHOD(Stop);
    METHOD(IsPlaying);
}

void SoundSource::Play() {
    // A new Play replaces the former one but leaves one-shots running; without a clip it only
    // stops.
    FadeOut(false);
    if (SoundClip* sound = clip.Get())
        Start(*sound, 1, false);
}

void SoundSource::PlayOneShot(SoundClip* sound, float loudness) {
    if (sound)
        Start(*sound, loudness, true);
}

void SoundSource::Stop() {
    FadeOut(true);
}

void SoundSource::FadeOut(bool withOneShots) {
    for (Playing& playing : m_playing) {
        if (playing.isOneShot && !withOneShots)
            continue;
        if (playing.share > 0) // else nobody has heard it yet
            g_endingVoices.push_back({std::move(playing.voice), Frame::RealTime() + fadeTime, SettingsOf(playing)});
        // An empty clip marks the entry for removal below; a voice not handed over goes with it.
        playing.clip = nullptr;
    }
    std::erase_if(m_playing, [](const Playing& playing) { return !playing.clip; });
}

void SoundSource::Start(SoundClip& sound, float loudness, bool isOneShot) {
    if (IsRunning())
        m_playing.push_back({&sound, loudness, isOneShot, 0, Frame::RealTime(), std::make_unique<Voice>(sound)});
}

void SoundSource::OnEnable() {
    // After all that moves the sources and the listener.
    static const JoinsFrame joined(Stage::Draw, RunAll);
    g_sources.push_back(this);
    if (playOnStart)
        Play();
}

void SoundSource::OnDisable() {
    // The voices that Stop() hands over still fade, since RunAll goes on without this source.
    std::erase(g_sources, this);
    Stop();
}

float SoundSource::LoudnessAtListener(const Playing& playing) const {
    const SoundListener* listener = SoundListener::Current();
    float distance = listener ? glm::distance(listener->Owner().Position(), Owner().Position()) : 0;
    // Keeps the divisor above zero. The upper bound below is never under this one, as std::clamp
    // demands. With minDistance 2 and a distance of 8 the factor is 2 / 8 = 0.25; beyond
    // maxDistance it falls no further.
    float nearest = std::max(minDistance, 0.001f);
    return mute ? 0
                : volume * playing.loudness * nearest / std::clamp(distance, nearest, std::max(nearest, maxDistance));
}

// Those that start now are the same wave at the same time: they would add up until they crackle.
void SoundSource::ShareLoudness() {
    struct Equal {
        float loudest = 0;
        float sum = 0;
    };
    std::map<const SoundClip*, Equal> starting;
    auto visit = [](auto&& visitor) {
        for (SoundSource* source : g_sources) {
            for (Playing& playing : source->m_playing) {
                if (playing.share == 0)
                    visitor(*source, playing);
            }
        }
    };
    visit([&](const SoundSource& source, const Playing& playing) {
        float loudness = source.LoudnessAtListener(playing);
        Equal& equal = starting[playing.clip.Get()];
        equal.loudest = std::max(equal.loudest, loudness);
        equal.sum += loudness;
    });
    if (starting.empty())
        return;
    visit([&](const SoundSource&, Playing& playing) {
        const Equal& equal = starting[playing.clip.Get()];
        // Must not stay 0 even when all are silent, or the entry would count as new again in the
        // next frame.
        playing.share = equal.sum > 0 ? equal.loudest / equal.sum : 1;
    });
}

void SoundSource::RunAll() {
    Voice::PlaceListener();
    // Before the loop below, because SettingsOf multiplies by the share, and a new entry would be
    // silent with 0.
    ShareLoudness();
    GoOnEnding();
    for (SoundSource* source : g_sources) {
        for (Playing& playing : source->m_playing)
            source->GoOn(playing);
        // GoOn only empties the clip of an ended entry; erasing it there would upset the loop over
        // the list.
        std::erase_if(source->m_playing, [](const Playing& playing) { return !playing.clip; });
    }
}

// Read anew each frame, so changed fields reach sounds that already play. Distance is not in the
// volume here, unlike in LoudnessAtListener; its limits go along separately.
Voice::Settings SoundSource::SettingsOf(const Playing& playing) const {
    return {.place = Owner().Position(),
            .volume = mute ? 0 : volume * playing.loudness * playing.share,
            .pitch = pitch,
            .loops = loop && !playing.isOneShot,
            .minDistance = minDistance,
            .maxDistance = maxDistance};
}

// The end comes by the clock, never by the device, so that it comes with every device and with none.
void SoundSource::GoOn(Playing& playing) {
    SoundClip* sound = playing.clip.Get();
    if (!sound)
        return;
    Voice::Settings settings = SettingsOf(playing);
    double now = Frame::RealTime();
    // Pitch speeds up the clock too: 0.1 s at pitch 2 moves on by 0.2 s. A negative pitch holds
    // the position.
    playing.position += (now - std::exchange(playing.lastTime, now)) * std::max(0.0f, pitch);
    if (playing.position >= sound->Length()) {
        // A looping clip without length ends as well, since fmod by zero gives no number.
        if (!settings.loops || sound->Length() <= 0) {
            g_endingVoices.push_back({std::move(playing.voice), now, {}});
            playing.clip = nullptr;
            return;
        }
        // Keeps what ran past the end: 2.05 s in a clip of 2 s goes on at 0.05.
        playing.position = std::fmod(playing.position, sound->Length());
    }
    playing.voice->GoOn(settings);
}

} // namespace engine
