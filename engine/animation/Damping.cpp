#include "engine/animation/Damping.h"

#include <cmath>

namespace engine {

float Damp(float from, float to, float& speed, float time, float delta) {
    if (delta <= 0)
        return from;
    if (time <= 0) {
        speed = 0;
        return to;
    }
    // The exact course of a critically damped spring that covers most of its way within `time`.
    float strength = 2 / time;
    float way = from - to;
    float push = (speed + strength * way) * delta;
    float left = std::exp(-strength * delta);
    float next = to + (way + push) * left;
    speed = (speed - strength * push) * left;
    bool isPast = way > 0 ? next < to : next > to;
    if (!isPast)
        return next;
    speed = 0;
    return to;
}

Vector3 Damp(const Vector3& from, const Vector3& to, Vector3& speed, float time, float delta) {
    return {Damp(from.x, to.x, speed.x, time, delta), Damp(from.y, to.y, speed.y, time, delta),
            Damp(from.z, to.z, speed.z, time, delta)};
}

} // namespace engine
