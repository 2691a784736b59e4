/*
 * Normalizes vectors and turns Euler angles into quaternions and back, with the edge cases of zero
 * length, rounding and vertical views caught.
 */
#include "engine/objects/Math.h"

#include <algorithm>
#include <cmath>

namespace engine {

Vector2 Normalized(const Vector2& v) {
    float length = glm::length(v);
    return length > 0 ? v / length : Vector2(0);
}

Vector3 Normalized(const Vector3& v) {
    float length = glm::length(v);
    return length > 0 ? v / length : Vector3(0);
}

Quaternion FromEuler(const Vector3& degrees) {
    Vector3 half = glm::radians(degrees) * 0.5f;
    Quaternion x(std::cos(half.x), std::sin(half.x), 0, 0);
    Quaternion y(std::cos(half.y), 0, std::sin(half.y), 0);
    Quaternion z(std::cos(half.z), 0, 0, std::sin(half.z));
    // The rightmost factor acts first, hence z, x, y. ToEuler relies on this very order.
    return y * x * z;
}

Vector3 ToEuler(const Quaternion& q) {
    // Rounding can push the sine slightly past 1, where asin would give no number.
    float sinX = std::clamp(2 * (q.w * q.x - q.y * q.z), -1.0f, 1.0f);
    Vector3 angles;
    if (std::abs(sinX) > 0.9999995f) {
        // Looking straight up or down, only the sum of the two other turns is known.
        angles = {std::copysign(glm::half_pi<float>(), sinX), 2 * std::atan2(q.y, q.w), 0};
    } else {
        angles = {std::asin(sinX), std::atan2(2 * (q.w * q.y + q.x * q.z), 1 - 2 * (q.x * q.x + q.y * q.y)),
                  std::atan2(2 * (q.w * q.z + q.x * q.y), 1 - 2 * (q.x * q.x + q.z * q.z))};
    }
    auto turn = [](float radians) {
        float degrees = glm::degrees(radians);
        // -90 becomes 270. A tiny negative such as -0.000001 rounds to exactly 360 when added,
        // which the next line makes 0.
        degrees = degrees < 0 ? degrees + 360 : degrees;
        return degrees >= 360 ? 0 : degrees;
    };
    return {turn(angles.x), turn(angles.y), turn(angles.z)};
}

} // namespace engine
