// A component whose life a script object follows: the global script class named by `className` makes the object, and
// its functions "Awake", "Start", "Update", "OnEnable", "OnDisable" and "OnDestroy" are called with the component's
// steps. Without such a class the component works alone.
//
// A derived class that declares a step of its own keeps it from the script, unless it calls the inherited one.
#pragma once

#include <string>

#include "client/script/LLuaBehaviourInterface.h"
#include "engine/objects/SceneObject.h"

namespace client {

class LLuaBehaviourBase : public Component {
    DESCRIBED(LLuaBehaviourBase, Component)

public:
    std::string className;

    // Makes the script object, once. True when there is one. The first call counts also when `className` is still
    // empty: later steps don't try again, only another call does.
    virtual bool Init();
    bool HasScript() const { return m_bReady; }

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnEnable() override;
    void OnDestroy() override;
    // Before its object goes: one that was never active has no such step, but its script may have begun.
    void EndUnseen();

    // Calls back after so many seconds, never inside this call; ends with the component. Virtual, as scripts know them.
    virtual void NewInvoke(Callback<void()> func, float time);
    virtual void NewInvokeRepeating(Callback<void()> func, float time, float repeatRate);
    virtual void NewCancelInvoke(Callback<void()> func);
    virtual bool NewIsInvoking(Callback<void()> func);

protected:
    LLuaBehaviourInterface m_cBehavior;

private:
    bool m_bReady = false;
    bool _isInitBeforeAwake = false;
    bool m_hasBeenActive = false;
};

} // namespace client
