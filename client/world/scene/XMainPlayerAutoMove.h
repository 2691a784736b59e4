// Takes the main player around walls to where he wants to go, one straight line after the other.
#pragma once

#include <vector>

#include "client/world/scene/XMainPlayerLineMove.h"

namespace client {

class XMainPlayerAutoMove : public XSingleton<XMainPlayerAutoMove> {
    DESCRIBED(XMainPlayerAutoMove, Object)

public:
    using OnAutoMoveDone = Callback<void()>;

    bool m_isMoving = false;
    std::vector<Vector3> PosList; // the corners that are left, with the goal last

    // False when there is no way, or none is needed: who stands in that cell is there at once, as is who stands beside
    // a blocked one and gets no nearer. `done` runs only there; whatever ends the walk before also ends m_isMoving.
    bool AutoTo(const Vector3& target, OnAutoMoveDone done);
    bool SpecialMove(const Vector3& target, OnAutoMoveDone done); // a charge, straight on
    // However he walks, also by the stick.
    void Stop(bool tellServer);
    // Where a push of the stick leads on the ground, as the camera sees it.
    Vector3 GetMoveVec(const Vector2& direction) const;

    void Breathe();

private:
    bool StartSegment();
    void OnSegmentDone();
    void OnArrival();
    void End();

    OnAutoMoveDone m_onAutoMoveDone;
};

} // namespace client
