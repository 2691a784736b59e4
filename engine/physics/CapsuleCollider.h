#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A pillar with round ends along the object's y axis, such as the body of a character. The height counts the ends.
class CapsuleCollider : public Collider {
    DESCRIBED(CapsuleCollider, Collider)

public:
    const Vector3& Center() const { return m_center; }
    float Radius() const { return m_radius; }
    float Height() const { return m_height; }
    void SetCenter(const Vector3& center);
    void SetRadius(float radius);
    void SetHeight(float height);

    std::optional<float> CastRay(const Ray& ray, float distance = endless) const override;

protected:
    Bounds FindBounds() const override;
    bool VisitPieces(const Bounds& near, const PieceVisitor& visitor) const override;

private:
    // Under uneven scale it stays round, as wide as its widest side.
    Convex InWorld() const;

    Vector3 m_center{0};
    float m_radius = 0.5f;
    float m_height = 2;
};

} // namespace engine
