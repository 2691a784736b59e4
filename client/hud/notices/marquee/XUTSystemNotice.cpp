/*
 * Runs queued messages across a band, one at a time. OnFrame moves the current text and, when
 * XNoticeManager::IsShowNotice is free, lets Begin take the front of MsgList. Move derives the
 * position from the time passed, and End counts the run and releases the flag. The controller
 * reopens the window after each scene load.
 */
#include "client/hud/notices/marquee/XUTSystemNotice.h"

#include "client/core/XEventManager.h"
#include "client/hud/notices/XNoticeManager.h"
#include "client/ui/Window.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/Panel.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTSystemNotice, XSystemNoticeUI> g_window(EUIPanel::eSystemNoticeUI, EUIAnchor::eCenter,
                                                        {UI_MODE_STATIC_NORMAL});

} // namespace

// --- The view ---

bool XSystemNoticeUI::Init() {
    XUIBaseLogic::Init();
    SetTextShown(false);
    return true;
}

void XSystemNoticeUI::SetTextShown(bool isShown) {
    mBackground->SetActive(isShown);
    mNoticLabel->Owner().SetActive(isShown);
}

void XSystemNoticeUI::OnFrame() {
    // Moving comes first: if this run ends now, the flag is free again and the next one begins in
    // the same frame.
    if (m_isRunning)
        Move();
    const XNoticeManager& notices = XNoticeManager::SP();
    if (!notices.IsShowNotice && !notices.MsgList.empty())
        Begin();
}

// MsgList must not be empty. The closing Move puts the text at its starting edge before it is
// first seen.
void XSystemNoticeUI::Begin() {
    XNoticeManager& notices = XNoticeManager::SP();
    notices.IsShowNotice = m_isRunning = true;
    m_start = Frame::Time();
    mNoticLabel->SetText(notices.MsgList.front().Message);
    SetTextShown(true);
    Move();
}

// From beyond one edge of the band to beyond the other.
void XSystemNoticeUI::Move() {
    float share = static_cast<float>(Frame::Time() - m_start) / DURATION;
    if (share >= 1) {
        End();
        return;
    }
    SceneObject& text = mNoticLabel->Owner();
    // With a band of 400 and a text of 200 at scale 1, way is 600: x goes from 300 through 0 at
    // half time to -300. The duration is fixed, so longer texts move faster.
    float way = GetComponent<Panel>()->ClipSize().x + static_cast<float>(mNoticLabel->Width()) * text.LocalScale().x;
    text.SetLocalPosition({way * (0.5f - share), text.LocalPosition().y, 0});
}

void XSystemNoticeUI::End() {
    XNoticeManager& notices = XNoticeManager::SP();
    notices.IsShowNotice = m_isRunning = false;
    // A message with Num 3 stays in front for three runs before the next gets its turn; with 1 or
    // less it runs once.
    if (!notices.MsgList.empty() && --notices.MsgList.front().Num <= 0) // scripts may have emptied it
        notices.MsgList.erase(notices.MsgList.begin());
    SetTextShown(!notices.MsgList.empty());
}

void XSystemNoticeUI::OnDestroy() {
    // The flag outlives this view. Left set, it would keep the next view from ever beginning a
    // text.
    if (m_isRunning)
        XNoticeManager::SP().IsShowNotice = false;
    XUIBaseLogic::OnDestroy();
}

DESCRIBE(XSystemNoticeUI) {
    CHILD(mBackground).At("Background");
    CHILD(mNoticLabel).At("Label");
}

// --- The controller ---

XUTSystemNotice::XUTSystemNotice() {
    XEventManager::SP().AddHandler({this, &XUTSystemNotice::onSceneDone}, {EEvent::Scene_LoadDone});
}

// Leaving a place hides all windows.
void XUTSystemNotice::onSceneDone(int, Arguments) {
    if (!IsLogicShow)
        SendEvent(EEvent::UI_Show, EUIPanel::eSystemNoticeUI);
}

DESCRIBE(XUTSystemNotice) {}

} // namespace client
