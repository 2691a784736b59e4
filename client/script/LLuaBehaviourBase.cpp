/*
 * Hands a component's steps on to its script object, and the New calls to the component's own
 * timers. Init makes the object and sets m_bReady, without which no step reaches the script.
 * OnCreate and OnStart call Init themselves only if nobody has called it before.
 */
#include "client/script/LLuaBehaviourBase.h"

#include <utility>

namespace client {

bool LLuaBehaviourBase::Init() {
    if (m_bReady)
        return true;
    _isInitBeforeAwake = true;
    if (className.empty() || !m_cBehavior.CreateClassInstance(className))
        return false;
    // Set before any step is passed on, so that Awake already finds them. Both transform and
    // gameObject are the owner.
    m_cBehavior.SetData("this", this);
    m_cBehavior.SetData("transform", &Owner());
    m_cBehavior.SetData("gameObject", &Owner());
    m_bReady = true;
    return true;
}

void LLuaBehaviourBase::OnCreate() {
    m_hasBeenActive = true;
    if (!_isInitBeforeAwake)
        Init();
    if (m_bReady)
        m_cBehavior.Awake();
}

void LLuaBehaviourBase::OnStart() {
    if (!_isInitBeforeAwake)
        Init();
    if (m_bReady)
        m_cBehavior.Start();
}

void LLuaBehaviourBase::OnFrame() {
    if (m_bReady)
        m_cBehavior.Update();
}

void LLuaBehaviourBase::OnDisable() {
    if (m_bReady)
        m_cBehavior.OnDisable();
}

void LLuaBehaviourBase::OnEnable() {
    if (m_bReady)
        m_cBehavior.OnEnable();
}

void LLuaBehaviourBase::OnDestroy() {
    if (m_bReady)
        m_cBehavior.OnDestroy();
}

void LLuaBehaviourBase::EndUnseen() {
    // The exchange lets this run once, and not at all after OnCreate, whose component gets
    // OnDestroy as a normal step.
    if (m_bReady && !std::exchange(m_hasBeenActive, true))
        m_cBehavior.OnDestroy();
}

void LLuaBehaviourBase::NewInvoke(Callback<void()> func, float time) {
    ScheduleCall(std::move(func), time, once);
}

void LLuaBehaviourBase::NewInvokeRepeating(Callback<void()> func, float time, float repeatRate) {
    ScheduleCall(std::move(func), time, repeatRate);
}

void LLuaBehaviourBase::NewCancelInvoke(Callback<void()> func) {
    CancelCalls(func);
}

bool LLuaBehaviourBase::NewIsInvoking(Callback<void()> func) {
    return IsCallPending(func);
}

DESCRIBE(LLuaBehaviourBase) {
    FIELD(className);
    METHOD(Init);
    METHOD(NewInvoke);
    METHOD(NewInvokeRepeating);
    METHOD(NewCancelInvoke);
    METHOD(NewIsInvoking);
}

} // namespace client
