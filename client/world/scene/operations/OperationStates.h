// The states of what the main player is trying to do (XMainPlayerOperations.h). The one that follows the stick is in
// XMainPlayerStateKeyMove.h.
#pragma once

#include "client/world/scene/operations/XMainPlayerOperations.h"

namespace client {

class OperationState : public XState<XMainPlayer> {
public:
    OperationState(EStateId id, XMainPlayerOperations& operations)
        : XState(static_cast<int>(id), operations.player), m_operations(operations) {}

protected:
    // What the event asks for; none when it is no wish of the player's.
    static std::optional<EStateId> WishOf(int evt);
    // False when he can't.
    bool Begin(EStateId wish, Arguments args);
    void WantNothing() { Machine->TranslateToState(static_cast<int>(EStateId::esMainPlayerNone)); }

    XMainPlayerOperations& m_operations;
};

class XMainPlayerStateNone : public OperationState {
public:
    explicit XMainPlayerStateNone(XMainPlayerOperations& operations)
        : OperationState(EStateId::esMainPlayerNone, operations) {}
    bool OnEvent(int evt, Arguments args) override;
};

// All that move him. The walk ends with the state.
class XMainPlayerStateMoveBase : public OperationState {
public:
    using OperationState::OperationState;
    bool CanEnter() override;
    void Enter(Arguments args) override { TakeUp(args); }
    void Breathe(float deltaTime) override;
    bool OnEvent(int evt, Arguments args) override;
    void Exit() override;

protected:
    // A wish, also a second one of the same kind. False when he can't; then he wants nothing any more.
    bool TakeUp(Arguments args);
    virtual bool Take(Arguments args) = 0;

    // Sets out. A step later at the earliest, Finish ends the walk and the state, and calls whoever was promised it.
    bool WalkTo(const Vector3& target);
    bool ChargeTo(const Vector3& target);
    // Up to where he can use it, and then does.
    bool Approach(XGameObject& object);
    bool IsBeside(const XGameObject& object) const;
    void Promise(Callback<void()> arrived, Callback<void()> brokenOff = {});

private:
    void Finish();
    void BreakOff();

    bool m_isThere = false;
    Ref<XGameObject> m_goal;
    Callback<void()> m_arrived, m_brokenOff; // one of them is called
};

class XMainPlayerStateAutoMoveToPos : public XMainPlayerStateMoveBase {
public:
    explicit XMainPlayerStateAutoMoveToPos(XMainPlayerOperations& operations)
        : XMainPlayerStateMoveBase(EStateId::esAutoMoveToPos, operations) {}
    void Exit() override;

protected:
    bool Take(Arguments args) override;
};

class XMainPlayerStateAutoMoveToObj : public XMainPlayerStateMoveBase {
public:
    explicit XMainPlayerStateAutoMoveToObj(XMainPlayerOperations& operations)
        : XMainPlayerStateMoveBase(EStateId::esAutoMoveToObj, operations) {}

protected:
    bool Take(Arguments args) override;
};

// The place may have yet to load, and whom he looks for to appear.
class XMainPlayerStateNavigate : public XMainPlayerStateMoveBase {
public:
    explicit XMainPlayerStateNavigate(XMainPlayerOperations& operations)
        : XMainPlayerStateMoveBase(EStateId::esNavigate, operations) {}
    void Breathe(float deltaTime) override;
    bool OnEvent(int evt, Arguments args) override;
    void Exit() override;

protected:
    bool Take(Arguments args) override;

private:
    bool NavigateHere();
    bool Meet(XGameObject& object);
    bool IsExpected(const XGameObject& object) const;

    NavigateInfo m_navInfo;
    bool m_isWaiting = false; // for the place
    bool m_hasMet = false;
};

class XMainPlayerStateNavKill : public XMainPlayerStateMoveBase {
public:
    explicit XMainPlayerStateNavKill(XMainPlayerOperations& operations)
        : XMainPlayerStateMoveBase(EStateId::esNavKill, operations) {}

protected:
    bool Take(Arguments args) override;
};

// A light around him, and off he goes to the scene of his choice.
class XMainPlayerStatePreEnterScene : public OperationState {
public:
    static constexpr uint32_t TransEffect = 900015;

    explicit XMainPlayerStatePreEnterScene(XMainPlayerOperations& operations)
        : OperationState(EStateId::esPreEnterScene, operations) {}
    void Enter(Arguments args) override; // which one, and how hard

private:
    Routine Lead(int index, int hardLevel);
};

} // namespace client
