// Brings the player's input from the window to Input.h.
#pragma once

#include "engine/objects/Math.h"

namespace engine {

class WindowInput {
public:
    // Once, when the program starts.
    static void Connect();

    // While a text is edited: shows the phone's keyboard, and the input method at that place (pixels from the bottom
    // left).
    static void StartTyping(const Vector2& place);
    static void StopTyping();
};

} // namespace engine
