// Two fingers that part on the world bring the camera nearer, two that close move it away.
#pragma once

#include "client/core/Singleton.h"
#include "engine/input/Gestures.h"

namespace client {

class XViewAngleManager : public XSingleton<XViewAngleManager> {
    DESCRIBED(XViewAngleManager, Object)

public:
    void Init();
    void OnPinchIn(const Gesture& gesture) { Zoom(gesture, -1); }
    void OnPinchOut(const Gesture& gesture) { Zoom(gesture, 1); }

private:
    static void Zoom(const Gesture& gesture, float direction);
};

} // namespace client
