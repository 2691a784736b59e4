#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/CollisionMesh.h"

namespace engine {

// The surface of a mesh, met from both sides: roads, ground and buildings.
class MeshCollider : public Collider {
    DESCRIBED(MeshCollider, Collider)

public:
    const Ref<CollisionMesh>& Mesh() const { return m_mesh; }
    void SetMesh(const Ref<CollisionMesh>& mesh);

    std::optional<float> CastRay(const Ray& ray, float distance = endless) const override;

protected:
    Bounds FindBounds() const override;
    bool VisitPieces(const Bounds& near, const PieceVisitor& visitor) const override;

private:
    Ref<CollisionMesh> m_mesh;
};

} // namespace engine
