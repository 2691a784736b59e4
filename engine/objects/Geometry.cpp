/*
 * Tests a ray against a box and carries a box into another space, with empty boxes answered before
 * any arithmetic.
 */
#include "engine/objects/Geometry.h"

#include <algorithm>

namespace engine {

bool Bounds::IsHitBy(const Ray& ray, float distance) const {
    if (IsEmpty())
        return false;
    float enter = 0, leave = distance;
    for (int axis = 0; axis < 3; ++axis) {
        // Parallel to these two sides: dividing by 0 would give infinities, or no number at all
        // for an origin exactly on a side.
        if (ray.direction[axis] == 0) {
            if (ray.origin[axis] < min[axis] || ray.origin[axis] > max[axis])
                return false;
            continue;
        }
        float first = (min[axis] - ray.origin[axis]) / ray.direction[axis];
        float second = (max[axis] - ray.origin[axis]) / ray.direction[axis];
        enter = std::max(enter, std::min(first, second));
        leave = std::min(leave, std::max(first, second));
    }
    return enter <= leave;
}

Bounds Bounds::Transformed(const Matrix4& matrix) const {
    if (IsEmpty())
        return {};
    Vector3 half = Size() / 2.0f;
    // Half sizes (1, 2, 3) turned 90 degrees about z reach (2, 1, 3).
    Vector3 reach = glm::abs(Vector3(matrix[0])) * half.x + glm::abs(Vector3(matrix[1])) * half.y +
                    glm::abs(Vector3(matrix[2])) * half.z;
    Vector3 center(matrix * Vector4(Center(), 1));
    return {center - reach, center + reach};
}

} // namespace engine
