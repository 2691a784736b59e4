/*
 * Moves effects frame by frame, each kind of motion with its own Begin and Step on a common base.
 * Startup notes the time and lets Begin work out its values from the fields, so these have to be
 * set before it. OnFrame then calls Step until the motion calls End, which stops it and ends the
 * effect or destroys the object. Begin also resets what an earlier run has left, as a motion can
 * be started again.
 */
#include "client/presentation/effects/EffectMotions.h"

#include "client/core/ask/Ground.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/pools/PoolManager.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/Define.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr float arrivalRange = 0.1f;

Vector3 Flat(const Vector3& way) {
    return {way.x, 0, way.z};
}

} // namespace

void EffectMotion::Startup() {
    m_startTime = Frame::Time();
    m_isMoving = true;
    Begin();
}

void EffectMotion::OnFrame() {
    if (m_isMoving)
        Step(static_cast<float>(Frame::Delta()));
}

void EffectMotion::End() {
    Rest();
    // The handle is let go before it is told. A motion that is started again needs effectCtrl set
    // anew, or its end destroys the object.
    if (Ref<EffectHandle> effect = std::exchange(effectCtrl, nullptr))
        effect->OnEffectDestroy();
    else
        Owner().Destroy();
}

float EffectMotion::Age() const {
    return static_cast<float>(Frame::Time() - m_startTime);
}

// --- On an arc ---

void MotionEffectFlying::Begin() {
    m_RelaCoor = Normalized(ToPos - FromPos);
    m_fDistance = glm::distance(FromPos, ToPos);
    m_hasMoved = m_isEffectEnd = false;
    m_curTime = 0;
    Owner().SetPosition(PositionAt(0));
}

Vector3 MotionEffectFlying::PositionAt(float age) const {
    float way = age * Speed;
    // The flight starts one unit ahead of FromPos.
    Vector3 position = FromPos + m_RelaCoor + m_RelaCoor * way;
    if (m_fDistance >= 0.01f) {
        // A parabola that is highest halfway, at HWRate times the distance: for distance 20 and
        // rate 0.5, way 10 gives 4 * 0.5 * (10 - 5) = 10. At the far end it comes to 0, and the
        // next line keeps at least 0.1.
        float lift = 4 * HWRate * (way - way * way / m_fDistance);
        position.y += std::max(lift, 0.1f);
    }
    return position;
}

void MotionEffectFlying::Step(float delta) {
    float age = Age();
    // This limit counts the stay at the end too, so a long m_delayTime is cut short.
    if (age > EffectLiveTime)
        return End();
    Speed += 0.2f;
    // The flight is over when its age exceeds the time for the distance: 20 units at speed 40 take
    // 0.5 seconds. m_hasMoved grants at least one step before that.
    if (m_hasMoved && age > m_fDistance / Speed)
        m_isEffectEnd = true;
    if (m_isEffectEnd) {
        // Even with a delay of 0 it stays for one frame, as the time is added only after this
        // test.
        if (m_curTime > m_delayTime)
            return End();
        m_curTime += delta;
        return;
    }
    Vector3 next = PositionAt(age);
    bool isNowhere = next == Vector3(0); // nobody has told where to fly
    if (isNowhere || glm::distance(Owner().Position(), ToPos) < arrivalRange)
        return End();
    // Turned before it is moved, while the next point still lies ahead.
    Owner().LookAt(next);
    Owner().SetPosition(next);
    m_hasMoved = true;
}

// --- After a target ---

// The points of a model that went back to its pool may soon be somebody else's.
bool MotionEffectFlyingFollow::HasTarget() const {
    return TgtTrans && TgtTrans->IsInScene() && !TgtTrans->IsBelow(PoolManager::SP().ParkingObject());
}

void MotionEffectFlyingFollow::Begin() {
    // Without a target its own position stands in, so the first Step goes nowhere and ends it.
    m_tgtPos = HasTarget() ? TgtTrans->Position() : Owner().Position();
}

void MotionEffectFlyingFollow::Step(float delta) {
    bool hasTarget = HasTarget();
    if (hasTarget)
        m_tgtPos = TgtTrans->Position();
    Vector3 way = m_tgtPos - Owner().Position();
    // Never beyond the target: speed 30 over 0.02 seconds allows 0.6, but with 0.4 left the step
    // is 0.4.
    float step = std::min(Speed * delta, glm::length(way));
    Owner().LookAt(m_tgtPos);
    Owner().SetPosition(Owner().Position() + Normalized(way) * step);
    // When the target is lost, it takes one last step towards where that was seen and ends there.
    if (!hasTarget || glm::distance(Owner().Position(), m_tgtPos) < 0.25f)
        End();
}

// --- To the main player ---

void FollowEffect::Begin() {
    TargetPos.reset();
    UpForce = EffectUpForce;
    m_fSpeed = 8;
}

void FollowEffect::Step(float delta) {
    if (Age() > EffectLiveTime)
        return End();
    // Asked in each step until there is a player; after that the point stays, even if the player
    // walks on.
    if (!TargetPos) {
        if (std::optional<ask::MainPlayer> player = ask::mainPlayer())
            TargetPos = player->position;
    }
    // The rise lasts about 6.5 / 9.8 = 0.66 seconds. If no player is known by then, the effect
    // hangs there until its lifetime is over.
    if (UpForce > 0) {
        Owner().SetPosition(Owner().Position() + Vector3(0, UpForce * delta, 0));
        UpForce -= EffectGravity * delta;
    } else if (TargetPos) {
        Glide(delta);
    }
}

void FollowEffect::Glide(float delta) {
    constexpr float heightAboveGround = 1.2f;
    Vector3 position = Owner().Position();
    Vector3 way = Flat(*TargetPos - position);
    float step = m_fSpeed * delta;
    m_fSpeed += EffectAcceleration * delta;
    // Measured over the ground only, and with the coming step added, so that it cannot shoot past
    // the point.
    if (glm::length(way) < step + arrivalRange)
        return End();
    position += Normalized(way) * step;
    position.y = ask::terrainHeight(position.x, position.z) + heightAboveGround;
    Owner().SetPosition(position);
}

// --- With a jump ---

void ParabolaEffect::Begin() {
    m_v3SourcePos = Owner().Position();
    m_landingHeight = ask::terrainHeight(ToPos.x, ToPos.z);
    float rise = m_landingHeight - ask::terrainHeight(m_v3SourcePos.x, m_v3SourcePos.z);
    float square = JUMP_INITIAL_VELOCITY * JUMP_INITIAL_VELOCITY - 2 * Define::GRAVITATIONAL_ACCELERATION * rise;
    float time = (std::sqrt(std::max(0.0f, square)) + JUMP_INITIAL_VELOCITY) / -Define::GRAVITATIONAL_ACCELERATION;
    // The time may be capped freely, because Step fits the upward speed to whatever time results.
    JumpTotalTime = std::min(time, MaxJumpTime);
    MoveTime = 0;
}

void ParabolaEffect::Step(float delta) {
    constexpr float halfGravity = Define::GRAVITATIONAL_ACCELERATION / 2;
    // As fast upwards as it takes to be on the ground when the time is up.
    float upwards = (m_landingHeight - m_v3SourcePos.y) / JumpTotalTime - halfGravity * JumpTotalTime;
    Vector3 position = m_v3SourcePos + Flat(ToPos - m_v3SourcePos) * (MoveTime / JumpTotalTime);
    // At the full time both gravity terms cancel out. From height 2 to 5 in 1 second, upwards is 3
    // - halfGravity, and the sum is 2 + 3 = 5.
    position.y = m_v3SourcePos.y + upwards * MoveTime + halfGravity * MoveTime * MoveTime;
    Owner().SetPosition(position);
    MoveTime += delta;
    if (MoveTime <= JumpTotalTime)
        return;
    // Listeners are told before End, which may destroy the object. The list is already empty while
    // they run, so another start needs them added again.
    std::exchange(DisappearEvent, {})(ItemHandle);
    End();
}

DESCRIBE(EffectMotion) {}
DESCRIBE(MotionEffectFlying) {}
DESCRIBE(MotionEffectFlyingFollow) {}
DESCRIBE(FollowEffect) {}
DESCRIBE(ParabolaEffect) {}

} // namespace client
