// A bar that the player moves: by a tap into it or by dragging.
#pragma once

#include "engine/widgets/ProgressBar.h"

namespace engine {

class Slider : public ProgressBar {
    DESCRIBED(Slider, ProgressBar)

public:
    // Places at which it can stand, both ends included; 0 is any.
    int steps = 0;
    // When the finger leaves it.
    CallbackList<void(Slider*)> onDragEnd;

    void OnPress(bool pressed);
    void OnDrag();

protected:
    virtual float ValueAt(const Vector3& localPoint);

private:
    void TakeTouch();
};

} // namespace engine
