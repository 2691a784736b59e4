// What the forge shows of a step: sparks on the piece, and a light that flies from it to the bar below, where it
// bursts.
#pragma once

#include "client/presentation/effects/X3dEffect.h"

namespace client {

class StrengthenShow : public Object {
    DESCRIBED(StrengthenShow, Object)

public:
    ~StrengthenShow() override { End(); }

    // Below the page: where sparks stand, where the light begins, and where it ends.
    void Bind(SceneObject* root, SceneObject* start, SceneObject* end);
    // Of many steps in a row, only one a second is shown.
    void Play(bool isSuccess);
    // The light goes out.
    void End();

private:
    void Fly(X3dEffect* light);
    void Land();

    Ref<SceneObject> EffestRootPoint, EffestStartPoint, EffestEndPoint;
    Ref<X3dEffect> m_light;           // that flies, or has landed
    double m_lastTimes[2] = {-1, -1}; // of a failure, and of a success
};

} // namespace client
