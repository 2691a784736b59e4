// Runs steps one after another, each until it says that it has ended: a story and its scenes.
#pragma once

#include <memory>
#include <vector>

#include "client/core/Prelude.h"

namespace client {

enum class enState { Normal, Start, Update, End };

// Derived steps call the inherited operations and add their work.
class State {
public:
    explicit State(int type) : m_Type(type) {}
    virtual ~State() = default;

    virtual void Update() { m_State = enState::Update; }
    virtual void Start() { m_State = enState::Start; }
    virtual void End() { m_State = enState::End; }

    bool IsEnd() const { return m_State == enState::End; }
    int getType() const { return m_Type; }

protected:
    const int m_Type; // its number within the machine
    enState m_State = enState::Normal;
};

class StateMachine {
public:
    virtual ~StateMachine() = default;

    // False when there is a step of that number already.
    bool RegisterState(std::unique_ptr<State> state);
    State* GetState(int type) const;
    State* GetCurrentState() const { return m_CurrentState; }

    virtual void MachineStart();
    // Once per frame.
    virtual void Update();
    // Ends every step, those that never ran too.
    virtual void MachineEnd();
    void DestoryAllState();

protected:
    std::vector<std::unique_ptr<State>> m_StateUpdate; // in the order in which they run
    size_t m_Index = 0;
    State* m_CurrentState = nullptr; // none while nothing runs

private:
    void StartCurrent();
};

} // namespace client
