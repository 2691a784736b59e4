// A piece of behaviour or data on a scene object. Its steps are called in the order below; a class declares
// those that it needs, and calls the inherited one when that should run too.
#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Callback.h"
#include "engine/objects/description/Class.h"
#include "engine/objects/Object.h"

namespace engine {

class Routine;
class RoutineHandle;
class SceneObject;

class Component : public Object {
    DESCRIBED(Component, Object)

public:
    // Once, inside the call that adds the component to an active object or first activates its object.
    virtual void OnCreate() {}
    // On every change of "active in the tree and enabled", inside the call that causes it.
    virtual void OnEnable() {}
    virtual void OnDisable() {}
    // Once, before the first per-frame step and the first drawing, never inside the call that adds it.
    virtual void OnStart() {}
    // While active in the tree and enabled.
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    // At the end of the frame in which it was destroyed, if it was ever created.
    virtual void OnDestroy() {}
    // After a scene has been loaded, and before the program ends.
    virtual void OnSceneLoaded() {}
    virtual void OnQuit() {}

    SceneObject& Owner() const { return *m_owner; }

    bool IsEnabled() const { return m_enabled; }
    void SetEnabled(bool enabled);
    // Active in the tree and enabled.
    bool IsRunning() const { return m_running; }

    // The owner's component of that kind, none when it has none.
    template <class T>
    T* GetComponent() const;

    // Runs a routine on this component: its first stretch inside this call, the rest as its waits say. It ends
    // with the owner's activity or life. The name is only for StopRoutines.
    RoutineHandle StartRoutine(Routine routine, std::string_view name);
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines(std::string_view name);
    void StopAllRoutines();

    // Calls a method of this component later, never inside this call. The clock is game time; it goes on while
    // the owner is hidden, and ends with the component.
    template <class T>
    void CallLater(void (T::*method)(), double delay) {
        ScheduleCall(Callback<void()>(static_cast<T*>(this), method), delay, once);
    }
    // With a period of 0 it is called in every frame.
    template <class T>
    void CallRepeating(void (T::*method)(), double delay, double period) {
        ScheduleCall(Callback<void()>(static_cast<T*>(this), method), delay, period);
    }
    template <class T>
    void CancelCalls(void (T::*method)()) {
        CancelCalls(Callback<void()>(static_cast<T*>(this), method));
    }
    template <class T>
    bool IsCallPending(void (T::*method)()) const {
        return IsCallPending(Callback<void()>(const_cast<T*>(static_cast<const T*>(this)), method));
    }
    // The same for a method that is described under this name, as scripts and templates know it.
    void CallLater(std::string_view method, double delay);
    void CallRepeating(std::string_view method, double delay, double period);
    void CancelCalls(std::string_view method);
    bool IsCallPending(std::string_view method) const;
    void CancelAllCalls();

    // Which steps a class or its bases declare, for ClassInfo. A step that can't be seen from here counts as declared.
    enum Step : uint32_t {
        HasCreate = 1 << 0,
        HasEnable = 1 << 1,
        HasDisable = 1 << 2,
        HasStart = 1 << 3,
        HasFrame = 1 << 4,
        HasLateFrame = 1 << 5,
        HasDestroy = 1 << 6,
        HasSceneLoaded = 1 << 7,
        HasQuit = 1 << 8
    };

    template <class T>
    static constexpr uint32_t StepsOf() {
        uint32_t steps = 0;
#define ENGINE_STEP(method, bit)                                                                                       \
    if constexpr (!requires { requires std::is_same_v<decltype(&T::method), void (Component::*)()>; })                 \
        steps |= bit;
        ENGINE_STEP(OnCreate, HasCreate)
        ENGINE_STEP(OnEnable, HasEnable)
        ENGINE_STEP(OnDisable, HasDisable)
        ENGINE_STEP(OnStart, HasStart)
        ENGINE_STEP(OnFrame, HasFrame)
        ENGINE_STEP(OnLateFrame, HasLateFrame)
        ENGINE_STEP(OnDestroy, HasDestroy)
        ENGINE_STEP(OnSceneLoaded, HasSceneLoaded)
        ENGINE_STEP(OnQuit, HasQuit)
#undef ENGINE_STEP
        return steps;
    }

protected:
    // The same for any callback.
    static constexpr double once = -1;
    void ScheduleCall(Callback<void()> call, double delay, double period);
    void CancelCalls(const Callback<void()>& call);
    bool IsCallPending(const Callback<void()>& call) const;

private:
    friend class SceneObject;
    friend class LifeCycle;
    friend class TreeCopier;
    friend class RoutineRunner;

    SceneObject* m_owner = nullptr;
    bool m_enabled = true;
    bool m_running = false;
    bool m_created = false;
    bool m_started = false;
    bool m_waitsForStart = false;
    bool m_inFrameList = false;
    bool m_inLateList = false;
    bool m_destroyed = false;
    bool m_hasRoutines = false;
    bool m_hasCalls = false;
};

} // namespace engine
