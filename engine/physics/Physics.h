// Asks the colliders of the scene. Nothing here pushes or falls: whoever moves a body sets its position.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

struct RayHit {
    Collider* collider = nullptr;
    Vector3 point{0};
    float distance = 0;

    SceneObject& Object() const { return collider->Owner(); }
};

class Physics {
public:
    // Layers are given as bits, one for each layer from 0 to 31.
    static constexpr uint32_t LayerBit(int layer) { return 1u << layer; }
    static constexpr uint32_t ignoreRaysLayer = 2;
    static constexpr uint32_t usualLayers = ~(1u << ignoreRaysLayer);

    // The nearest collider that the ray meets. Hidden and disabled ones never are.
    static std::optional<RayHit> CastRay(const Ray& ray, uint32_t layers = usualLayers,
                                         float distance = Collider::endless);

    // Every collider on the way, the nearest first.
    static std::vector<RayHit> CastRayAll(const Ray& ray, uint32_t layers = usualLayers,
                                          float distance = Collider::endless);

private:
    friend class Collider;

    static void Join(Collider& collider);
    static void Leave(Collider& collider);
    static void RunTriggers();
};

} // namespace engine
