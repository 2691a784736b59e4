// Rays and boxes, as cameras, colliders and renderers share them.
#pragma once

#include <limits>

#include "engine/objects/Math.h"

namespace engine {

struct Ray {
    Vector3 origin{0};
    Vector3 direction{0, 0, 1}; // of length 1

    Vector3 At(float distance) const { return origin + direction * distance; }
};

// A box along the axes. It begins empty and grows with what is added.
struct Bounds {
    Vector3 min{std::numeric_limits<float>::infinity()};
    Vector3 max{-std::numeric_limits<float>::infinity()};

    // Around a centre, by the whole size.
    static Bounds Around(const Vector3& center, const Vector3& size) {
        return {center - size / 2.0f, center + size / 2.0f};
    }

    bool IsEmpty() const { return min.x > max.x; }
    Vector3 Center() const { return IsEmpty() ? Vector3(0) : (min + max) / 2.0f; }
    Vector3 Size() const { return IsEmpty() ? Vector3(0) : max - min; }

    void Add(const Vector3& point) {
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    void Add(const Bounds& other) {
        min = glm::min(min, other.min);
        max = glm::max(max, other.max);
    }

    // Touching counts.
    bool Contains(const Vector3& point) const { return Overlaps({point, point}); }
    bool Overlaps(const Bounds& other) const {
        return min.x <= other.max.x && min.y <= other.max.y && min.z <= other.max.z && max.x >= other.min.x &&
               max.y >= other.min.y && max.z >= other.min.z;
    }

    // Whether the ray meets the box within that distance; also from inside.
    bool IsHitBy(const Ray& ray, float distance = std::numeric_limits<float>::infinity()) const;

    // The box around this one after a change of space.
    Bounds Transformed(const Matrix4& matrix) const;

    bool operator==(const Bounds&) const = default;
};

} // namespace engine
