/*
 * Loads the template of a handle and frees the handle after its end. Each load and each release
 * raises m_loadNumber, and an answer counts only while its number is the current one. End lists
 * the handle in g_ended; FreeEnded then keeps those that scripts still hold, drops the revived
 * ones from the list and deletes the others.
 */
#include "client/presentation/assets/SelfOwnedAsset.h"

#include <utility>
#include <vector>

#include "engine/objects/Frame.h"
#include "engine/scripts/ScriptRuntime.h"

namespace client {

namespace {

std::vector<SelfOwnedAsset*> g_ended;

} // namespace

void SelfOwnedAsset::LoadTemplate(const std::string& bundleName) {
    ReleaseBundle();
    uint32_t number = m_loadNumber;
    Ref<SelfOwnedAsset> self = this;
    auto isWanted = [self, number] { return self && self->m_loadNumber == number; };
    G3DGameObject load(
        bundleName,
        [self, isWanted](SceneObject* templateObject) {
            if (isWanted())
                self->LoadCompleted(templateObject);
        },
        AssetLoadType::ALT_REF);
    // The answer may have come inside the call above and have ended the handle or started another
    // load. This load is then let go, so that it does not replace the newer one in m_load.
    if (isWanted())
        m_load = load;
    else
        load.OnDestroy();
}

void SelfOwnedAsset::ReleaseBundle() {
    ++m_loadNumber;
    m_load.OnDestroy();
}

void SelfOwnedAsset::End() {
    static const JoinsFrame joined(Stage::Destroys, FreeEnded);
    m_isEnd = true;
    ReleaseBundle();
    // Ended, revived and ended again before FreeEnded runs, a handle is still listed once. Two
    // entries would delete it twice.
    if (!std::exchange(m_isToBeFreed, true))
        g_ended.push_back(this);
}

bool SelfOwnedAsset::LeaveToScripts() {
    if (m_isLeftToScripts)
        return ScriptRuntime::IsHeld(*this);
    m_isLeftToScripts = ScriptRuntime::Keep(*this);
    if (m_isLeftToScripts)
        ForgetCallbacks();
    return m_isLeftToScripts;
}

void SelfOwnedAsset::FreeEnded() {
    for (SelfOwnedAsset* asset : std::exchange(g_ended, {})) {
        if (asset->m_isEnd && asset->LeaveToScripts()) {
            g_ended.push_back(asset);
            continue;
        }
        asset->m_isToBeFreed = false;
        if (asset->m_isEnd)
            delete asset;
    }
}

DESCRIBE(SelfOwnedAsset) {}

} // namespace client
