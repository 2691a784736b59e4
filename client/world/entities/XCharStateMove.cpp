#include "client/world/entities/XCharStateMove.h"

#include <cmath>

#include "client/core/ask/Ground.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Places.h"
#include "client/toolbox/Define.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XPlayer.h"
#include "protocol/Move.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

constexpr int flyingTurn = 115; // game parameter: how much faster who flies turns
constexpr float leastTurn = 0.5f;
constexpr float longestRest = 0.1f; // seconds: in a frame that hangs nobody can steer him
constexpr int lastDefaultClip = 0;  // of charges; from 1 on the server names one

template <class T>
T At(Arguments args, size_t index, T otherwise = {}) {
    return index < args.size() ? args[index].To<T>().value_or(otherwise) : otherwise;
}

Callback<void()> CallbackAt(Arguments args, size_t index) {
    return index < args.size() && args[index].Is<AnyCallback>() ? args[index].As<Callback<void()>>()
                                                                : Callback<void()>();
}

// From -180 to 180.
float ShortWay(float degrees) {
    return std::remainder(degrees, 360.0f);
}

bool IsSamePlace(const Vector3& a, const Vector3& b) {
    return a.x == b.x && a.z == b.z;
}

} // namespace

// --- In and out ---

bool XCharStateMove::CanEnter() {
    if (m_Owner.IsDead() && !m_Owner.IsDeathDisplaying)
        return false;
    if (!m_Owner.IsMainPlayer() || m_Owner.IsBeatBack || m_Owner.IsBeatFly)
        return true;
    if (m_Owner.IsSpelling())
        return m_Owner.CanMoveInSpell || m_Owner.IsRapidMoving;
    return !m_Owner.GetEntiteServerState(tagEntityState::esStateMoveForbid) &&
           !m_Owner.GetEntiteServerState(tagEntityState::esStateDizzy);
}

void XCharStateMove::Enter(Arguments args) {
    if (!args.empty() && args[0].Is<EMoveType>())
        MoveTo(args);
    else
        Jump(args);
}

// What others had not finished is finished at once, so that they stand where the server has them.
void XCharStateMove::Exit() {
    bool isUnfinished = m_bIsMoving && (!m_Owner.IsMainPlayer() || m_bIsRapidMoving);
    if (m_IsJump)
        m_Owner.PushOnTerrain();
    Forget();
    if (isUnfinished && m_moveType != EMoveType::eMoveType_Step) {
        m_Owner.SetPosition({m_Owner.MoveTgtPos.x, 0, m_Owner.MoveTgtPos.z});
        m_Owner.PushOnTerrain();
    }
}

void XCharStateMove::Forget() {
    m_bIsMoving = m_IsJump = m_IsInJump = false;
    m_onMoveDone = m_onJumpDone = nullptr;
    m_yAngleDur = 0;
    EndRapidMove();
}

void XCharStateMove::EndRapidMove() {
    m_bIsRapidMoving = false;
    m_Owner.IsRapidMoving = m_Owner.IsBeatBack = m_Owner.IsBeatFly = m_Owner.IsDeathDisplaying = false;
    if (!m_Owner.IsDead())
        m_Owner.HasFallen = false; // he gets up again
}

void XCharStateMove::OnAppear() {
    if (m_IsJump)
        Play(EAnimName::Drop);
    else if (m_bIsRapidMoving)
        Play(EAnimName::RapidMove);
    else if (m_bIsMoving)
        Play(EAnimName::Run, m_Owner.MoveAnimSpeed);
    else
        Play(EAnimName::Idle);
}

bool XCharStateMove::GoIdle() {
    Value push = m_IsIdlePush;
    return Go(EStateId::esIdle, {&push, 1});
}

bool XCharStateMove::OnEvent(int evt, Arguments args) {
    switch (static_cast<EStateEvent>(evt)) {
    case EStateEvent::evMoveTo:
    case EStateEvent::evSpecialMove:
        return MoveTo(args);
    case EStateEvent::evStopMove:
        return Stop();
    case EStateEvent::evJump:
        return Jump(args);
    case EStateEvent::evJumpOver:
        return EndJump();
    case EStateEvent::evStartFight:
        return Go(EStateId::esFight);
    case EStateEvent::evSpeed:
        return true; // Speed() minds it
    case EStateEvent::evOneAttackFinish:
        if (m_bIsMoving && !m_Owner.IsMainPlayer())
            Play(EAnimName::Run, m_Owner.MoveAnimSpeed, true);
        return m_bIsMoving || (m_Owner.IsMainPlayer() && ask::isStickPushed()) || Go(EStateId::esFight) || true;
    case EStateEvent::evHpZero:
        return Go(EStateId::esDead);
    case EStateEvent::evLevelLoaded:
        if (!m_IsInJump)
            m_Owner.PushOnTerrain();
        else if (m_IsJump && std::exchange(m_IsWaitJump, false))
            StartJump();
        return true;
    case EStateEvent::evAttack:
        return !m_bIsRapidMoving && Go(EStateId::esFight, args);
    default:
        return false;
    }
}

// --- Ways ---

bool XCharStateMove::MoveTo(Arguments args) {
    auto kind = At<EMoveType>(args, 0);
    bool isKnock = kind == EMoveType::eMoveType_BeatBack || kind == EMoveType::eMoveType_BeatFly;
    if (m_bIsRapidMoving && !isKnock) {
        if (kind != EMoveType::eMoveType_Step)
            return false;
        EndRapidMove();
        if (m_Owner.IsDead()) {
            m_Owner.Die();
            return false;
        }
    }
    m_IsIdlePush = m_bIsMoving = m_bIsRapidMoving = false;
    m_onMoveDone = nullptr;
    m_moveType = kind;
    m_ownerSpeed = m_Owner.Speed();
    switch (kind) {
    case EMoveType::eMoveType_Segment: {
        auto target = At<Vector3>(args, 1);
        bool staysThere = IsSamePlace(target, m_Owner.Position());
        float heading =
            staysThere ? m_Owner.Direction().y + LeftToTurn() : XUtil::GetRotation(m_Owner.Position(), target);
        WalkTo(target, At<float>(args, 2), heading, CallbackAt(args, 3));
        break;
    }
    case EMoveType::eMoveType_Slide: {
        auto target = At<Vector3>(args, 1);
        auto heading = At<float>(args, 2);
        // Only the part of his speed that goes there brings him on.
        float aside = ShortWay(XUtil::GetRotation(m_Owner.Position(), target) - heading);
        WalkTo(target, At<float>(args, 3) * std::cos(glm::radians(aside)), heading, CallbackAt(args, 4));
        break;
    }
    case EMoveType::eMoveType_Step:
        WalkTo(m_Owner.Position(), At<float>(args, 1), At<float>(args, 2), {});
        break;
    case EMoveType::eMoveType_RapidMove: {
        int clip = At<int>(args, 3);
        ChargeTo(At<float>(args, 1), At<float>(args, 2),
                 clip > lastDefaultClip ? static_cast<EAnimName>(clip) : EAnimName::Idle);
        break;
    }
    case EMoveType::eMoveType_BeatBack:
    case EMoveType::eMoveType_BeatFly:
        Knock(At<float>(args, 1), At<float>(args, 2), kind == EMoveType::eMoveType_BeatFly);
        break;
    case EMoveType::eMoveType_Stand:
        break;
    }
    if (m_bIsMoving && !m_bIsRapidMoving && !m_Owner.IsSpelling())
        PlayWalk();
    return true;
}

void XCharStateMove::WalkTo(const Vector3& target, float speed, float heading, OnMoveDone done) {
    m_Owner.MoveTgtPos = target;
    m_Speed = speed;
    m_onMoveDone = std::move(done);
    m_bIsMoving = true;
    TurnTo(heading);
}

void XCharStateMove::PlayWalk() {
    m_moveAnim = m_Owner.m_isFlyingState ? EAnimName::WingRun : EAnimName::Run;
    if (auto* player = dynamic_cast<XPlayer*>(&m_Owner); player && player->m_isFlyingState)
        player->EnterRace(true); // what he took in his hands since is hidden, too
    Play(m_moveAnim, m_Owner.MoveAnimSpeed);
}

void XCharStateMove::ChargeTo(float x, float z, EAnimName clip) {
    if (clip == EAnimName::Idle) {
        Play(EAnimName::RapidMoveStart);
        Play(EAnimName::RapidMove);
    } else {
        Play(clip);
    }
    m_moveAnim = clip;
    m_Owner.MoveTgtPos = {x, ask::exactHeight(x, z), z};
    m_Speed = rapidSpeed;
    m_yAngleDur = 0;
    m_bIsMoving = m_bIsRapidMoving = true;
}

// He flies backwards, with his eyes on whoever struck him.
void XCharStateMove::Knock(float x, float z, bool up) {
    Vector3 target{x, ask::exactHeight(x, z), z};
    if (!up)
        Play(EAnimName::Hit);
    if (up || !m_Owner.IsActor()) {
        Play(EAnimName::Death);
        m_Owner.HasFallen = true;
    }
    if (!IsSamePlace(target, m_Owner.Position()))
        m_Owner.SetDir(XUtil::GetRotation(target, m_Owner.Position()));
    m_yAngleDur = 0;
    m_Owner.MoveTgtPos = target;
    m_Speed = up ? MonssterMove : rapidSpeed;
    m_Owner.IsBeatBack = !up;
    m_Owner.IsBeatFly = up;
    m_bIsMoving = m_bIsRapidMoving = true;
}

bool XCharStateMove::Stop() {
    if (m_bIsRapidMoving)
        return false;
    m_bIsMoving = false;
    m_onMoveDone = nullptr;
    return m_IsInJump || m_Owner.IsSpelling() || m_Owner.m_isFlyingState || GoIdle();
}

// A change of his own speed on the way counts, too; 0 only halts him.
float XCharStateMove::Speed() const {
    if (m_bIsRapidMoving)
        return m_Speed;
    if (m_ownerSpeed <= 0) // he was halted when he was sent
        return m_Speed != 0 ? m_Speed : m_Owner.Speed();
    return m_Speed * m_Owner.Speed() / m_ownerSpeed;
}

// --- Turning ---

void XCharStateMove::TurnTo(float heading) {
    m_turnedTo = m_Owner.Direction().y;
    m_yAngleDur = ShortWay(heading - m_turnedTo);
}

// Somebody else may have turned him since, which ends it.
float XCharStateMove::LeftToTurn() {
    if (m_Owner.Direction().y != m_turnedTo)
        m_yAngleDur = 0;
    return m_yAngleDur;
}

void XCharStateMove::Turn(float deltaTime) {
    if (LeftToTurn() == 0)
        return;
    float rate = ROTATE_SPEED_PER_SECOND;
    const XCfgGameParam* flying = m_Owner.m_isFlyingState ? XCfgGameParamMgr::SP().GetConfig(flyingTurn) : nullptr;
    if (flying)
        rate *= flying->Value();
    float step = std::clamp(m_yAngleDur, -rate * deltaTime, rate * deltaTime);
    m_yAngleDur -= step;
    m_Owner.SetDir(m_Owner.Direction().y + step);
    m_turnedTo = m_Owner.Direction().y;
}

void XCharStateMove::rotateTo(Arguments args) {
    auto point = At<Vector3>(args, 0);
    if (m_bIsRapidMoving || IsSamePlace(point, m_Owner.Position()))
        return;
    float heading = XUtil::GetRotation(m_Owner.Position(), point);
    if (std::abs(ShortWay(heading - m_Owner.Direction().y)) < leastTurn)
        return;
    m_Owner.SetDir(heading);
    if (m_Owner.IsMainPlayer())
        MoveFunction::TurnAround(heading);
}

// --- Every frame ---

void XCharStateMove::Breathe(float deltaTime) {
    if (!m_IsJump && !m_bIsMoving)
        return;
    Vector3 place = m_Owner.Position();
    bool hasArrived = false, hasLanded = false;
    float rest = 0; // of the frame, which belongs to his next way
    if (m_bIsMoving && m_moveType != EMoveType::eMoveType_Step) {
        Vector3 way = m_Owner.MoveTgtPos - place;
        way.y = 0;
        float length = glm::length(way), step = Speed() * deltaTime;
        hasArrived = length == 0 || step >= length;
        place += hasArrived ? way : way * (std::max(step, 0.0f) / length);
        if (hasArrived && length > 0) // one without length could come again for ever
            rest = std::min(deltaTime * (1 - length / step), longestRest);
    }
    deltaTime -= rest;
    Turn(deltaTime);
    float ground = ask::exactHeight(place.x, place.z);
    if (m_IsJump) {
        m_JumpTime += deltaTime;
        if (!m_IsWaitJump) {
            m_IsDrop = m_IsDrop || JUMP_INITIAL_VELOCITY + m_JumpTime * Define::GRAVITATIONAL_ACCELERATION <= 0;
            hasLanded = ArcHeight() <= ground;
        }
    }
    place.y = (m_IsJump && !m_IsWaitJump && !hasLanded ? ArcHeight() : ground) + STAND_HEIGHT_ON_TERRAIN;
    m_Owner.SetPosition(place);

    if (hasArrived)
        Arrive();
    if (hasLanded && m_IsJump) {
        m_IsJump = false;
        Land();
        std::exchange(m_onJumpDone, nullptr)();
    }
    if (!m_bIsMoving && !m_IsJump && !m_Owner.IsDead() && !m_Owner.IsSpelling() && Machine->CurrentState().ID == ID)
        GoIdle();
    if (rest > 0)
        Breathe(rest);
}

void XCharStateMove::Arrive() {
    m_bIsMoving = false;
    m_Owner.SetDir(m_Owner.Direction().y + LeftToTurn()); // the way was shorter than the turn
    m_yAngleDur = 0;
    if (m_bIsRapidMoving) {
        bool isCharge = m_moveType == EMoveType::eMoveType_RapidMove;
        if (isCharge && m_moveAnim == EAnimName::Idle)
            Play(EAnimName::RapidMoveEnd);
        m_moveAnim = EAnimName::Run;
        EndRapidMove();
        if (m_Owner.IsDead())
            m_Owner.Die();
    }
    std::exchange(m_onMoveDone, nullptr)();
}

// --- Jumps ---

bool XCharStateMove::Jump(Arguments args) {
    if (m_IsInJump)
        return false;
    m_JumpX = At<float>(args, 0);
    m_JumpZ = At<float>(args, 1);
    m_JumpTime = At<float>(args, 2);
    m_onJumpDone = CallbackAt(args, 3);
    m_IsInJump = m_IsJump = true;
    m_IsWaitJump = ask::isLoadingScene();
    if (!m_IsWaitJump)
        StartJump();
    return true;
}

float XCharStateMove::ArcHeight() const {
    return m_JumpHeight + JUMP_INITIAL_VELOCITY * m_JumpTime +
           Define::GRAVITATIONAL_ACCELERATION / 2 * m_JumpTime * m_JumpTime;
}

// Of one that is under way already, only what is left is shown. One that is over lands at once.
void XCharStateMove::StartJump() {
    m_IsIdlePush = false;
    m_JumpHeight = ask::exactHeight(m_JumpX, m_JumpZ);
    Vector3 place = m_Owner.Position();
    m_IsDrop = m_JumpTime > 0 && JUMP_INITIAL_VELOCITY + m_JumpTime * Define::GRAVITATIONAL_ACCELERATION <= 0;
    if (m_JumpTime <= 0) {
        Play(EAnimName::Jump);
        Play(EAnimName::Drop, 1, true);
    } else if (ArcHeight() > ask::exactHeight(place.x, place.z)) {
        m_Owner.SetPosition({place.x, ArcHeight(), place.z});
        Play(EAnimName::Drop);
    }
}

void XCharStateMove::Land() {
    if (m_bIsMoving) {
        if (m_IsDrop)
            Play(EAnimName::DropRun);
        Play(EAnimName::Run, m_Owner.MoveAnimSpeed, m_IsDrop);
    } else {
        if (m_IsDrop)
            Play(EAnimName::DropStand);
        Play(EAnimName::Idle, 1, m_IsDrop);
        m_IsIdlePush = true;
    }
}

bool XCharStateMove::EndJump() {
    m_IsInJump = false;
    if (m_IsJump && !m_IsWaitJump) {
        m_IsJump = false;
        m_Owner.PushOnTerrain();
    }
    return !m_bIsMoving && GoIdle();
}

} // namespace client
