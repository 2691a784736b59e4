/*
 * Decides for each state what an event does to the character: change the state, play a clip, or be
 * refused with false. Go asks the machine for another state, and CanEnter turns the dead away from
 * standing, fighting and sitting. Those three lead to death on evHpZero, which is left again on
 * evHpAboveZero. Enter and Exit look after the clips, effects and flags of a state. HasFallen
 * lives in the character, because it links dying with standing up again.
 */
#include "client/world/entities/CharacterStates.h"

#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XCharacter.h"

namespace client {

namespace {

constexpr uint32_t reviveEffect = 22516;
struct SittingEffect {
    uint32_t id;
    ESkeleton point;
};
// XCharStateSit::Enter walks m_effects and takes the entry with the same index here, so both need
// the same length.
constexpr SittingEffect sittingEffects[] = {{900420, ESkeleton::eMainObject}, {900061, ESkeleton::eCapsuleTop}};

X3dEffect* Attach(XCharacter& owner, uint32_t id, ESkeleton point) {
    constexpr int waiting = 10;
    // Without a body there is nothing to attach to, so no effect is made and callers get null.
    if (!owner.Avatar())
        return nullptr;
    auto* effect = new X3dEffect(id, true, waiting);
    owner.AttachEffect(point, effect);
    return effect;
}

} // namespace

void XCharStateBase::Play(EAnimName clip, float speed, bool push) {
    m_Owner.TriggerAnimation(clip, speed, push);
}

// --- Idle ---

bool XCharStateIdle::CanEnter() {
    return !m_Owner.IsDead();
}

void XCharStateIdle::Enter(Arguments args) {
    // Lets the next death show its clip again.
    m_Owner.HasFallen = false;
    if (!m_Owner.m_isFlyingState)
        Play(EAnimName::Idle, 1, !args.empty() && args[0].To<bool>().value_or(false));
}

void XCharStateIdle::Exit() {
    // Otherwise the next stay would begin with the old pose in OnAppear, and evStartProduct would
    // be refused.
    m_bIsInProduct = false;
    m_curAnim = EAnimName::Idle;
}

void XCharStateIdle::Pose(EAnimName clip) {
    m_curAnim = clip;
    Play(clip);
}

bool XCharStateIdle::OnEvent(int evt, Arguments args) {
    auto clip = [&] { return args.empty() ? EAnimName::Idle : args[0].To<EAnimName>().value_or(EAnimName::Idle); };
    switch (static_cast<EStateEvent>(evt)) {
    case EStateEvent::evMoveTo:
    case EStateEvent::evJump:
    case EStateEvent::evSpecialMove:
        return Go(EStateId::esMove, args);
    case EStateEvent::evSit:
        return Go(EStateId::esSit);
    case EStateEvent::evStartFight:
        return Go(EStateId::esFight);
    case EStateEvent::evAttack:
        return Go(EStateId::esFight, args);
    case EStateEvent::evHpZero:
        return Go(EStateId::esDead);
    case EStateEvent::evStartProduct:
        // A second start is refused, so the clip doesn't begin again and automatic combat isn't
        // told twice.
        if (std::exchange(m_bIsInProduct, true))
            return false;
        Pose(clip());
        if (m_Owner.IsMainPlayer())
            ask::noteAutoMove(false);
        return true;
    case EStateEvent::evQuitProduct:
        if (!std::exchange(m_bIsInProduct, false))
            return false;
        Pose(EAnimName::Idle);
        return true;
    case EStateEvent::evStartDig:
    case EStateEvent::evQuitDig: {
        // Digging begins and ends in one place: the start takes the clip of the event and tells
        // automatic combat that he is busy, the end goes back to Idle and tells it that he is
        // done.
        bool starts = evt == static_cast<int>(EStateEvent::evStartDig);
        Pose(starts ? clip() : EAnimName::Idle);
        if (m_Owner.IsMainPlayer())
            ask::noteAutoMove(!starts);
        return true;
    }
    case EStateEvent::evLevelLoaded:
        m_Owner.PushOnTerrain();
        return true;
    case EStateEvent::evRotateTo:
        Machine->RotateTo(static_cast<int>(EStateId::esMove), args);
        return true;
    case EStateEvent::evHPLost:
        Play(EAnimName::Hit);
        // Queued behind the flinch; without the push it would replace it at once.
        Play(EAnimName::Idle, 1, true);
        return true;
    default:
        return false;
    }
}

// --- Fight ---

bool XCharStateFight::CanEnter() {
    return !m_Owner.IsDead();
}

void XCharStateFight::Enter(Arguments args) {
    // No argument counts as true, so evStartFight shows the fighting clip, while evAttack can pass
    // false to leave the clip to the cast.
    if (args.empty() || args[0].To<bool>().value_or(true))
        Play(EAnimName::Fight);
}

// Players keep their fists up, unless they look like somebody else; all others stand still again.
bool XCharStateFight::EndCast() {
    // With the stick pushed no clip is queued, and he stays in this state.
    if (m_Owner.IsMainPlayer() && ask::isStickPushed())
        return true;
    if (m_Owner.IsPlayed() && !m_Owner.IsTransformed()) {
        Play(EAnimName::Fight, 1, true);
        const IBody* body = m_Owner.Avatar();
        // The mount plays clips of its own, so it has to be sent back to Idle separately.
        if (X3dModel* mount = body ? body->MountModel() : nullptr)
            mount->PlayAnimation(EAnimName::Idle, 1, true);
        return true;
    }
    Play(EAnimName::Idle, 1, true);
    return Go(EStateId::esIdle);
}

bool XCharStateFight::OnEvent(int evt, Arguments args) {
    switch (static_cast<EStateEvent>(evt)) {
    case EStateEvent::evMoveTo:
    case EStateEvent::evSpecialMove:
        return Go(EStateId::esMove, args);
    case EStateEvent::evQuitFight:
        return Go(EStateId::esIdle);
    case EStateEvent::evHpZero:
        return Go(EStateId::esDead);
    case EStateEvent::evRotateTo:
        Machine->RotateTo(static_cast<int>(EStateId::esMove), args);
        return true;
    // Taken without a clip, unlike in XCharStateIdle, so that a hit doesn't break off the clip of
    // a cast.
    case EStateEvent::evHPLost:
        return true;
    case EStateEvent::evOneAttackFinish:
        return EndCast();
    default:
        return false;
    }
}

// --- Dead ---

void XCharStateDead::Enter(Arguments) {
    // Whoever has fallen already doesn't fall a second time; XCharStateIdle::Enter clears the
    // flag.
    if (!std::exchange(m_Owner.HasFallen, true))
        Play(EAnimName::Death);
    m_Owner.IsBeatFly = m_Owner.IsBeatBack = m_Owner.IsDeathDisplaying = false;
    m_Owner.OnDeadEvent();
}

// Nobody revives who only makes room for the next character.
bool XCharStateDead::OnEvent(int evt, Arguments) {
    // XCharStateIdle::CanEnter refuses whoever still counts as dead, so he must be alive again
    // before this event is sent. Otherwise he stays here, without the effect and without
    // Main_Revive.
    if (evt != static_cast<int>(EStateEvent::evHpAboveZero) || !Go(EStateId::esIdle))
        return false;
    Attach(m_Owner, reviveEffect, ESkeleton::eMainObject);
    m_Owner.OnRebornEvent();
    if (m_Owner.IsMainPlayer())
        SendEvent(EEvent::Main_Revive);
    return true;
}

// --- Sit ---

bool XCharStateSit::CanEnter() {
    return !m_Owner.IsDead();
}

void XCharStateSit::Enter(Arguments) {
    Play(EAnimName::Sit);
    for (size_t i = 0; i < m_effects.size(); ++i)
        m_effects[i] = Attach(m_Owner, sittingEffects[i].id, sittingEffects[i].point);
    m_Owner.OnEnterSit();
}

// Called by Exit and again by the destructor, which covers a character that is removed while
// sitting. The references are emptied, so a second call finds nothing to end.
void XCharStateSit::EndEffects() {
    for (Ref<X3dEffect>& effect : m_effects) {
        if (effect)
            effect->OnEffectDestroy();
        effect = nullptr;
    }
}

void XCharStateSit::Exit() {
    EndEffects();
    m_Owner.OnExitSit();
}

// Attacks and hits are refused here; evCancelSit has to come before a fight can start.
bool XCharStateSit::OnEvent(int evt, Arguments args) {
    switch (static_cast<EStateEvent>(evt)) {
    case EStateEvent::evMoveTo:
    case EStateEvent::evJump:
        return Go(EStateId::esMove, args);
    case EStateEvent::evCancelSit:
        return Go(EStateId::esIdle);
    case EStateEvent::evHpZero:
        return Go(EStateId::esDead);
    case EStateEvent::evLevelLoaded:
        m_Owner.PushOnTerrain();
        return true;
    default:
        return false;
    }
}

} // namespace client
