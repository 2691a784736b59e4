/*
 * Registers the window of the two tabs and passes events on to its view. The constructor
 * subscribes once; after that each handler decides for itself whether a hidden view should still
 * be told.
 */
#include "client/features/team/XUTTask2Team.h"

#include "client/core/XEventManager.h"
#include "client/ui/Window.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTTask2Team, XTask2TeamUI> g_window(EUIPanel::eTaskAndTeamUI, EUIAnchor::eLeft,
                                                  {UI_MODE_STATIC_NORMAL, UI_MODE_NOMAL_MAINUI});

} // namespace

XUTTask2Team::XUTTask2Team() {
    // OnSetTask2Arrow uses the view without testing for null, which the other three handlers do
    // themselves, so it takes the registration that checks for creation.
    RegEventAgent_CheckCreated(EEvent::Change_Task2_Arrow, Unpacked(this, &XUTTask2Team::OnSetTask2Arrow));
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XUTTask2Team::ActivityBtnStateChange), {EEvent::Activity_BtnState_Change});
    events.AddHandler(Unpacked(this, &XUTTask2Team::OnFlush), {EEvent::FulshTask});
    events.AddHandler(Unpacked(this, &XUTTask2Team::OnUpdateMyTeam), {EEvent::UpdateMyTeam});
}

void XUTTask2Team::OnHide() {
    XUICtrlTemplate::OnHide();
    // Another panel than this window's own eTaskAndTeamUI: the quests go away together with their
    // tabs.
    SendEvent(EEvent::UI_Hide, EUIPanel::eTaskUI);
}

void XUTTask2Team::ActivityBtnStateChange() {
    if (XTask2TeamUI* view = LogicUI()) {
        view->SetBtnTitle();
        if (IsShow()) // else it does so when it returns
            view->ReSetBtnShow();
    }
}

void XUTTask2Team::OnFlush() {
    // A hidden view is not flushed, and the event is not kept for later.
    if (XTask2TeamUI* view = IsShow() ? LogicUI() : nullptr)
        view->OnFlush();
}

void XUTTask2Team::OnUpdateMyTeam() {
    // The count is brought up to date even while hidden.
    if (XTask2TeamUI* view = LogicUI())
        view->UpdateTeamMemberCount();
}

DESCRIBE(XUTTask2Team) {}

} // namespace client
