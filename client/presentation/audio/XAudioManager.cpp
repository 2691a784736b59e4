/*
 * Plays effects and music by number, for scripts, for questions and for direct callers. Each
 * number gets a node with its loader and its source, in one map for effects and another for music.
 * GetNode makes the node and starts the loading; a request that finds no clip yet marks the node
 * as awaited, and LoadedCompleted plays it on arrival. Whether something is heard depends on
 * MuteType and the hush together: they are asked when a sound starts, and ApplyMute brings what
 * already runs into line. Init makes the root on which sources and listener hang, so it has to run
 * before the first sound.
 */
#include "client/presentation/audio/XAudioManager.h"

#include "client/app/LogicApp.h"
#include "client/app/Turns.h"
#include "client/core/ask/Sound.h"
#include "client/core/XEventManager.h"
#include "client/script/Offer.h"
#include "engine/sound/SoundListener.h"

namespace client {

namespace {

const Turn g_init(WorldReady::XAudioManager, [] { XAudioManager::SP().Init(); });

const Offer<LuaStaticTools::PlayAudio> g_play([](uint32_t audioId) { XAudioManager::SP().PlayAudio(audioId); });

const Answers g_playSound(ask::playSound,
                          [](int id) { XAudioManager::SP().PlayContinusAudio(static_cast<uint32_t>(id)); });
const Answers g_playMusic(ask::playMusic, [](int id) { XAudioManager::SP().PlayMusic(static_cast<uint32_t>(id)); });
const Answers g_stopMusic(ask::stopMusic, [] { XAudioManager::SP().CancelPlay(0); });

// EMute_ALL is 3: 3 & 2 gives 2, so effects are muted, while EMute_Music gives 1 & 2 = 0 and
// leaves them.
bool Has(EMuteType type, EMuteType bit) {
    return static_cast<int>(type) & static_cast<int>(bit);
}

Camera* MainCamera() {
    return LogicApp::SP() ? LogicApp::SP()->MainCamera.Get() : nullptr;
}

} // namespace

XAudioManager::~XAudioManager() = default;

void XAudioManager::Init() {
    m_audioRoot = SceneObject::Make("AudioRoot");
    m_audioRoot->SurviveSceneLoads();
    MuteType = EMuteType::EMute_None;
    AdjustListenerSlot(true);
    // A camera that has a listener keeps it, so that there are not two.
    if (MainCamera() && !MainCamera()->GetComponent<SoundListener>())
        m_audioRoot->AddComponent<SoundListener>();
}

void XAudioManager::AdjustListenerSlot(bool attachMCamera) {
    if (!m_audioRoot)
        return;
    if (!attachMCamera) {
        m_audioRoot->SetParentKeepWorld(nullptr);
        // As a child of the camera the root shared the camera's fate at a scene load, so it is
        // marked again once it stands alone.
        m_audioRoot->SurviveSceneLoads();
    } else if (Camera* camera = MainCamera()) {
        m_audioRoot->SetParentKeepLocal(&camera->Owner());
        m_audioRoot->SetLocalPosition(Vector3(0));
        m_audioRoot->SetLocalRotation(Quaternion(1, 0, 0, 0));
    }
}

// --- One sound ---

bool XAudioManager::IsMuted(Kind kind) const {
    return m_isHushed || Has(MuteType, kind == Kind::EAudio_Music ? EMuteType::EMute_Music : EMuteType::EMute_Effect);
}

XAudioManager::AudioNode* XAudioManager::GetNode(Kind kind, uint32_t audioID) {
    if (audioID == 0)
        return nullptr;
    // A std::map doesn't move its nodes, so the pointer given out stays good until that very
    // number is erased.
    auto [place, isNew] = NodesOf(kind).try_emplace(audioID);
    AudioNode& node = place->second;
    if (!isNew)
        return &node;
    bool isMusic = kind == Kind::EAudio_Music;
    // The callback carries kind and number instead of the node, which may be erased by then.
    // Should it come before this line is done, isAwaited is still false, and the caller plays the
    // clip himself.
    node.m_xAudio = std::make_unique<X3dAudio>(
        audioID, X3dAsset::OnAssetLoadDone(this, [this, kind, audioID](X3dAsset*) { LoadedCompleted(kind, audioID); }));
    node.m_xAudio->audioType = kind;
    node.m_xAudio->SetParent(m_audioRoot.Get());
    auto* source = node.m_xAudio->SelfObject->AddComponent<SoundSource>();
    source->volume = isMusic ? 0.5f : 1;
    source->loop = isMusic;
    source->minDistance = MinDistance;
    source->maxDistance = MaxDistance;
    node.m_audioSource = source;
    return &node;
}

// From its beginning. One that is still on its way plays when it arrives.
void XAudioManager::Play(AudioNode& node) {
    node.isAwaited = !node.m_xAudio->audioClip();
    if (node.isAwaited || !node.m_audioSource)
        return;
    node.m_audioSource->clip = node.m_xAudio->audioClip();
    // The clip is set even when muted: by it ApplyMute knows which music to start once the mute
    // ends.
    if (!IsMuted(node.m_xAudio->audioType))
        node.m_audioSource->Play();
}

void XAudioManager::LoadedCompleted(Kind kind, uint32_t audioID) {
    auto found = NodesOf(kind).find(audioID);
    // A number that was only preloaded, or stopped while loading, is not awaited and stays silent.
    // One that PlayAudio asked for several times meanwhile sounds once.
    if (found != NodesOf(kind).end() && found->second.isAwaited)
        Play(found->second);
}

void XAudioManager::Stop(AudioNode& node) {
    node.isAwaited = false;
    if (node.m_audioSource) {
        node.m_audioSource->Stop();
        // Without a clip ApplyMute will not start it again.
        node.m_audioSource->clip = nullptr;
    }
}

// The node is of no use afterwards, so callers erase it from its map.
void XAudioManager::Destroy(AudioNode& node) {
    Stop(node);
    if (node.m_xAudio->SelfObject)
        node.m_xAudio->SelfObject->Destroy();
    node.m_xAudio->DestroyObject(true);
}

// --- Music ---

void XAudioManager::PlayMusic(uint32_t audioID) {
    auto last = m_musicList.find(m_currAudioID);
    // The same number again keeps its node and starts from the beginning. A change from 50005 to 0
    // destroys the old track, and GetNode then gives none for 0, so nothing follows.
    if (audioID != m_currAudioID && last != m_musicList.end()) {
        Destroy(last->second);
        m_musicList.erase(last);
    }
    m_currAudioID = audioID;
    if (AudioNode* node = GetNode(Kind::EAudio_Music, audioID))
        Play(*node);
}

void XAudioManager::SetBGMusicMute(bool isMute) {
    auto music = m_musicList.find(m_currAudioID);
    // The mute sits on the source of this track; another track gets a source of its own and is not
    // muted by it.
    if (music != m_musicList.end() && music->second.m_audioSource)
        music->second.m_audioSource->mute = isMute;
}

// --- Sounds ---

void XAudioManager::PlayAudio(uint32_t audioID) {
    AudioNode* node = GetNode(Kind::EAudio_Effect, audioID);
    if (!node)
        return;
    // While the clip loads, the mute is asked on arrival and not now. A loaded sound that is muted
    // now is dropped for good. PlayOneShot lets the same sound overlap itself.
    if (!node->m_xAudio->audioClip())
        node->isAwaited = true;
    else if (node->m_audioSource && !IsMuted(Kind::EAudio_Effect))
        node->m_audioSource->PlayOneShot(node->m_xAudio->audioClip());
}

void XAudioManager::PlayContinusAudio(uint32_t audioID) {
    if (IsPlayingAudio(audioID))
        return;
    if (AudioNode* node = GetNode(Kind::EAudio_Effect, audioID))
        Play(*node);
}

void XAudioManager::PlayLongAudio(uint32_t audioId) {
    CurrLongAudioID = audioId;
    PlayAudio(audioId);
}

void XAudioManager::PreloadAudio(uint32_t audioID) {
    // isAwaited stays false, so the clip arrives in silence.
    GetNode(Kind::EAudio_Effect, audioID);
}

bool XAudioManager::IsPlayingAudio(uint32_t audioID) const {
    auto found = m_effectList.find(audioID);
    return found != m_effectList.end() && found->second.m_audioSource && found->second.m_audioSource->IsPlaying();
}

void XAudioManager::Clear() {
    for (auto next = m_effectList.begin(); next != m_effectList.end();) {
        // Erasing from a std::map spoils only the iterator of the erased entry, so the next one is
        // taken beforehand.
        auto place = next++;
        // One that is still loading stays, as somebody may wait for it.
        if (!place->second.m_xAudio->audioClip() || IsPlayingAudio(place->first))
            continue;
        Destroy(place->second);
        m_effectList.erase(place);
    }
}

// --- Silence ---

void XAudioManager::CancelPlay(uint32_t audioID) {
    if (audioID == 0)
        audioID = m_currAudioID;
    // Effects are searched first. A number that is in both maps stops only its effect.
    for (Nodes* nodes : {&m_effectList, &m_musicList}) {
        auto found = nodes->find(audioID);
        if (found != nodes->end())
            return Stop(found->second);
    }
}

void XAudioManager::StopPlay(uint32_t audioID) {
    // Both calls are needed: with an audioID of 0 the first ends the voice and the second the
    // music.
    if (CurrLongAudioID != 0)
        CancelPlay(CurrLongAudioID);
    CancelPlay(audioID);
}

void XAudioManager::ToggleMute(EMuteType mType) {
    MuteType = mType;
    ApplyMute();
}

void XAudioManager::Hush(bool isHushed) {
    m_isHushed = isHushed;
    ApplyMute();
}

void XAudioManager::ApplyMute() {
    if (IsMuted(Kind::EAudio_Effect)) {
        // This also takes back what is awaited, so an effect that arrives after the mute has ended
        // stays silent until it is asked for again.
        for (auto& [id, node] : m_effectList)
            Stop(node);
    }
    // Music keeps its clip, by which it is known from what was cancelled.
    auto music = m_musicList.find(m_currAudioID);
    SoundSource* source = music == m_musicList.end() ? nullptr : music->second.m_audioSource.Get();
    if (source && IsMuted(Kind::EAudio_Music))
        source->Stop();
    else if (source && source->clip && !source->IsPlaying())
        source->Play();
    // The listener falls silent only for a hush or EMute_ALL. With EMute_Music alone it stays at
    // 1, and effects are heard.
    SoundListener::SetVolume(Mute() ? 0 : 1);
}

DESCRIBE(XAudioManager) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(SetBGMusicMute);
    METHOD(AdjustListenerSlot);
    METHOD(PlayMusic);
    METHOD(PlayAudio);
    METHOD(PreloadAudio);
    METHOD(IsPlayingAudio);
    METHOD(PlayContinusAudio);
    METHOD(CancelPlay);
    METHOD(StopPlay);
    METHOD(PlayLongAudio);
    METHOD(ToggleMute);
    METHOD(Clear);
    FIELD(MinDistance);
    FIELD(MaxDistance);
    // Written directly, it counts only for what starts later; ToggleMute also acts on what runs.
    FIELD(MuteType);
    FIELD(CurrLongAudioID);
    self.Property<&XAudioManager::Mute>("Mute");
}

DESCRIBE_ENUM(EMuteType) {
    MEMBER(EMute_None);
    MEMBER(EMute_Music);
    MEMBER(EMute_Effect);
    MEMBER(EMute_ALL);
}

} // namespace client
