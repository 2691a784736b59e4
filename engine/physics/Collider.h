// A shape that rays hit, fingers touch and triggers notice. It follows its object through every turn and scale; to
// move it, move the object.
#pragma once

#include <functional>
#include <limits>
#include <optional>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Geometry.h"
#include "engine/physics/Convex.h"

namespace engine {

class Collider : public Component {
    DESCRIBED(Collider, Component)

public:
    static constexpr float endless = std::numeric_limits<float>::infinity();

    // A trigger tells of every other collider that comes into it, once until it has left again. Triggers don't
    // notice each other.
    CallbackList<void(Collider*)> onEnter;
    bool IsTrigger() const { return m_isTrigger; }
    void SetTrigger(bool isTrigger);

    // Around the shape, in the world; also while the object is hidden.
    const Bounds& WorldBounds() const;

    // How far along the ray its surface is met. None when the ray begins inside.
    virtual std::optional<float> CastRay(const Ray& ray, float distance = endless) const = 0;

    bool Overlaps(const Collider& other) const;

    void OnEnable() override;
    void OnDisable() override;

protected:
    // After a change of the shape itself.
    void MarkChanged() { m_knownMoves = 0; }

    virtual Bounds FindBounds() const = 0;

    // Visits the convex pieces that may reach into these bounds until the visitor answers true, and tells whether
    // one did.
    using PieceVisitor = std::function<bool(const Convex&)>;
    virtual bool VisitPieces(const Bounds& near, const PieceVisitor& visitor) const = 0;

private:
    friend class Physics;

    bool m_isTrigger = false;
    mutable Bounds m_bounds;
    mutable uint32_t m_knownMoves = 0; // of the object, when the bounds were found
    mutable uint32_t m_shapeCount = 0; // rises with every change of pose or shape
    uint32_t m_noticedShape = 0;       // as the triggers saw it last
    size_t m_listIndex = 0;            // where Physics keeps it while it runs
    std::vector<Ref<Collider>> m_inside;
};

} // namespace engine
