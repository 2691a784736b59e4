#include "client/boot/TWaitTip.h"

#include <cmath>
#include <utility>

#include "engine/objects/Frame.h"

namespace client {

void TWaitTip::Show(float interval, Callback<void()> callback) {
    Hide();
    Owner().SetActive(true);
    WaitView = Owner().Find("loadingimage");
    onEventReadTip = std::move(callback);
    m_startTime = Frame::RealTime();
    m_interval = interval;
    CallRepeating(&TWaitTip::RotateView, 0, 0.1);
    if (interval > 0)
        CallRepeating(&TWaitTip::CheckTime, 0, 1);
}

void TWaitTip::Hide() {
    CancelAllCalls();
    Owner().SetActive(false);
}

void TWaitTip::RotateView() {
    if (WaitView)
        WaitView->TurnAround(Vector3(0), Vector3(0, 0, 1), -20);
}

void TWaitTip::CheckTime() {
    if (Frame::RealTime() - m_startTime <= std::floor(m_interval))
        return;
    Hide();
    std::exchange(onEventReadTip, {})();
}

DESCRIBE(TWaitTip) {
    FIELD(WaitView);
}

} // namespace client
