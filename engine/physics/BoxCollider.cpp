/*
 * Works out the world bounds, ray hits and convex piece of a box from its center, its size and the
 * owner's matrix. Rays are tested in world space against three pairs of parallel faces. The
 * setters mark the shape as changed, so that the cached bounds are found again at the next
 * request.
 */
#include "engine/physics/BoxCollider.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"

namespace engine {

DESCRIBE(BoxCollider) {
    self.Field<&BoxCollider::m_center, &BoxCollider::SetCenter>("center");
    self.Field<&BoxCollider::m_size, &BoxCollider::SetSize>("size");
}

void BoxCollider::SetCenter(const Vector3& center) {
    m_center = center;
    MarkChanged();
}

void BoxCollider::SetSize(const Vector3& size) {
    m_size = size;
    MarkChanged();
}

Bounds BoxCollider::FindBounds() const {
    // A negative size spans the same box as the positive one.
    return Bounds::Around(m_center, glm::abs(m_size)).Transformed(Owner().LocalToWorld());
}

std::optional<float> BoxCollider::CastRay(const Ray& ray, float distance) const {
    const Matrix4& world = Owner().LocalToWorld();
    Vector3 axes[3], normals[3];
    for (int i = 0; i < 3; ++i)
        axes[i] = Vector3(world[i]) * (m_size[i] / 2);
    // These stay the true half edges, zero for a flat side. The direction that replaces a zero
    // axis below must not give the box any thickness.
    Vector3 reach[3] = {axes[0], axes[1], axes[2]};
    // A flat box still needs a third direction to be a space of its own.
    for (int i = 0; i < 3; ++i) {
        if (axes[i] == Vector3(0))
            axes[i] = Normalized(glm::cross(axes[(i + 1) % 3], axes[(i + 2) % 3]));
    }
    Vector3 start = ray.origin - Vector3(world * Vector4(m_center, 1));
    float enter = -endless, leave = distance;
    for (int i = 0; i < 3; ++i) {
        normals[i] = glm::cross(axes[(i + 1) % 3], axes[(i + 2) % 3]);
        if (glm::dot(normals[i], axes[i]) == 0)
            return {}; // only a line or a point is left of it
        // The normals don't have length 1, but half, from and speed all carry the same factor,
        // which cancels in the division.
        float half = std::abs(glm::dot(normals[i], reach[i]));
        float from = glm::dot(normals[i], start);
        float speed = glm::dot(normals[i], ray.direction);
        if (speed == 0) {
            if (std::abs(from) > half)
                return {};
            continue;
        }
        // With half 1, from -5 and speed 1 the ray is between the two faces from 4 to 6. It is
        // inside the box where all three such spans overlap.
        float first = (-half - from) / speed, second = (half - from) / speed;
        enter = std::max(enter, std::min(first, second));
        leave = std::min(leave, std::max(first, second));
    }
    return enter >= 0 && enter <= leave ? std::optional(enter) : std::nullopt;
}

bool BoxCollider::VisitPieces(const Bounds&, const PieceVisitor& visitor) const {
    const Matrix4& world = Owner().LocalToWorld();
    Convex box;
    for (int corner = 0; corner < 8; ++corner) {
        // The bits of the corner choose the sides on x, y and z: 5 gives (0.5, -0.5, 0.5).
        Vector3 side(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f);
        box.Add(Vector3(world * Vector4(m_center + m_size * side, 1)));
    }
    return visitor(box);
}

} // namespace engine
