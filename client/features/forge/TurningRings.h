// Two rings that turn against each other behind a piece: slowly all the time, and once around in a second when he has
// something done to it. Each needs a panel of its own in the template, or what surrounds it is filled anew each frame.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class TurningRings : public Object {
    DESCRIBED(TurningRings, Object)

public:
    void Bind(SceneObject* rings); // with the children "round1" and "round2"
    void Turn(bool isTurning);
    void TurnFast(); // then slowly on

private:
    void Run(float seconds, bool isFast);

    Ref<SceneObject> m_first, m_second;
};

} // namespace client
