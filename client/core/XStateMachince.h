// A machine with one current state, switched by number: what a character does, or what its player wants.
#pragma once

#include <map>
#include <memory>

#include "client/core/Prelude.h"
#include "engine/objects/description/Value.h"

namespace client {

class XStateMachince;

class XStateBase {
public:
    explicit XStateBase(int id) : ID(id) {}
    virtual ~XStateBase() = default;

    const int ID;
    XStateMachince* Machine = nullptr; // that it is registered in

    virtual void Enter(Arguments args) {}
    virtual void Breathe(float deltaTime) {}
    // The owner's own events, not those of the event bus. False when it does not care.
    virtual bool OnEvent(int evt, Arguments args) { return false; }
    virtual void Exit() {}
    virtual bool CanEnter() { return true; }
    // Turns the character towards the position in the arguments. Only the state that moves it does.
    virtual void rotateTo(Arguments args) {}
};

// A state of a character, which owns the machine and so outlives it.
template <class T>
class XState : public XStateBase {
public:
    XState(int id, T& owner) : XStateBase(id), m_Owner(owner) {}

protected:
    T& m_Owner;
};

class XStateMachince {
public:
    // Enters the first state at once.
    explicit XStateMachince(std::unique_ptr<XStateBase> beginState);

    // A second state of the same number is refused.
    void RegState(std::unique_ptr<XStateBase> state);

    void Breathe();
    bool OnEvent(int evt, Arguments args) { return m_curState->OnEvent(evt, args); }

    // False when it is the current one, when there is none of that number and when it can't be entered.
    bool TranslateToState(int id, Arguments args = {});
    void RevertToPreState();
    // Lets a state turn the character, without a switch.
    void RotateTo(int id, Arguments args);

    XStateBase& CurrentState() const { return *m_curState; }
    // None before the first switch.
    XStateBase* GetPreState() const { return m_preState; }

private:
    XStateBase* Find(int id) const;

    std::map<int, std::unique_ptr<XStateBase>> m_states;
    XStateBase* m_curState;
    XStateBase* m_preState = nullptr;
};

} // namespace client
