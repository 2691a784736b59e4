#include "engine/physics/Physics.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// Those that run; triggers stand in both lists.
std::vector<Collider*> g_colliders;
std::vector<Collider*> g_triggers;

// A destroyed object still runs until the end of the frame, but is no longer there to be met.
std::optional<float> Meet(const Collider& collider, const Ray& ray, uint32_t layers, float distance) {
    if (!(layers & Physics::LayerBit(collider.Owner().Layer())) || !collider.WorldBounds().IsHitBy(ray, distance))
        return {};
    std::optional<float> met = collider.CastRay(ray, distance);
    return met && collider.Owner().IsInScene() ? met : std::nullopt;
}

} // namespace

std::optional<RayHit> Physics::CastRay(const Ray& ray, uint32_t layers, float distance) {
    std::optional<RayHit> nearest;
    for (Collider* collider : g_colliders) {
        if (std::optional<float> met = Meet(*collider, ray, layers, distance)) {
            nearest = {collider, ray.At(*met), *met};
            distance = *met;
        }
    }
    return nearest;
}

std::vector<RayHit> Physics::CastRayAll(const Ray& ray, uint32_t layers, float distance) {
    std::vector<RayHit> hits;
    for (Collider* collider : g_colliders) {
        if (std::optional<float> met = Meet(*collider, ray, layers, distance))
            hits.push_back({collider, ray.At(*met), *met});
    }
    std::ranges::sort(hits, {}, &RayHit::distance);
    return hits;
}

void Physics::Join(Collider& collider) {
    static const JoinsFrame joined(Stage::Triggers, RunTriggers);
    collider.m_listIndex = g_colliders.size();
    g_colliders.push_back(&collider);
    collider.m_noticedShape = 0;
    if (collider.IsTrigger())
        g_triggers.push_back(&collider);
}

void Physics::Leave(Collider& collider) {
    g_colliders.back()->m_listIndex = collider.m_listIndex;
    g_colliders[collider.m_listIndex] = g_colliders.back();
    g_colliders.pop_back();
    std::erase(g_triggers, &collider);
    collider.m_inside.clear();
}

// Only pairs of which one has moved are looked at.
void Physics::RunTriggers() {
    if (g_triggers.empty())
        return;
    std::vector<Collider*> moved;
    for (Collider* collider : g_colliders) {
        collider->WorldBounds();
        if (std::exchange(collider->m_noticedShape, collider->m_shapeCount) != collider->m_shapeCount)
            moved.push_back(collider);
    }

    std::vector<std::pair<Ref<Collider>, Ref<Collider>>> entries;
    for (Collider* trigger : g_triggers) {
        std::erase_if(trigger->m_inside, [](const Ref<Collider>& other) { return !other || !other->IsRunning(); });
        bool hasMoved = std::ranges::find(moved, trigger) != moved.end();
        for (Collider* other : hasMoved ? g_colliders : moved) {
            if (other->IsTrigger())
                continue;
            auto known = std::ranges::find(trigger->m_inside, Ref<Collider>(other));
            bool wasInside = known != trigger->m_inside.end();
            bool isInside = trigger->Overlaps(*other) && other->Owner().IsInScene() && trigger->Owner().IsInScene();
            if (isInside && !wasInside) {
                trigger->m_inside.push_back(other);
                entries.emplace_back(trigger, other);
            } else if (wasInside && !isInside) {
                trigger->m_inside.erase(known);
            }
        }
    }

    // What they call may change or destroy any of them.
    for (const auto& [trigger, other] : entries) {
        if (trigger && other && trigger->IsRunning())
            trigger->onEnter(other.Get());
    }
}

} // namespace engine
