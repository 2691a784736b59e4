// What a character does: it stands, fights, sits, lies dead or moves. Requests reach the current state as events, and
// it alone decides what becomes of them (XCharacter.h has a function for each). Moving is in XCharStateMove.h.
#pragma once

#include "client/core/XStateMachince.h"
#include "client/presentation/assets/XAnimationManager.h"
#include "client/presentation/effects/X3dEffect.h"

namespace client {

class XCharacter;

enum class EStateId {
    esIdle = 0,
    esFight = 1,
    esDead = 2,
    esSit = 3,
    esMove = 4,
    // Of the main player's other machine: what he is trying to do.
    esMainPlayerNone = 6,
    esAutoMoveToPos = 7,
    esAutoMoveToObj = 8,
    esKeyMove = 9,
    esNavigate = 10,
    esNavKill = 11,
    esMainSit = 12,
    esPreEnterScene = 13
};

enum class EStateEvent {
    evMoveTo = 0, // what XCharStateMove takes
    evStopMove = 1,
    evJump = 2, // x, z, seconds since it began, callback
    evJumpOver = 3,
    evSit = 4,
    evCancelSit = 5,
    evStartFight = 6,
    evQuitFight = 7,
    evSpecialMove = 8, // the same as evMoveTo, for charges and knocks
    evSpeed = 10,      // new, old
    evStartProduct = 11,
    evQuitProduct = 12,
    evStartDig = 13,
    evQuitDig = 14,
    evOneAttackFinish = 15, // a cast is over
    evHpZero = 16,
    evHpAboveZero = 17,
    evStopAutoMove = 18,
    evAutoMoveToPos = 19, // a point, and perhaps what to do there
    evAutoMoveToObj = 20, // an entity
    evKeyMoveDir = 21,    // across and up the screen
    evNavigateTo = 22,
    evNavigateKill = 23,
    evForceSetPosition = 25,
    evObjectAppear = 26,   // its kind, the entity
    evBeginLoadLevel = 27, // scene, its type
    evLevelLoaded = 28,
    evRotateTo = 29, // a point
    evAttack = 30,
    evHPLost = 32
};

class XCharStateBase : public XState<XCharacter> {
public:
    XCharStateBase(EStateId id, XCharacter& owner) : XState(static_cast<int>(id), owner) {}
    // Shows it again, on a body that may be new.
    virtual void OnAppear() = 0;

protected:
    bool Go(EStateId state, Arguments args = {}) { return Machine->TranslateToState(static_cast<int>(state), args); }
    void Play(EAnimName clip, float speed = 1, bool push = false);
};

class XCharStateIdle : public XCharStateBase {
public:
    explicit XCharStateIdle(XCharacter& owner) : XCharStateBase(EStateId::esIdle, owner) {}
    bool CanEnter() override;
    void Enter(Arguments args) override; // true: behind the clip that plays
    bool OnEvent(int evt, Arguments args) override;
    void Exit() override;
    void OnAppear() override { Play(m_curAnim); }

private:
    void Pose(EAnimName clip);

    EAnimName m_curAnim = EAnimName::Idle; // or that of gathering
    bool m_bIsInProduct = false;
};

class XCharStateFight : public XCharStateBase {
public:
    explicit XCharStateFight(XCharacter& owner) : XCharStateBase(EStateId::esFight, owner) {}
    bool CanEnter() override;
    void Enter(Arguments args) override; // false: a cast shows a clip of its own
    bool OnEvent(int evt, Arguments args) override;
    void OnAppear() override { Play(EAnimName::Fight, 1, true); }

private:
    bool EndCast();
};

class XCharStateDead : public XCharStateBase {
public:
    explicit XCharStateDead(XCharacter& owner) : XCharStateBase(EStateId::esDead, owner) {}
    void Enter(Arguments args) override;
    bool OnEvent(int evt, Arguments args) override;
    void OnAppear() override { Play(EAnimName::Death); }
};

class XCharStateSit : public XCharStateBase {
public:
    explicit XCharStateSit(XCharacter& owner) : XCharStateBase(EStateId::esSit, owner) {}
    ~XCharStateSit() override { EndEffects(); }
    bool CanEnter() override;
    void Enter(Arguments args) override;
    bool OnEvent(int evt, Arguments args) override;
    void Exit() override;
    void OnAppear() override { Play(EAnimName::Sit); }

private:
    void EndEffects();

    std::array<Ref<X3dEffect>, 2> m_effects;
};

} // namespace client
