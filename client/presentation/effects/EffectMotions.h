// The ways in which effects move by themselves: a flight on an arc, one that follows its target, a glide to the main
// player, a jump. X3dEffect puts them on its object, sets their fields and starts them; a motion that is over ends the
// effect, and rests until it is started anew.
#pragma once

#include <optional>

#include "client/presentation/assets/EffectHandle.h"

namespace client {

class EffectMotion : public Component {
    DESCRIBED(EffectMotion, Component)

public:
    Ref<EffectHandle> effectCtrl;

    // Begins with the fields as they are set now.
    void Startup();
    void Rest() { m_isMoving = false; }
    void OnFrame() override;

protected:
    virtual void Begin() = 0;
    virtual void Step(float delta) = 0;
    // Ends the effect, or the object itself when it belongs to none.
    void End();
    float Age() const;

private:
    double m_startTime = 0;
    bool m_isMoving = false;
};

// From one point to another, on an arc whose height is a share of the way.
class MotionEffectFlying final : public EffectMotion {
    DESCRIBED(MotionEffectFlying, EffectMotion)

public:
    static constexpr float EffectLiveTime = 3;

    Vector3 FromPos{0};
    Vector3 ToPos{0};
    float Speed = 30; // grows in every frame
    float HWRate = 0;
    float m_delayTime = 0; // how long it stays at the end

protected:
    void Begin() override;
    void Step(float delta) override;

private:
    Vector3 PositionAt(float age) const;

    Vector3 m_RelaCoor{0, 1, 0}; // the way that it flies
    float m_fDistance = 0;
    bool m_hasMoved = false;
    bool m_isEffectEnd = false;
    float m_curTime = 0; // that it has stayed there
};

// After a target that may move, as fast as ever.
class MotionEffectFlyingFollow final : public EffectMotion {
    DESCRIBED(MotionEffectFlyingFollow, EffectMotion)

public:
    Ref<SceneObject> TgtTrans;
    float Speed = 30;

protected:
    void Begin() override;
    void Step(float delta) override;

private:
    bool HasTarget() const;

    Vector3 m_tgtPos{0}; // where it was seen last
};

// Rises, then glides over the ground to where the main player stood when it began.
class FollowEffect final : public EffectMotion {
    DESCRIBED(FollowEffect, EffectMotion)

public:
    static constexpr float EffectLiveTime = 10;
    static constexpr float EffectAcceleration = 10;
    static constexpr float EffectGravity = 9.8f;
    static constexpr float EffectUpForce = 6.5f;

protected:
    void Begin() override;
    void Step(float delta) override;

private:
    void Glide(float delta);

    std::optional<Vector3> TargetPos;
    float UpForce = 0; // how fast it still rises
    float m_fSpeed = 0;
};

// Jumps to a point, as things do that fall out of a monster, and lands on the ground there.
class ParabolaEffect final : public EffectMotion {
    DESCRIBED(ParabolaEffect, EffectMotion)

public:
    static constexpr float MaxJumpTime = 4;
    static constexpr float JUMP_INITIAL_VELOCITY = 6.8f;

    Vector3 ToPos{0};
    uint64_t ItemHandle = 0;
    CallbackList<void(uint64_t handle)> DisappearEvent; // told once, at the end

protected:
    void Begin() override;
    void Step(float delta) override;

private:
    Vector3 m_v3SourcePos{0};
    float m_landingHeight = 0;
    float JumpTotalTime = 0;
    float MoveTime = 0;
};

} // namespace client
