// Calls game logic back after a delay on the frame's clock.
#pragma once

#include <vector>

#include "client/core/Singleton.h"
#include "engine/objects/Callback.h"

namespace client {

class XTimerManager : public XSingleton<XTimerManager> {
    DESCRIBED(XTimerManager, Object)

public:
    using DelayCallBack = Callback<void()>;

    // Forgets all timers.
    void Init();

    // Calls back in the first frame after so many seconds, and in as many following frames as `interval` says. A
    // negative interval is never called. There is no way to cancel one.
    void AddTimer(float startTime, int interval, DelayCallBack handler);

    // Once per frame. Timers that are added meanwhile may already be due; what those add in turn waits for the next.
    void Breathe();

private:
    struct Timer {
        double startTime;
        int interval; // calls still to make after the next one
        DelayCallBack handler;
    };

    std::vector<Timer> m_waitList;
    double m_currentTick = 0; // stands still while nothing waits
};

} // namespace client
