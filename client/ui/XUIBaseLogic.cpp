/*
 * Runs a window's view: Init fills its fields and starts its script, and Show and Hide switch its
 * object, tell the rest of the client by event and then tell the script. Views with the conflict
 * order share one static number, the panel seen now, and each showing sends the former one away.
 */
#include "client/ui/XUIBaseLogic.h"

#include "client/boot/GameEntry.h"
#include "client/core/ask/Places.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/ui/Underway.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/widgets/Panel.h"

namespace client {

namespace {

constexpr const char* groundName = "blacklayer";
constexpr int groundAtlas = 1603;

} // namespace

bool XUIBaseLogic::Init() {
    std::vector<std::string_view> missing = FillFromChildren(*this, Owner());
    // An object without any children can't be the window, so this throws; a window that merely
    // lacks some parts gets an error line for each and goes on.
    if (!missing.empty() && Owner().ChildCount() == 0)
        throw std::logic_error(fmt::format("{} needs the object of its window", Class().Name()));
    for (std::string_view child : missing)
        Helper::LogErrorFormat("{0} has no child {1}, which {2} needs", Owner().Name(), child, Class().Name());
    LLuaBehaviourBase::Init();
    Reset();
    if (auto* panel = Owner().GetComponent<Panel>())
        m_IsNeedCheckPanelConflict = panel->SortingOrder() == conflictOrder;
    return true;
}

void XUIBaseLogic::Show() {
    if (m_IsNeedCheckPanelConflict) {
        // The former view's Hide clears the shared number while it still holds its own panel, so
        // this view's number is written after the event.
        if (m_CurShowPanelId != 0 && m_CurShowPanelId != CurPanel)
            SendEvent(EEvent::UI_Hide, m_CurShowPanelId);
        m_CurShowPanelId = CurPanel;
    }
    Owner().SetActive(true);
    if (!Owner().IsActive())
        return; // its script has hidden it at once
    FitScreen();
    SendEvent(EEvent::UI_OnShow, this, CurPanel);
    if (HasScript())
        m_cBehavior.OnUIShow(CurIndex);
}

void XUIBaseLogic::FitScreen() {
    SceneObject* ground = Owner().Find(groundName);
    if (!ground)
        return;
    // Set before the check of AdaptiveType, because Hide acts on it in exactly the case that
    // returns below, type 0.
    needAdaptive = true;
    if (GameEntry::Instance().AdaptiveType == 0)
        return;
    if (auto* sprite = ground->GetComponent<Sprite>()) {
        XUIDynamicAtlas::SP().SetSprite(sprite, groundAtlas, "blacklayer_rgb");
        GameEntry::AdaptiveFullScreenUI(sprite);
    }
}

void XUIBaseLogic::Hide() {
    // The events and the script below may ask for this Hide again; such a call ends here.
    if (m_isHiding)
        return;
    Underway hiding(m_isHiding);
    // Cleared only by its holder: a view hidden after another has taken over must not wipe out
    // that one's number.
    if (m_IsNeedCheckPanelConflict && m_CurShowPanelId == CurPanel)
        m_CurShowPanelId = 0;
    Owner().SetActive(false);
    if (needAdaptive && GameEntry::Instance().AdaptiveType == 0 && !ask::isLoadingScene())
        GameEntry::Instance().AdaptiveBlackScreenCamera(false, 0);
    SendEvent(EEvent::UI_OnHide, this);
    if (HasScript())
        m_cBehavior.OnUIHide();
    HideChildPanel(0);
}

void XUIBaseLogic::Toggle() {
    if (Owner().IsActive())
        Hide();
    else
        Show();
}

void XUIBaseLogic::HideChildPanel(int panel) {
    // A copy, since handlers of UI_Hide may change the list during the loop. With children 7 and
    // 8, panel 8 hides just 7, and 0 spares neither.
    std::vector<int> children = m_ChildPanelIdList;
    for (int child : children) {
        if (child != panel)
            SendEvent(EEvent::UI_Hide, child);
    }
}

LLuaBehaviourInterface* XUIBaseLogic::GetLuaBehavior() {
    if (HasScript())
        return &m_cBehavior;
    Helper::LogError("找不到LuaBehavior----------" + CurIndex.ToText());
    return nullptr;
}

DESCRIBE(XUIBaseLogic) {
    FIELD(CurIndex).stored = false; // a template can't hold values of any kind
    FIELD(CurPanel);
    METHOD(Show);
    METHOD(Hide);
    METHOD(Toggle);
    METHOD(Reset);
    METHOD(HideChildPanel);
    METHOD(GetLuaBehavior);
}

} // namespace client
