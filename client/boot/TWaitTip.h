// A turning image that tells the player to wait.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class TWaitTip : public Component {
    DESCRIBED(TWaitTip, Component)

public:
    Ref<SceneObject> WaitView;

    // With an interval above 0 it hides at the first full second after that time, and then calls back once.
    void Show(float interval, Callback<void()> callback);
    void Hide();

private:
    void RotateView();
    void CheckTime();

    double m_startTime = 0; // real time
    float m_interval = 0;
    Callback<void()> onEventReadTip;
};

} // namespace client
