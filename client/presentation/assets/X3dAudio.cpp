/*
 * Loads a sound clip by its number and makes a scene object for it. RefreshDynObject makes the
 * object at once and asks for the clip, LoadCompleted stores the clip and calls back, and
 * DestroyObject lets it go. All handles share the list g_users, by which DestroyObject sees
 * whether another one still uses the number before it releases the asset.
 */
#include "client/presentation/assets/X3dAudio.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "client/resources/ResourceManager.h"

namespace client {

namespace {

std::string BundleName(uint32_t id) {
    return AssetFilePrx::xAudio + std::to_string(id);
}

// Those that have a clip. One may be music here and an effect there.
std::vector<Ref<X3dAudio>> g_users;

// Handles that are gone or have no clip are cleared out first. A caller that lets its clip go must
// therefore drop it before asking, or it would count itself.
bool IsUsed(uint32_t id) {
    std::erase_if(g_users, [](const Ref<X3dAudio>& user) { return !user || !user->audioClip(); });
    return std::any_of(g_users.begin(), g_users.end(), [id](const Ref<X3dAudio>& user) { return user->ID() == id; });
}

} // namespace

X3dAudio::X3dAudio(uint32_t nId) : X3dAudio(nId, nullptr) {}

X3dAudio::X3dAudio(uint32_t nId, OnAssetLoadDone LogicDone) {
    RefreshDynObject(nId, std::move(LogicDone));
}

void X3dAudio::RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) {
    if (id == m_ID && !m_isLetGo)
        return;
    if (LogicDone)
        _loadDoneEvent = std::move(LogicDone);
    // The object stays when the same number is asked for again after its clip was let go.
    if (id != m_ID || !SelfObject) {
        if (SelfObject)
            SelfObject->Destroy();
        SelfObject = SceneObject::Make("Audio_" + std::to_string(id));
    }
    m_ID = id;
    m_AudioClip = nullptr;
    m_isLetGo = false;
    LoadDone = false;
    IsValid = true;
    Ref<X3dAudio> self = this;
    G3DObject(
        BundleName(id),
        [self, id](Object* object) {
            // After 5 and then 7, the answer for 5 finds m_ID at 7 and is dropped. A second answer
            // for 7 finds LoadDone set.
            if (self && self->m_ID == id && !self->LoadDone)
                self->LoadCompleted(object);
        },
        AssetLoadType::ALT_NONE);
}

void X3dAudio::LoadCompleted(Object* object) {
    AssetObject = object;
    if (!object) {
        _loadDoneEvent(nullptr);
        return;
    }
    LoadDone = true;
    m_AudioClip = dynamic_cast<SoundClip*>(object);
    if (!m_AudioClip) {
        Helper::LogWarningFormat("X3dAudio, resource error: {0}", m_ID);
        return;
    }
    std::erase(g_users, this);
    g_users.push_back(this);
    _loadDoneEvent(this);
}

void X3dAudio::DestroyObject(bool bDestroyAll) {
    LoadDone = false;
    if (!bDestroyAll || !m_AudioClip)
        return;
    m_AudioClip = nullptr;
    // Lets RefreshDynObject load the same number again, which it would otherwise turn away.
    m_isLetGo = true;
    if (!IsUsed(m_ID))
        ResourceManager::OnDestroyObject(BundleName(m_ID));
}

DESCRIBE(X3dAudio) {
    FIELD(audioType);
}

DESCRIBE_ENUM(X3dAudio::EAudio_Type) {
    MEMBER(EAudio_Music);
    MEMBER(EAudio_Effect);
}

} // namespace client
