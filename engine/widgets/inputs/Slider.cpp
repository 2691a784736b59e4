/*
 * Turns the current touch into a value along the track. A press and each drag take the same path
 * through TakeTouch, and ValueAt is virtual, so a subclass can measure differently while the
 * snapping to steps stays here.
 */
#include "engine/widgets/inputs/Slider.h"

#include <cmath>

#include "engine/widgets/WidgetTouches.h"

namespace engine {

DESCRIBE(Slider) {
    FIELD(steps);
    FIELD(onDragEnd);
    METHOD(OnPress);
    METHOD(OnDrag);
}

void Slider::OnPress(bool pressed) {
    if (!IsRunning())
        return;
    if (pressed)
        TakeTouch();
    else
        onDragEnd(this);
}

void Slider::OnDrag() {
    if (IsRunning())
        TakeTouch();
}

void Slider::TakeTouch() {
    const WidgetTouch* touch = WidgetTouches::Current();
    if (!touch)
        return;
    float value = ValueAt(Owner().PointToLocal(touch->worldPoint));
    // With 5 steps there are 4 gaps: 0.6 becomes 2.4, rounds to 2 and gives 0.5.
    if (steps > 1)
        value = std::round(value * static_cast<float>(steps - 1)) / static_cast<float>(steps - 1);
    SetValue(value);
}

float Slider::ValueAt(const Vector3& localPoint) {
    Track track = GetTrack();
    Vector3 way = track.to - track.from;
    float length = glm::dot(way, way);
    // Projects the point onto the track, so a finger beside it counts, too. A track without length
    // gives 0.
    return length > 0 ? glm::dot(localPoint - track.from, way) / length : 0;
}

} // namespace engine
