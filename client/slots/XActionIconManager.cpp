/*
 * Asks for the two templates that item slots are made from, and hands out copies of single parts
 * by name. The first question about them starts a loading routine, and the answer is true once
 * that routine no longer runs. Keep stores the parts object, hidden, and GetInstance copies from
 * it.
 */
#include "client/slots/XActionIconManager.h"

#include "client/core/ask/Program.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/pages/PageRequest.h"
#include "client/ui/XUIManager.h"
#include "client/ui/XWeUIRoot.h"

namespace client {

namespace {

constexpr uint32_t partsTemplate = 6067;

const Answers g_hasItemIcons(ask::hasItemIcons, [] { return XActionIconManager::SP().HasAskedForParts(); });

} // namespace

bool XActionIconManager::HasAskedForParts() {
    // The flag is set in the same step that reads it, so later questions only look at the handle.
    if (!std::exchange(m_isAsked, true))
        m_loading = CoroutineManager::StartCoroutine(PreLoadPrefab());
    return !m_loading.IsRunning();
}

Routine XActionIconManager::PreLoadPrefab() {
    SceneObject* root = XWeUIRoot::Current() ? &XWeUIRoot::Current()->Owner() : nullptr;
    MakeOf(partsTemplate, root, "XActionIconPfb", {this, &XActionIconManager::Keep});
    // A template is unloaded after its last copy. This one stays, so that windows get their slots at once.
    MakeOf(commonItem, root, "KeptSlot", [](SceneObject* slot) { slot->SetActive(false); });
    co_await NextFrame();
}

void XActionIconManager::Keep(SceneObject* parts) {
    parts->SetActive(false);
    m_Pfb = parts;
}

SceneObject* XActionIconManager::GetInstance(const std::string& name, SceneObject* parent) {
    // Until Keep has run, each name gives none, just as an unknown name does.
    const SceneObject* part = m_Pfb ? m_Pfb->Find(name) : nullptr;
    if (!part)
        return nullptr;
    SceneObject* copy = XUtil::Instantiate(part, parent, part->LocalPosition(), part->LocalEuler());
    copy->SetLocalScale(part->LocalScale());
    copy->SetLayerOfAll(Global3dDefine::Layer_UI_2D);
    return copy;
}

DESCRIBE(XActionIconManager) {
    METHOD(Sp);
    METHOD(PreLoadPrefab);
    METHOD(GetInstance);
}

} // namespace client
