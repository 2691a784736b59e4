// A sound by its number, on an object of its own where it can be played. It belongs to whoever made it: nothing of it
// goes by itself, the object neither.
#pragma once

#include "client/resources/LoadHandles.h"
#include "client/resources/X3dAsset.h"
#include "engine/sound/SoundClip.h"

namespace client {

class X3dAudio final : public X3dAsset {
    DESCRIBED(X3dAudio, X3dAsset)

public:
    enum class EAudio_Type { EAudio_Music = 0, EAudio_Effect = 1 };

    // `SelfObject` is there at once, the clip as soon as it is loaded.
    explicit X3dAudio(uint32_t nId);
    X3dAudio(uint32_t nId, OnAssetLoadDone LogicDone);

    // Calls back after each load, with none when there is no such sound. The newest number counts; the same one again
    // brings back a clip that was let go.
    void RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) override;
    // If all is to go, the clip does. Nobody can play it until it is loaded again.
    void DestroyObject(bool bDestroyAll) override;

    SoundClip* audioClip() const { return m_AudioClip.Get(); }
    EAudio_Type audioType = EAudio_Type::EAudio_Music;

private:
    void LoadCompleted(Object* object);

    Ref<SoundClip> m_AudioClip;
    bool m_isLetGo = false;
};

} // namespace client
