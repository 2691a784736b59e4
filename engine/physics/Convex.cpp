#include "engine/physics/Convex.h"

#include <algorithm>

namespace engine {

namespace {

using Point = glm::dvec3;

// Up to four points of the difference of two shapes. The shapes meet where it holds the origin.
struct Simplex {
    std::array<Point, 4> corners;
    int count = 0;

    // Moves to the nearest point to the origin and keeps only the corners that carry it. With four corners at
    // most, trying every set of them is short, and no case is left out.
    Point ReduceToNearest() {
        Point nearest(0);
        double shortest = std::numeric_limits<double>::infinity();
        Simplex carriers;
        for (unsigned chosen = 1; chosen < 1u << count; ++chosen) {
            Simplex set;
            for (int i = 0; i < count; ++i) {
                if (chosen & 1u << i)
                    set.corners[static_cast<size_t>(set.count++)] = corners[static_cast<size_t>(i)];
            }
            Point point;
            if (!set.FindNearestInside(point) || glm::dot(point, point) >= shortest)
                continue;
            nearest = point;
            shortest = glm::dot(point, point);
            carriers = set;
        }
        *this = carriers;
        return nearest;
    }

private:
    // The point nearest to the origin on the plane, line or point through all corners; false when it lies
    // outside them.
    bool FindNearestInside(Point& point) const {
        glm::dmat3 products(1);
        Point toOrigin(0), edges[3] = {};
        for (int i = 0; i + 1 < count; ++i) {
            edges[i] = corners[static_cast<size_t>(i + 1)] - corners[0];
            toOrigin[i] = -glm::dot(edges[i], corners[0]);
            for (int j = 0; j <= i; ++j)
                products[i][j] = products[j][i] = glm::dot(edges[i], edges[j]);
        }
        if (std::abs(glm::determinant(products)) < 1e-30)
            return false;
        Point shares = glm::inverse(products) * toOrigin;
        if (shares.x < 0 || shares.y < 0 || shares.z < 0 || shares.x + shares.y + shares.z > 1)
            return false;
        point = corners[0] + edges[0] * shares.x + edges[1] * shares.y + edges[2] * shares.z;
        return true;
    }
};

Point Furthest(const Convex& shape, const Point& direction) {
    Point furthest(shape.points[0]);
    for (int i = 1; i < shape.count; ++i) {
        Point point(shape.points[static_cast<size_t>(i)]);
        if (glm::dot(point, direction) > glm::dot(furthest, direction))
            furthest = point;
    }
    return furthest;
}

} // namespace

Bounds Convex::BoundsAround() const {
    Bounds bounds;
    for (int i = 0; i < count; ++i)
        bounds.Add(points[static_cast<size_t>(i)]);
    return {bounds.min - radius, bounds.max + radius};
}

// The method of Gilbert, Johnson and Keerthi: walks over the difference of both shapes towards the origin.
bool AreTouching(const Convex& a, const Convex& b) {
    constexpr double tolerance = 1e-5;
    double reach = double(a.radius) + b.radius + tolerance;
    Point nearest = Point(a.points[0]) - Point(b.points[0]);
    Simplex simplex;
    for (int step = 0; step < 32; ++step) {
        double distance = glm::length(nearest);
        if (distance <= reach || simplex.count == 4)
            return true;
        Point next = Furthest(a, -nearest) - Furthest(b, nearest);
        double gap = glm::dot(next, nearest) / distance;
        if (gap > reach || distance - gap < tolerance)
            return false;
        simplex.corners[static_cast<size_t>(simplex.count++)] = next;
        nearest = simplex.ReduceToNearest();
    }
    return false;
}

} // namespace engine
