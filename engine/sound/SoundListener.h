#pragma once

#include "engine/objects/Component.h"

namespace engine {

// The ears of the player: sounds are heard from where this object stands. Of several the last enabled one counts.
class SoundListener : public Component {
    DESCRIBED(SoundListener, Component)

public:
    // None when nothing listens; sounds are then heard as if they were near.
    static SoundListener* Current();

    // Of everything, 0 to 1.
    static float Volume();
    static void SetVolume(float volume);

    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
