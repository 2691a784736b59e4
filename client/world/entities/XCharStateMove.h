// All ways of a character from one place to another: walks, slides, charges, knocks and jumps. He turns on his way,
// stays on the ground, and stands still when nothing is left to do.
#pragma once

#include "client/world/entities/CharacterStates.h"

namespace client {

// What comes with evMoveTo and evSpecialMove: first the kind, then …
enum class EMoveType {
    eMoveType_Stand = 0,
    eMoveType_Segment = 1,   // where to, speed, callback
    eMoveType_Slide = 2,     // where to, heading, speed, callback: he looks elsewhere than he goes
    eMoveType_Step = 3,      // speed, heading: he walks on the spot
    eMoveType_RapidMove = 4, // x, z, clip
    eMoveType_BeatBack = 5,  // x, z
    eMoveType_BeatFly = 6    // x, z
};

class XCharStateMove : public XCharStateBase {
public:
    // Called once, and not at all when something else comes between.
    using OnMoveDone = Callback<void()>;
    using OnJumpDone = Callback<void()>;

    static constexpr float STAND_HEIGHT_ON_TERRAIN = 0.03f;
    static constexpr float JUMP_INITIAL_VELOCITY = 4.8f;
    static constexpr float ROTATE_SPEED_PER_SECOND = 2048; // degrees
    static constexpr float rapidSpeed = 25;                // of charges and knocks
    static inline float MonssterMove = 10;                 // of who is knocked up

    explicit XCharStateMove(XCharacter& owner) : XCharStateBase(EStateId::esMove, owner) {}
    bool CanEnter() override;
    void Enter(Arguments args) override;
    void Breathe(float deltaTime) override;
    bool OnEvent(int evt, Arguments args) override;
    void Exit() override;
    void OnAppear() override;
    // At once, without moving.
    void rotateTo(Arguments args) override;

    // Nothing of his way counts any more.
    void Forget();

private:
    bool MoveTo(Arguments args);
    void WalkTo(const Vector3& target, float speed, float heading, OnMoveDone done);
    void ChargeTo(float x, float z, EAnimName clip);
    void Knock(float x, float z, bool up);
    void Arrive();
    bool Stop();
    void EndRapidMove();
    bool Jump(Arguments args);
    void StartJump();
    bool EndJump();
    float ArcHeight() const;
    void TurnTo(float heading);
    float LeftToTurn();
    void Turn(float deltaTime);
    void Land();
    void PlayWalk();
    float Speed() const;
    bool GoIdle();

    bool m_bIsMoving = false;
    EMoveType m_moveType = EMoveType::eMoveType_Stand;
    float m_Speed = 0;      // as asked for
    float m_ownerSpeed = 0; // his own then: a change of his counts on the way, too
    OnMoveDone m_onMoveDone;
    float m_yAngleDur = 0; // degrees that are left to turn
    float m_turnedTo = 0;  // the heading that the turn has reached
    bool m_bIsRapidMoving = false;
    EAnimName m_moveAnim = EAnimName::Run;
    bool m_IsIdlePush = false; // standing still waits for the clip that plays

    bool m_IsInJump = false;   // until somebody says that it is over
    bool m_IsJump = false;     // he is in the air
    bool m_IsWaitJump = false; // for the scene
    bool m_IsDrop = false;
    float m_JumpX = 0, m_JumpZ = 0, m_JumpHeight = 0, m_JumpTime = 0;
    OnJumpDone m_onJumpDone;
};

} // namespace client
