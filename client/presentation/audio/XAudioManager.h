// Plays all music and sounds, by their numbers:
//
//     XAudioManager::SP().PlayAudio(20010);  // on top of whatever sounds
//     XAudioManager::SP().PlayMusic(50005);  // in place of the last music, over and over
//
// What is not loaded yet is heard as soon as it is. Each number keeps its source for the next time.
#pragma once

#include <map>
#include <memory>

#include "client/core/Singleton.h"
#include "client/presentation/assets/X3dAudio.h"
#include "engine/sound/SoundSource.h"

namespace client {

// What nobody shall hear, as bits.
enum class EMuteType { EMute_None = 0, EMute_Music = 1, EMute_Effect = 2, EMute_ALL = 3 };

class XAudioManager : public XSingleton<XAudioManager> {
    DESCRIBED(XAudioManager, Object)

public:
    ~XAudioManager() override;

    void Init();
    // Listens at the main camera, or else where it was last.
    void AdjustListenerSlot(bool attachMCamera);

    void PlayMusic(uint32_t audioID); // 0 only ends the last
    void PlayAudio(uint32_t audioID);
    // Unless it sounds already.
    void PlayContinusAudio(uint32_t audioID);
    // The voice of somebody who talks; StopPlay ends it.
    void PlayLongAudio(uint32_t audioId);
    void PreloadAudio(uint32_t audioID);
    bool IsPlayingAudio(uint32_t audioID) const; // music is none

    // 0 is the music that plays now.
    void CancelPlay(uint32_t audioID);
    // The long sound, too.
    void StopPlay(uint32_t audioID);

    // Music that is switched on again goes on with the track of the moment, unless that was cancelled, sounds with the
    // next one.
    void ToggleMute(EMuteType mType);
    // Nothing sounds until it ends, whatever is switched on or off meanwhile.
    void Hush(bool isHushed);
    // It goes on unheard.
    void SetBGMusicMute(bool isMute);
    bool Mute() const { return m_isHushed || MuteType == EMuteType::EMute_ALL; }

    // Lets go of the sounds that rest.
    void Clear();

    uint32_t CurrLongAudioID = 0;
    float MinDistance = 1; // of new sources
    float MaxDistance = 200;
    EMuteType MuteType = EMuteType::EMute_None;

private:
    using Kind = X3dAudio::EAudio_Type;

    struct AudioNode {
        std::unique_ptr<X3dAudio> m_xAudio;
        Ref<SoundSource> m_audioSource;
        bool isAwaited = false; // plays when it arrives
    };
    using Nodes = std::map<uint32_t, AudioNode>;

    bool IsMuted(Kind kind) const;
    void ApplyMute();
    Nodes& NodesOf(Kind kind) { return kind == Kind::EAudio_Music ? m_musicList : m_effectList; }
    AudioNode* GetNode(Kind kind, uint32_t audioID); // none for 0
    void Play(AudioNode& node);
    static void Stop(AudioNode& node);
    static void Destroy(AudioNode& node);
    void LoadedCompleted(Kind kind, uint32_t audioID);

    bool m_isHushed = false;
    Ref<SceneObject> m_audioRoot;
    uint32_t m_currAudioID = 0; // of the music
    Nodes m_musicList;
    Nodes m_effectList;
};

} // namespace client
