// The hull of a few points, rounded by a radius: a box, a capsule or a triangle, wherever it stands in the world.
#pragma once

#include <array>

#include "engine/objects/Geometry.h"

namespace engine {

struct Convex {
    std::array<Vector3, 8> points;
    int count = 0;
    float radius = 0;

    void Add(const Vector3& point) { points[static_cast<size_t>(count++)] = point; }
    Bounds BoundsAround() const;
};

// Whether the two share a point.
bool AreTouching(const Convex& a, const Convex& b);

} // namespace engine
