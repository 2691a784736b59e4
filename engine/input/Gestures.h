// Swipes of one finger and pinches of two. The mouse counts as a finger.
#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/SceneObject.h"

namespace engine {

struct Gesture {
    Vector2 position{0};     // of the finger, or the middle between both, in pixels from the bottom left
    Vector2 movement{0};     // in this frame
    Vector2 way{0};          // since the finger was put down
    float pinch = 0;         // how much farther apart both fingers are than in the frame before
    Ref<SceneObject> object; // what a finger was put down on, if it can be picked
    bool isOnWidget = false; // a finger was put down on one
};

class Gestures {
public:
    // In every frame in which the finger moves, once it has left the place where it was put down.
    static inline CallbackList<void(const Gesture&)> onSwipe;
    static inline CallbackList<void(const Gesture&)> onSwipeEnd;
    // In every frame in which both fingers come closer, or part.
    static inline CallbackList<void(const Gesture&)> onPinchIn;
    static inline CallbackList<void(const Gesture&)> onPinchOut;

    // Off until somebody wants them.
    static bool IsEnabled();
    static void SetEnabled(bool enabled);

    // The layers, as bits, whose colliders count as objects for the main camera.
    static inline uint32_t objectLayers = 1;
    // Whether a widget would take a touch there. The widgets answer it; none are here without them.
    static inline bool (*isWidgetAt)(const Vector2& position) = [](const Vector2&) { return false; };
};

} // namespace engine
