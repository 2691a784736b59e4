/*
 * Adds up frame deltas into a clock and calls the handlers whose time has come. AddTimer turns a
 * delay into a time on that clock; Breathe calls what is due and then drops the entries whose
 * interval has fallen below zero.
 */
#include "client/core/time/XTimerManager.h"

#include "engine/objects/Frame.h"

namespace client {

void XTimerManager::Init() {
    m_waitList.clear();
    m_currentTick = 0;
}

void XTimerManager::AddTimer(float startTime, int interval, DelayCallBack handler) {
    m_waitList.push_back({m_currentTick + startTime, interval, std::move(handler)});
}

void XTimerManager::Breathe() {
    if (m_waitList.empty())
        return;
    m_currentTick += Frame::Delta();
    const size_t waiting = m_waitList.size();
    for (size_t i = 0, end = waiting; i < end; ++i) {
        Timer& timer = m_waitList[i];
        if (m_currentTick < timer.startTime || timer.interval < 0)
            continue;
        // An interval of 2 gives three calls, leaving 1, 0 and -1. Counted before the call, a
        // handler that throws uses up its turn too.
        --timer.interval;
        try {
            timer.handler();
        } catch (const std::exception& error) {
            LogException("a timer failed", error);
        }
        if (i < waiting) // else one that sets itself again would never let the frame end
            end = m_waitList.size();
    }
    std::erase_if(m_waitList, [](const Timer& timer) { return timer.interval < 0; });
}

DESCRIBE(XTimerManager) {
    METHOD(Sp);
    METHOD(AddTimer);
}

} // namespace client
