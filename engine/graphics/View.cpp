/*
 * Turns a camera's matrices into six planes, once in the constructor, against which Sees then
 * tests boxes; matrices changed later leave the planes as they were.
 */
#include "engine/graphics/View.h"

#include <glm/gtc/matrix_transform.hpp>

namespace engine {

View::View(const Matrix4& view, const Matrix4& projection, int width, int height)
    : view(view), projection(projection), both(projection * view), width(width), height(height) {
    eye = glm::inverse(view)[3];
    // A point is in the picture while -w <= x <= w, so w + x and w - x, built from the rows, are
    // both at least 0 inside.
    Matrix4 rows = glm::transpose(both);
    for (int axis = 0; axis < 3; ++axis) {
        m_sides[static_cast<size_t>(axis) * 2] = rows[3] + rows[axis];
        m_sides[static_cast<size_t>(axis) * 2 + 1] = rows[3] - rows[axis];
    }
}

bool View::Sees(const Bounds& bounds) const {
    if (bounds.IsEmpty())
        return false;
    Vector3 center = (bounds.min + bounds.max) * 0.5f;
    Vector3 half = bounds.max - center;
    for (const Vector4& side : m_sides) {
        Vector3 normal(side);
        // Takes the box's corner farthest along the normal: with normal x, w 1, centre -3 and half
        // size 1 it gives -1, so all of the box is outside. The planes needn't have unit length,
        // as only the sign counts.
        if (glm::dot(normal, center) + side.w + glm::dot(glm::abs(normal), half) < 0)
            return false;
    }
    return true;
}

} // namespace engine
