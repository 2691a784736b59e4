// What the main player is trying to do: nothing, walk to a point or to somebody, follow the stick, find his way through
// places, or run up to an enemy. The states decide it (OperationStates.h); they move him only through
// XMainPlayerAutoMove.
#pragma once

#include <vector>

#include "client/world/entities/XMainPlayer.h"

namespace client {

class XMainPlayerOperations : public IMainPlayerOperations {
public:
    explicit XMainPlayerOperations(XMainPlayer& player);

    bool OnEvent(EStateEvent evt, Arguments args) override;
    bool ChangeState(EStateId state, Arguments args) override;
    EStateId CurrentState() const override { return static_cast<EStateId>(m_machine.CurrentState().ID); }
    void Breathe() override;
    void StopWalk(bool tellServer) override;

    // --- For the states ---
    XMainPlayer& player;
    bool hasBegun = false; // what the state that was entered last shall do
    // Once the change of states is over: whoever hears it may want something new at once.
    void CallLater(Callback<void()> callback) { m_later.push_back(std::move(callback)); }

private:
    void CallThem();

    std::vector<Callback<void()>> m_later;
    XStateMachince m_machine;
};

} // namespace client
