/*
 * Counts timers down by the frame's delta and calls their listeners when the delay is used up.
 * Start puts a timer into the manager's list, which shares its ownership, and Stop takes it out
 * again. A timer must already belong to a shared_ptr before Start, which calls shared_from_this.
 */
#include "client/core/time/TimerManager.h"

#include <algorithm>

namespace client {

void Timer::Init(bool isOnce, float delayTime, float perTime) {
    IsPlayOnce = isOnce;
    m_DelayTime = delayTime;
    m_OnceTime = perTime;
}

void Timer::Start() {
    if (m_isPlaying)
        return;
    m_isPlaying = true;
    TimerManager::SP().AddTimerNode(shared_from_this());
}

void Timer::Stop() {
    if (!m_isPlaying)
        return;
    m_isPlaying = false;
    m_DelayTime = 0;
    TimerManager::SP().RemoveTimerNode(*this);
}

void Timer::Update(float delta) {
    if (m_DelayTime - delta > 0) {
        m_DelayTime -= delta;
        return;
    }
    m_EventHandle(*this, delta);
    if (IsPlayOnce)
        Stop();
    else
        m_DelayTime = m_OnceTime;
}

void Timer::Release() {
    m_EventHandle.Clear();
    UserData = {};
    Stop();
}

std::shared_ptr<Timer> TimerManager::CreateTimer(bool isOnce, float delayTime, float perTime, bool isRun) {
    auto timer = std::make_shared<Timer>();
    timer->Init(isOnce, delayTime, perTime);
    if (isRun)
        timer->Start();
    return timer;
}

void TimerManager::Update(float delta) {
    m_isUpdating = true;
    // Size and element are read anew in each round, since a listener may start timers and make the
    // vector reallocate. The copied pointer keeps a timer alive when its own listener stops it.
    for (size_t i = 0; i < m_TimerList.size(); ++i) {
        if (std::shared_ptr<Timer> timer = m_TimerList[i])
            timer->Update(delta);
    }
    m_isUpdating = false;
    std::erase(m_TimerList, nullptr);
}

void TimerManager::AddTimerNode(std::shared_ptr<Timer> node) {
    if (node)
        m_TimerList.push_back(std::move(node));
}

void TimerManager::RemoveTimerNode(const Timer& node) {
    auto found = std::find_if(m_TimerList.begin(), m_TimerList.end(),
                              [&node](const std::shared_ptr<Timer>& timer) { return timer.get() == &node; });
    if (found == m_TimerList.end())
        return;
    // Erasing during the walk would move the next timer into an index already passed, and it would
    // miss its step.
    if (m_isUpdating)
        *found = nullptr;
    else
        m_TimerList.erase(found);
}

DESCRIBE(Timer) {}

DESCRIBE(TimerManager) {}

} // namespace client
