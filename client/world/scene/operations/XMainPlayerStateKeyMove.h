// He goes where the stick is pushed, from one cell to the next, and around what stands in his way.
#pragma once

#include "client/world/scene/operations/OperationStates.h"

namespace client {

class XMainPlayerStateKeyMove : public XMainPlayerStateMoveBase {
public:
    explicit XMainPlayerStateKeyMove(XMainPlayerOperations& operations)
        : XMainPlayerStateMoveBase(EStateId::esKeyMove, operations) {}
    void Breathe(float) override {} // pushes come all the time
    bool OnEvent(int evt, Arguments args) override;

protected:
    bool Take(Arguments args) override;

private:
    bool Step();
    Vector3 FindNextPoint();
    bool LeadsOn(const Vector3& point, const Vector3& way) const;

    Vector2 m_moveDir{0};      // of the stick
    Vector3 m_cameraVec{0};    // on the ground; he turns it when he must
    double m_lastMoveTick = 0; // of the last push that counted, by the real clock
    bool m_canControl = true;  // not while he goes around something
    bool m_isWalking = false;  // and not only turning
};

} // namespace client
