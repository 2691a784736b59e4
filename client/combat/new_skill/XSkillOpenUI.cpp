/*
 * Plays the queue of opened skills one at a time. Announce adds to s_waiting and asks for the
 * window, Show has DeQueue load the first entry, and OnFrame counts its time through standing and
 * flight before it unlocks the slot and goes on to the next. An entry stays at the front until its
 * flight ends, so UnlockAll, called by the controller on closing, reaches that one too.
 */
#include "client/combat/new_skill/XSkillOpenUI.h"

#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "engine/objects/Frame.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTSkillOpen, XSkillOpenUI> g_window(EUIPanel::eSkillOpenUI, EUIAnchor::eCenter);

constexpr int newSkill = 618000; // text
constexpr double stays = 2;      // seconds
constexpr float flight = 0.5f, hurriedFlight = 0.2f;
constexpr float flyingAlpha = 155.0f / 255;

} // namespace

// --- Who waits ---

void XSkillOpenUI::Announce(const NewSkill& skill) {
    s_waiting.push_back(skill);
    ShowWaiting();
}

// Does nothing while some window is open; the controller's Breathe asks again as long as its own
// isn't shown.
void XSkillOpenUI::ShowWaiting() {
    if (!s_waiting.empty() && !XUIManager::SP().IsAnyOpen())
        SendEvent(EEvent::UI_Show, EUIPanel::eSkillOpenUI);
}

// The queue is emptied before the loop, so a second call while closing finds nothing left to do.
void XSkillOpenUI::UnlockAll() {
    for (const NewSkill& skill : std::exchange(s_waiting, {})) {
        SetShown(skill.lock, false);
    }
}

// --- The window ---

bool XSkillOpenUI::Init() {
    XUIBaseLogic::Init();
    UITools::SetLabel(&Owner(), "RootWin/bg/Text", newSkill);
    // Kept before any flight moves the icon, since DeQueue puts it back here for each skill.
    m_start = m_iconSprite->Owner().LocalPosition();
    OnTap(m_bg, {this, &XSkillOpenUI::OnClickSelf});
    return true;
}

// A call during a run doesn't restart it. With nothing left to show, DeQueue has asked for the
// window's destruction and the base Show is skipped.
void XSkillOpenUI::Show() {
    if (!m_isRunning)
        DeQueue();
    if (m_isRunning)
        XUIBaseLogic::Show();
}

void XSkillOpenUI::Hide() {
    m_isRunning = false;
    XUIBaseLogic::Hide();
}

void XSkillOpenUI::DeQueue() {
    std::erase_if(s_waiting, [](const NewSkill& skill) { return !skill.icon || !skill.lock; }); // the bar has gone
    m_isRunning = !s_waiting.empty();
    if (!m_isRunning) {
        SendEvent(EEvent::UI_Destory, EUIPanel::eSkillOpenUI);
        return;
    }
    const Sprite& icon = *s_waiting.front().icon;
    m_iconSprite->SetAtlas(icon.GetAtlas());
    m_iconSprite->SetPictureName(icon.PictureName());
    m_iconSprite->SetAlpha(1);
    m_iconSprite->Owner().SetLocalPosition(m_start);
    m_iconSprite->Owner().SetLocalScale(Vector3(1));
    m_bg->SetActive(true);
    m_curTime = 0;
    m_flightTime = flight;
}

// Ends the standing at once and shortens the flight from 0.5 to 0.2 seconds. Taps during the
// flight are ignored, or they would send the icon back to its start.
void XSkillOpenUI::OnClickSelf() {
    if (m_curTime >= stays)
        return;
    m_curTime = stays;
    m_flightTime = hurriedFlight;
}

void XSkillOpenUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    if (!m_isRunning)
        return;
    bool isHidden = XUIManager::SP().IsAnyOpen();
    SetShown(m_bg->Parent(), !isHidden);
    if (isHidden) {
        m_curTime = 0; // once more, when he sees it
        return;
    }
    m_curTime += Frame::Delta();
    // Negative while the icon stands; at 2.25 seconds with a flight of 0.5 it is 0.5, halfway.
    auto share = static_cast<float>((m_curTime - stays) / m_flightTime);
    if (share < 0)
        return;
    const NewSkill& skill = s_waiting.front();
    // If the slot's icon vanishes in mid-flight, the flight counts as over.
    if (share < 1 && skill.icon)
        return Fly(share);
    SetShown(skill.lock, false);
    // Copied because pop_front destroys the entry that skill refers to.
    int slot = skill.slot;
    s_waiting.pop_front();
    SendEvent(EEvent::Skill_PlayEffect, slot);
    DeQueue();
}

// To where the slot is seen, as large as that.
void XSkillOpenUI::Fly(float share) {
    const Sprite& icon = *s_waiting.front().icon;
    SceneObject& flying = m_iconSprite->Owner();
    const SceneObject& window = *flying.Parent();
    // An icon 60 wide on the bar against 120 here gives 0.5, so halfway the scale is 0.75.
    float size = static_cast<float>(icon.Width()) / static_cast<float>(m_iconSprite->Width());
    m_bg->SetActive(false);
    m_iconSprite->SetAlpha(flyingAlpha);
    flying.SetLocalPosition(glm::mix(m_start, window.PointToLocal(icon.Owner().Position()), share));
    flying.SetLocalScale(Vector3(glm::mix(1.0f, size, share)));
}

DESCRIBE(XSkillOpenUI) {
    CHILD(m_iconSprite).At("RootWin/icon");
    CHILD(m_bg).At("RootWin/bg");
}

// --- Its end ---

void XUTSkillOpen::Init() {
    if (!IsLogicShow) // closed before it was there
        XSkillOpenUI::UnlockAll();
}

void XUTSkillOpen::Breathe() {
    if (!IsLogicShow)
        XSkillOpenUI::ShowWaiting();
}

// Unlocks before closing, so no slot stays locked for want of its flight.
bool XUTSkillOpen::Hide() {
    XSkillOpenUI::UnlockAll();
    return XUICtrlTemplate::Hide();
}

void XUTSkillOpen::OnDestroy() {
    XSkillOpenUI::UnlockAll();
    XUICtrlTemplate::OnDestroy();
}

DESCRIBE(XUTSkillOpen) {}

} // namespace client
