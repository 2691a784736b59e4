#include "engine/physics/MeshCollider.h"

#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

CollisionMesh::Triangle InWorld(const CollisionMesh::Triangle& triangle, const Matrix4& world) {
    auto move = [&world](const Vector3& corner) { return Vector3(world * Vector4(corner, 1)); };
    return {{move(triangle.corners[0]), move(triangle.corners[1]), move(triangle.corners[2])}};
}

// By Möller and Trumbore.
std::optional<float> MeetTriangle(const Ray& ray, const CollisionMesh::Triangle& triangle) {
    Vector3 first = triangle.corners[1] - triangle.corners[0];
    Vector3 second = triangle.corners[2] - triangle.corners[0];
    Vector3 across = glm::cross(ray.direction, second);
    float size = glm::dot(first, across);
    if (size == 0)
        return {};
    Vector3 start = ray.origin - triangle.corners[0];
    float u = glm::dot(start, across) / size;
    Vector3 up = glm::cross(start, first);
    float v = glm::dot(ray.direction, up) / size;
    if (u < 0 || v < 0 || u + v > 1)
        return {};
    float distance = glm::dot(second, up) / size;
    return distance >= 0 ? std::optional(distance) : std::nullopt;
}

} // namespace

DESCRIBE(MeshCollider) {
    self.Field<&MeshCollider::m_mesh, &MeshCollider::SetMesh>("mesh");
}

void MeshCollider::SetMesh(const Ref<CollisionMesh>& mesh) {
    m_mesh = mesh;
    MarkChanged();
}

Bounds MeshCollider::FindBounds() const {
    const CollisionMesh* mesh = m_mesh.Get();
    return mesh ? mesh->LocalBounds().Transformed(Owner().LocalToWorld()) : Bounds();
}

std::optional<float> MeshCollider::CastRay(const Ray& ray, float distance) const {
    const CollisionMesh* mesh = m_mesh.Get();
    if (!mesh)
        return {};
    const Matrix4& world = Owner().LocalToWorld();
    std::optional<float> nearest;
    mesh->Visit([&](const Bounds& bounds) { return bounds.Transformed(world).IsHitBy(ray, distance); },
                [&](const CollisionMesh::Triangle& triangle) {
                    std::optional<float> met = MeetTriangle(ray, InWorld(triangle, world));
                    if (met && *met <= distance) {
                        nearest = met;
                        distance = *met;
                    }
                    return false;
                });
    return nearest;
}

bool MeshCollider::VisitPieces(const Bounds& near, const PieceVisitor& visitor) const {
    const CollisionMesh* mesh = m_mesh.Get();
    if (!mesh)
        return false;
    const Matrix4& world = Owner().LocalToWorld();
    return mesh->Visit([&](const Bounds& bounds) { return bounds.Transformed(world).Overlaps(near); },
                       [&](const CollisionMesh::Triangle& triangle) {
                           Convex piece;
                           for (const Vector3& corner : InWorld(triangle, world).corners)
                               piece.Add(corner);
                           return visitor(piece);
                       });
}

} // namespace engine
