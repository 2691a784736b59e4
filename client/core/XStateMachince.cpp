#include "client/core/XStateMachince.h"

#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "engine/objects/Frame.h"

namespace client {

XStateMachince::XStateMachince(std::unique_ptr<XStateBase> beginState) : m_curState(beginState.get()) {
    RegState(std::move(beginState));
    m_curState->Enter({});
}

void XStateMachince::RegState(std::unique_ptr<XStateBase> state) {
    int id = state->ID;
    auto [place, isNew] = m_states.try_emplace(id, std::move(state));
    if (isNew)
        place->second->Machine = this;
    else
        Helper::LogWarningFormat("XStateMachine, 重复注册状态 {0}", id);
}

void XStateMachince::Breathe() {
    m_curState->Breathe(static_cast<float>(Frame::Delta()));
}

// None, with a warning, when no state has that number.
XStateBase* XStateMachince::Find(int id) const {
    auto found = m_states.find(id);
    if (found != m_states.end())
        return found->second.get();
    Helper::LogWarningFormat("XStateMachine, 切换状态时没有找到目标状态 {0}", id);
    return nullptr;
}

bool XStateMachince::TranslateToState(int id, Arguments args) {
    if (m_curState->ID == id)
        return false;
    XStateBase* target = Find(id);
    if (!target || !target->CanEnter())
        return false;
    SendEvent(m_curState->ID == 0 ? EEvent::Move_End : EEvent::ArrowHide);
    m_curState->Exit();
    m_preState = m_curState;
    m_curState = target;
    m_curState->Enter(args);
    return true;
}

void XStateMachince::RevertToPreState() {
    if (m_preState)
        TranslateToState(m_preState->ID);
}

void XStateMachince::RotateTo(int id, Arguments args) {
    if (XStateBase* state = Find(id))
        state->rotateTo(args);
}

} // namespace client
