#include "client/core/StateMachine.h"

namespace client {

bool StateMachine::RegisterState(std::unique_ptr<State> state) {
    if (GetState(state->getType()))
        return false;
    m_StateUpdate.push_back(std::move(state));
    return true;
}

State* StateMachine::GetState(int type) const {
    for (const std::unique_ptr<State>& state : m_StateUpdate) {
        if (state->getType() == type)
            return state.get();
    }
    return nullptr;
}

void StateMachine::MachineStart() {
    StartCurrent();
}

void StateMachine::StartCurrent() {
    if (m_Index >= m_StateUpdate.size()) {
        MachineEnd();
        return;
    }
    m_CurrentState = m_StateUpdate[m_Index].get();
    m_CurrentState->Start();
}

void StateMachine::Update() {
    if (!m_CurrentState)
        return;
    if (!m_CurrentState->IsEnd()) {
        m_CurrentState->Update();
        return;
    }
    m_CurrentState = nullptr;
    ++m_Index;
    StartCurrent();
}

void StateMachine::MachineEnd() {
    m_Index = 0;
    m_CurrentState = nullptr;
    for (const std::unique_ptr<State>& state : m_StateUpdate)
        state->End();
}

void StateMachine::DestoryAllState() {
    m_StateUpdate.clear();
    m_CurrentState = nullptr;
    m_Index = 0;
}

} // namespace client
