/*
 * Holds what the shapes share: membership in Physics while they are enabled, cached world bounds
 * and the overlap test. The bounds are found again only when the owner's move count differs from
 * the remembered one, which a change of shape sets back.
 */
#include "engine/physics/Collider.h"

#include "engine/objects/SceneObject.h"
#include "engine/physics/Physics.h"

namespace engine {

DESCRIBE(Collider) {
    self.Field<&Collider::m_isTrigger, &Collider::SetTrigger>("isTrigger");
    FIELD(onEnter);
}

void Collider::SetTrigger(bool isTrigger) {
    if (isTrigger == m_isTrigger)
        return;
    // Leaving comes before the change and joining after it, so the flag keeps one value throughout
    // each membership in Physics.
    if (IsRunning())
        Physics::Leave(*this);
    m_isTrigger = isTrigger;
    if (IsRunning())
        Physics::Join(*this);
}

const Bounds& Collider::WorldBounds() const {
    uint32_t moves = Owner().MoveCount();
    if (moves != m_knownMoves) {
        m_knownMoves = moves;
        m_bounds = FindBounds();
        ++m_shapeCount;
    }
    return m_bounds;
}

bool Collider::Overlaps(const Collider& other) const {
    if (!WorldBounds().Overlaps(other.WorldBounds()))
        return false;
    // The inner answer is handed on as the outer one, so the first touching pair ends both visits.
    return VisitPieces(other.WorldBounds(), [&other](const Convex& piece) {
        return other.VisitPieces(piece.BoundsAround(),
                                 [&piece](const Convex& otherPiece) { return AreTouching(piece, otherPiece); });
    });
}

void Collider::OnEnable() {
    Physics::Join(*this);
}

void Collider::OnDisable() {
    Physics::Leave(*this);
}

} // namespace engine
