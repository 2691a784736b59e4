#include "client/world/scene/operations/XMainPlayerOperations.h"

#include "client/world/entities/Makers.h"
#include "client/world/scene/operations/OperationStates.h"
#include "client/world/scene/operations/XMainPlayerStateKeyMove.h"
#include "client/world/scene/XMainPlayerAutoMove.h"

namespace client {

namespace {

const Answers g_newOperations(ask::newOperations, [](XMainPlayer& player) -> std::unique_ptr<IMainPlayerOperations> {
    return std::make_unique<XMainPlayerOperations>(player);
});

} // namespace

XMainPlayerOperations::XMainPlayerOperations(XMainPlayer& player)
    : player(player), m_machine(std::make_unique<XMainPlayerStateNone>(*this)) {
    m_machine.RegState(std::make_unique<XMainPlayerStateAutoMoveToPos>(*this));
    m_machine.RegState(std::make_unique<XMainPlayerStateAutoMoveToObj>(*this));
    m_machine.RegState(std::make_unique<XMainPlayerStateKeyMove>(*this));
    m_machine.RegState(std::make_unique<XMainPlayerStateNavigate>(*this));
    m_machine.RegState(std::make_unique<XMainPlayerStateNavKill>(*this));
    m_machine.RegState(std::make_unique<XMainPlayerStatePreEnterScene>(*this));
}

bool XMainPlayerOperations::OnEvent(EStateEvent evt, Arguments args) {
    bool isHeard = m_machine.OnEvent(static_cast<int>(evt), args);
    CallThem();
    return isHeard;
}

bool XMainPlayerOperations::ChangeState(EStateId state, Arguments args) {
    constexpr size_t most = 5; // that any state wants; what a script leaves out reads as none
    std::vector<Value> given(args.begin(), args.end());
    given.resize(std::max(given.size(), most));
    bool hasChanged = false;
    try {
        hasChanged = m_machine.TranslateToState(static_cast<int>(state), given);
    } catch (const ValueError&) { // it must not hold him for ever
        m_machine.TranslateToState(static_cast<int>(EStateId::esMainPlayerNone));
        throw;
    }
    CallThem();
    return hasChanged;
}

// The steps first, so that a state knows at once when its walk has ended.
void XMainPlayerOperations::Breathe() {
    XMainPlayerAutoMove::SP().Breathe();
    m_machine.Breathe();
    CallThem();
}

void XMainPlayerOperations::StopWalk(bool tellServer) {
    XMainPlayerAutoMove::SP().Stop(tellServer);
}

void XMainPlayerOperations::CallThem() {
    for (Callback<void()>& callback : std::exchange(m_later, {}))
        callback();
}

} // namespace client
