/*
 * Turns a ring until it is hidden, and can end the wait by itself. Show starts the turning, 20
 * degrees every 0.1 seconds or one round in 1.8, and watches the time if Interval is above 0 at
 * that moment.
 */
#include "client/ui/windows/waiting/XReadTip.h"

#include "client/ui/Window.h"
#include "engine/objects/Frame.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTReadTip, XReadTip> g_window(EUIPanel::eReadTip, EUIAnchor::eCenter);

constexpr float turnPeriod = 0.1f;
constexpr float turnDegrees = -20;
constexpr float checkPeriod = 1;

} // namespace

void XReadTip::Show() {
    XUIBaseLogic::Show();
    NewCancelInvoke({this, &XReadTip::Turn}); // it may be shown already
    NewCancelInvoke({this, &XReadTip::CheckTime});
    NewInvokeRepeating({this, &XReadTip::Turn}, 0, turnPeriod);
    m_startTime = Frame::RealTime();
    if (Interval > 0)
        NewInvokeRepeating({this, &XReadTip::CheckTime}, 0, checkPeriod);
}

void XReadTip::Turn() {
    if (LoadPanel)
        LoadPanel->TurnAround(Vector3(0), {0, 0, 1}, turnDegrees);
}

void XReadTip::CheckTime() {
    // With an Interval of 5 the wait ends at the first check that finds more than 5 seconds gone.
    if (Interval <= 0 || Frame::RealTime() - m_startTime <= Interval)
        return;
    // Has to come before Hide, which clears the callback.
    WaitCallbackEvent();
    Hide();
}

void XReadTip::Hide() {
    XUIBaseLogic::Hide();
    NewCancelInvoke({this, &XReadTip::Turn});
    NewCancelInvoke({this, &XReadTip::CheckTime});
    // Both are static and would otherwise hold for the next showing too.
    WaitCallbackEvent = nullptr;
    Interval = 0;
}

DESCRIBE(XReadTip) {
    CHILD(LoadPanel).At("loadingimage");
}

DESCRIBE(XUTReadTip) {}

} // namespace client
