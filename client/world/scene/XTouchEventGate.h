// Brings taps on the world to whom they concern. Of several under a finger the one that matters most takes it
// (EBehaviourType), whatever stands in front; widgets let nothing through.
#pragma once

#include "client/core/Singleton.h"
#include "client/presentation/assets/XBehaviour.h"

namespace client {

class XTouchEventGate : public XSingleton<XTouchEventGate> {
    DESCRIBED(XTouchEventGate, Object)

public:
    void Breathe();

    // What in the world would take a press there, and where it is hit. None when nobody there hears one.
    struct Picked {
        XBehaviour* behaviour = nullptr;
        Vector3 point{0};
    };
    static Picked PickAt(const Vector2& screenPoint);

private:
    static void Press(const Vector2& screenPoint);
};

} // namespace client
