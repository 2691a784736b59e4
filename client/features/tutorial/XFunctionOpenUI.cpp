/*
 * Runs the window that announces an opened function and reports to the tutorial when it has gone.
 * Show moves an Open step on and halts the player; OnFrame keeps the contents hidden while a story
 * or his gains hold his attention; a tap or a timer then closes the window. XUTFunctionOpen notes
 * when his level rises, for that wait, and its Breathe calls XGuideManager once the announcement
 * is no longer shown.
 */
#include "client/features/tutorial/XFunctionOpenUI.h"

#include "client/features/bag/prompts/XUTEquipPrompt.h"
#include "client/features/tutorial/Halt.h"
#include "client/features/tutorial/XGuideManager.h"
#include "client/stories/StoryItemManager.h"
#include "client/ui/Parts.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

const Window<XUTFunctionOpen, XFunctionOpenUI> g_window(EUIPanel::eFunctionOpenUI, EUIAnchor::eCenter);

constexpr float stays = 10; // seconds

// A quest that is done opens something, and only then comes what it brings.
constexpr double untilGains = 0.3;

bool IsStep(int kind) {
    const XCfgGuide* step = XGuideManager::SP().GetCurGudieCfg();
    return step && step->oper_type() == kind;
}

} // namespace

bool XFunctionOpenUI::Init() {
    XUIBaseLogic::Init();
    OnTap(m_bg, {this, &XFunctionOpenUI::OnClickSelf});
    return true;
}

void XFunctionOpenUI::Show() {
    m_opened = Frame::Time();
    SetInfo();
    XUIBaseLogic::Show();
    Wait(true);
}

void XFunctionOpenUI::SetInfo() {
    // The announcing step is done as soon as its window shows, so that the next one can already be
    // current behind it.
    if (IsStep(XGuideManager::Open))
        XGuideManager::SP().TriggerByFinishedPrefixGuide();
    HaltPlayer([] { return XUIManager::SP().IsShow(EUIPanel::eFunctionOpenUI); }, true);
}

void XFunctionOpenUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    CloseTalk();
    auto* window = dynamic_cast<XUTFunctionOpen*>(XUIManager::SP().GetUIControl(EUIPanel::eFunctionOpenUI));
    bool waits =
        StoryItemManager::SP().story || Frame::Time() < m_opened + untilGains || (window && window->IsLookingAtGains());
    // Only a change gets through, because Wait starts the timer anew. Called on each frame, it
    // would keep the window from ever closing by itself.
    if (waits != m_waits)
        Wait(waits);
}

void XFunctionOpenUI::Wait(bool waits) {
    m_waits = waits;
    for (SceneObject* part : Owner().Children())
        part->SetActive(!waits);
    m_effect.SetShown(!waits, m_iconSprite ? m_iconSprite->Owner() : Owner());
    // The ten seconds count from the moment the contents appear; while they are hidden, no timer
    // runs.
    NewCancelInvoke({this, &XFunctionOpenUI::OnClickSelf});
    if (!waits)
        NewInvoke({this, &XFunctionOpenUI::OnClickSelf}, stays);
}

// The button behind it, to which a step has pointed meanwhile, counts as seen. What begins from here on doesn't.
void XFunctionOpenUI::OnClickSelf() {
    bool isPointing = IsStep(XGuideManager::Attach);
    SendEvent(EEvent::UI_ShowMainUI);
    SendEvent(EEvent::UI_Destory, EUIPanel::eFunctionOpenUI);
    if (isPointing)
        XGuideManager::SP().TriggerByFinishedPrefixGuide();
}

void XFunctionOpenUI::Hide() {
    NewCancelInvoke({this, &XFunctionOpenUI::OnClickSelf});
    m_effect.Hide();
    XUIBaseLogic::Hide();
}

XUTFunctionOpen::XUTFunctionOpen() {
    XEventManager::SP().AddHandler(OfAttribute(EPD::PROP_CREATURE_LEVEL, {this, [this] { m_roseAt = Frame::Time(); }}),
                                   {EEvent::Main_PropLevel});
}

bool XUTFunctionOpen::IsLookingAtGains() const {
    constexpr double rises = 2; // seconds
    auto* offer = dynamic_cast<XUTEquipPrompt*>(XUIManager::SP().GetUIControl(EUIPanel::eEquipPromptUI));
    // A level gained at 50.0 holds the announcement back until 52.0. The initial -1000 keeps the
    // start of the game from looking like a rise.
    return Frame::Time() < m_roseAt + rises || (offer && offer->TargetItem());
}

// The next announcement needs the same window, which can't be had while it closes.
void XUTFunctionOpen::Breathe() {
    XUICtrlTemplate::Breathe();
    // Remembers that the window was up, so that its going is told once. While he is dead or absent
    // the flag stays, and the report comes in a later call.
    m_hasAnnounced |= IsLogicShow;
    const XMainPlayer* player = XMainPlayer::Get();
    if (m_hasAnnounced && !IsLogicShow && player && !player->IsDead()) {
        m_hasAnnounced = false;
        if (BaseLogicUI) // it was only hidden, and would tell the same again
            SendEvent(EEvent::UI_Destory, EUIPanel::eFunctionOpenUI);
        XGuideManager::SP().OnAnnouncementGone();
    }
}

DESCRIBE(XFunctionOpenUI) {
    CHILD(m_iconSprite).At("RootWin/Panel/icon").Optional();
    CHILD(m_titleLabel).At("RootWin/title").Optional();
    CHILD(m_bg).At("bg").Optional();
    METHOD(AutoClickGuide);
}

DESCRIBE(XUTFunctionOpen) {
    METHOD(LogicUI);
}

} // namespace client
