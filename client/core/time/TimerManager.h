// Timers with listeners that fire once or again and again, driven by the frame's time.
#pragma once

#include <memory>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/objects/Callback.h"

namespace client {

// Made by TimerManager::CreateTimer. It runs on while it plays, even if its maker forgets it.
class Timer : public Object, public std::enable_shared_from_this<Timer> {
    DESCRIBED(Timer, Object)

public:
    using OnTimeEvent = Callback<void(Timer& timer, float delta)>;

    // Fires after `delayTime` seconds and then, unless it is for once, every `perTime` seconds.
    void Init(bool isOnce, float delayTime, float perTime);
    void AddListener(OnTimeEvent listener) { m_EventHandle.Add(std::move(listener)); }
    void RemoveListener(const OnTimeEvent& listener) { m_EventHandle.Remove(listener); }

    void Start();
    // Started again without Init, it fires at once.
    void Stop();
    bool IsPlaying() const { return m_isPlaying; }

    // Fires at most once; the time by which it is late is not caught up.
    void Update(float delta);
    // Ends its use.
    void Release();

    bool IsPlayOnce = false;
    Value UserData; // the owner's

private:
    float m_DelayTime = 0;
    float m_OnceTime = 0;
    CallbackList<void(Timer&, float)> m_EventHandle;
    bool m_isPlaying = false;
};

class TimerManager : public XSingleton<TimerManager> {
    DESCRIBED(TimerManager, Object)

public:
    std::shared_ptr<Timer> CreateTimer(bool isOnce, float delayTime, float perTime, bool isRun);

    // Once per frame. Timers that are started meanwhile get their step too.
    void Update(float delta);

    void AddTimerNode(std::shared_ptr<Timer> node);
    void RemoveTimerNode(const Timer& node);

private:
    std::vector<std::shared_ptr<Timer>> m_TimerList; // with gaps where one stopped during an update
    bool m_isUpdating = false;
};

} // namespace client
