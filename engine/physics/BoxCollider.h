#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A box in the object's own space. It may be flat, as the touch area of a widget is.
class BoxCollider : public Collider {
    DESCRIBED(BoxCollider, Collider)

public:
    const Vector3& Center() const { return m_center; }
    const Vector3& Size() const { return m_size; }
    void SetCenter(const Vector3& center);
    void SetSize(const Vector3& size);

    std::optional<float> CastRay(const Ray& ray, float distance = endless) const override;

protected:
    Bounds FindBounds() const override;
    bool VisitPieces(const Bounds& near, const PieceVisitor& visitor) const override;

private:
    Vector3 m_center{0};
    Vector3 m_size{1};
};

} // namespace engine
