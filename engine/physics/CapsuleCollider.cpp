/*
 * Treats a capsule as a line between the centers of its end balls plus a radius, both in world
 * space, as InWorld builds them. Bounds and overlap pieces come straight from that shape, while
 * CastRay tests the two balls and the side between them and takes the nearest entry.
 */
#include "engine/physics/CapsuleCollider.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// How far from the start a ball around the origin is entered.
std::optional<float> EnterSphere(const Vector3& start, const Vector3& direction, float radius) {
    // Solves for the smaller distance at which the ray is one radius from the origin; the
    // direction must have length 1. From (0, 0, -5) along (0, 0, 1) with radius 1, along is -5,
    // rest is 1 - 25 + 25 = 1 and the result is 4. A negative rest is a miss.
    float along = glm::dot(start, direction);
    float rest = radius * radius - glm::dot(start, start) + along * along;
    return rest >= 0 ? std::optional(-along - std::sqrt(rest)) : std::nullopt;
}

// The same for the side of a pillar that stands on the origin, without its ends.
std::optional<float> EnterSide(const Vector3& start, const Vector3& direction, const Vector3& pillar, float radius) {
    float length = glm::length(pillar);
    if (length == 0)
        return {};
    Vector3 up = pillar / length;
    // Without the parts along the pillar, what remains is a circle in the plane across it. A
    // slanted ray has a flat direction shorter than 1, hence the divisions by speed.
    Vector3 flatStart = start - up * glm::dot(start, up);
    Vector3 flatDirection = direction - up * glm::dot(direction, up);
    float speed = glm::dot(flatDirection, flatDirection);
    // A ray along the pillar can enter only through an end ball, which EnterSphere finds.
    if (speed < 1e-12f)
        return {};
    float along = glm::dot(flatStart, flatDirection) / speed;
    float rest = along * along - (glm::dot(flatStart, flatStart) - radius * radius) / speed;
    if (rest < 0)
        return {};
    float enter = -along - std::sqrt(rest);
    float height = glm::dot(start + direction * enter, up);
    // Beyond the ends of the pillar the surface belongs to the balls.
    return height >= 0 && height <= length ? std::optional(enter) : std::nullopt;
}

} // namespace

DESCRIBE(CapsuleCollider) {
    self.Field<&CapsuleCollider::m_center, &CapsuleCollider::SetCenter>("center");
    self.Field<&CapsuleCollider::m_radius, &CapsuleCollider::SetRadius>("radius");
    self.Field<&CapsuleCollider::m_height, &CapsuleCollider::SetHeight>("height");
}

void CapsuleCollider::SetCenter(const Vector3& center) {
    m_center = center;
    MarkChanged();
}

void CapsuleCollider::SetRadius(float radius) {
    m_radius = radius;
    MarkChanged();
}

void CapsuleCollider::SetHeight(float height) {
    m_height = height;
    MarkChanged();
}

Convex CapsuleCollider::InWorld() const {
    const Matrix4& world = Owner().LocalToWorld();
    Vector3 up(world[1]);
    float height = m_height * glm::length(up);
    Convex capsule;
    capsule.radius = m_radius * std::max(glm::length(Vector3(world[0])), glm::length(Vector3(world[2])));
    Vector3 center(world * Vector4(m_center, 1));
    // The height counts the round ends, so the radius comes off each half: height 2 and radius 0.5
    // without scale put the ball centers 0.5 from the middle. When the height is less than twice
    // the radius, both points coincide and the capsule is a ball.
    Vector3 half = Normalized(up) * std::max(0.0f, height / 2 - capsule.radius);
    capsule.Add(center - half);
    capsule.Add(center + half);
    return capsule;
}

Bounds CapsuleCollider::FindBounds() const {
    return InWorld().BoundsAround();
}

std::optional<float> CapsuleCollider::CastRay(const Ray& ray, float distance) const {
    Convex capsule = InWorld();
    Vector3 foot = capsule.points[0], pillar = capsule.points[1] - foot;
    // Measured from beside the shape: over long ways the squares would lose it.
    float beside = glm::dot(foot - ray.origin, ray.direction);
    Vector3 start = ray.At(beside) - foot;
    std::optional<float> nearest;
    for (std::optional<float> enter :
         {EnterSphere(start, ray.direction, capsule.radius), EnterSphere(start - pillar, ray.direction, capsule.radius),
          EnterSide(start, ray.direction, pillar, capsule.radius)}) {
        if (enter && (!nearest || *enter < *nearest))
            nearest = enter;
    }
    if (!nearest)
        return {};
    // Back to a distance from the ray's origin. The nearest entry is that into the whole capsule,
    // so a ray from inside gets a negative value and no hit, even if it enters one of the balls
    // further on.
    float enter = *nearest + beside;
    return enter >= 0 && enter <= distance ? std::optional(enter) : std::nullopt;
}

bool CapsuleCollider::VisitPieces(const Bounds&, const PieceVisitor& visitor) const {
    return visitor(InWorld());
}

} // namespace engine
