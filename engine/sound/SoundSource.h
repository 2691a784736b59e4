#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/Voice.h"

namespace engine {

// Plays sounds at the place of its object. Changes of its fields are heard at once. Equal sounds that start in one
// frame, as when a blow hits many, are together as loud as the loudest of them.
class SoundSource : public Component {
    DESCRIBED(SoundSource, Component)

public:
    Ref<SoundClip> clip;
    bool loop = false;
    float volume = 1;
    float pitch = 1;         // also the speed
    bool mute = false;       // time runs on
    float minDistance = 1;   // nearer than this it gets no louder
    float maxDistance = 500; // farther than this it gets no softer
    bool playOnStart = false;

    // The clip from its beginning, also when it plays already.
    void Play();
    // Another sound on top of what plays, once.
    void PlayOneShot(SoundClip* sound, float loudness = 1);
    // Everything that it plays; it fades out at once.
    void Stop();
    bool IsPlaying() const { return !m_playing.empty(); }

    void OnEnable() override;
    void OnDisable() override;

private:
    struct Playing {
        Ref<SoundClip> clip;
        float loudness;
        bool isOneShot;
        double position; // seconds into the clip
        double lastTime; // of the real clock, when the position was right
        std::unique_ptr<Voice> voice;
        float share = 0; // of its loudness that is heard; 0 until it starts
    };

    void Start(SoundClip& sound, float loudness, bool isOneShot);
    void FadeOut(bool withOneShots);
    void GoOn(Playing& playing);
    Voice::Settings SettingsOf(const Playing& playing) const;
    float LoudnessAtListener(const Playing& playing) const;
    static void ShareLoudness();
    static void RunAll();

    std::vector<Playing> m_playing;
};

} // namespace engine
