// The vectors of the engine. Space is left-handed with y up: heading 0 looks along +z, 90 along +x.
#pragma once

#include <algorithm>
#include <cmath>

#define GLM_FORCE_LEFT_HANDED
#define GLM_FORCE_CTOR_INIT
#define GLM_ENABLE_EXPERIMENTAL
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Quaternion = glm::quat;
using Matrix4 = glm::mat4;

// Red, green, blue and opacity, 0 to 1; kept as set, even above 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
};

// From one colour (0) to the other (1).
inline Color Mix(const Color& from, const Color& to, float share) {
    return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share,
            from.a + (to.a - from.a) * share};
}

// Whether the bytes of a T can be copied. Vectors can, though their constructors hide it.
template <class T>
inline constexpr bool isPlainData =
    std::is_trivially_copyable_v<T> || std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> ||
    std::is_same_v<T, Vector4> || std::is_same_v<T, Quaternion> || std::is_same_v<T, Matrix4>;

// Towards zero. Damaged content holds numbers of any size: what doesn't fit becomes the nearest that does, and what is
// no number 0.
inline int ToInt(float value) {
    return std::isnan(value) ? 0 : static_cast<int>(std::clamp(value, -2147483648.0f, 2147483520.0f));
}

// A vector of length 1, or zero for zero.
Vector2 Normalized(const Vector2& v);
Vector3 Normalized(const Vector3& v);

// Degrees about z, then x, then y.
Quaternion FromEuler(const Vector3& degrees);

// The same angles back, each from 0 to below 360.
Vector3 ToEuler(const Quaternion& rotation);

} // namespace engine
