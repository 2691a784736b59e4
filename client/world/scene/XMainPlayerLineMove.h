// The main player's steps: one straight line at a time. Tells the server where he sets out to, where he is on the way,
// and where he stops. His ways around walls are in XMainPlayerAutoMove.h.
#pragma once

#include "client/core/Singleton.h"
#include "client/world/entities/XCharStateMove.h"

namespace client {

class XMainPlayer;

class XMainPlayerLineMove : public XSingleton<XMainPlayerLineMove> {
    DESCRIBED(XMainPlayerLineMove, Object)

public:
    using OnLineMoveDone = Callback<void()>;
    static constexpr double SEND_MOVE_INTERVAL = 0.4; // seconds between two reports of where he is
    static constexpr double QUEST_STOP_INTERVAL = 60; // that he rests, until his quests go on by themselves
    static constexpr double FUBEN_STOP_INTERVAL = 5;  // the same for the fight in a dungeon
    static constexpr int footsteps = 20019;           // a sound

    // False when he can't just now; then nothing changes. `done` runs when he is there, and not at all when something
    // else comes between.
    bool SegmentMoveTo(const Vector3& target, float speed, OnLineMoveDone done);
    bool SpecialMoveTo(const Vector3& target, float speed, OnLineMoveDone done); // a charge
    // Looks where he is told, not where he goes.
    bool SlideMoveTo(const Vector3& target, float heading, float speed, OnLineMoveDone done);
    bool StepMove(float speed, float heading); // on the spot, until he is stopped
    void Stop(bool tellServer);
    bool IsMoving() const { return m_bIsMoving; }

    void Breathe();

private:
    void Begin(EMoveType type, OnLineMoveDone done);
    void OnArrival();
    void TellIdleness(const XMainPlayer& player);

    bool m_bIsMoving = false;
    EMoveType m_moveType = EMoveType::eMoveType_Stand;
    OnLineMoveDone m_onLineMoveDone;
    // By the game's clock.
    double m_lastSendMoveTick = 0;
    double m_lastQuestTick = 0, m_lastFubenTick = 0; // that he moved, or that his rest was told
};

} // namespace client
