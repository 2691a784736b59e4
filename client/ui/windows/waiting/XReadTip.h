// The turning ring that covers the screen while the game server is asked. `Interval` and `WaitCallbackEvent`, set
// before it is shown, end a wait that takes too long; they hold for one showing.
#pragma once

#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XReadTip : public XUIBaseLogic {
    DESCRIBED(XReadTip, XUIBaseLogic)

public:
    static inline float Interval = 0; // in seconds of real time; 0 is for ever
    static inline Callback<void()> WaitCallbackEvent;

    Ref<SceneObject> LoadPanel;

    void Show() override;
    void Hide() override;

private:
    void Turn();
    void CheckTime();

    double m_startTime = 0;
};

class XUTReadTip : public Controller<XReadTip> {
    DESCRIBED(XUTReadTip, XUICtrlTemplate)
};

} // namespace client
