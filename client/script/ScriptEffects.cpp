// What scripts do with effects and the materials of models.
#include <cmath>

#include "client/script/Offer.h"
#include "engine/animation/Animation.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/TrailRenderer.h"

namespace client {

namespace {

// Stands on an effect that was scaled to 0, and keeps what its numbers were made for: from 0 nothing grows again.
class EffectScale : public Component {
    DESCRIBED(EffectScale, Component)

public:
    float scale = 1;
};

DESCRIBE(EffectScale) {
    FIELD(scale);
}

const Offer<LuaStaticTools::ParticleScaler> g_scale([](SceneObject& object, float scale, float lastScale) {
    if (!std::isfinite(scale) || !std::isfinite(lastScale))
        throw ValueError("a scale is a number");
    if (scale == lastScale)
        return;
    object.SetLocalScale(Vector3(scale));
    std::vector<ParticleSystem*> systems = object.GetComponentsBelow<ParticleSystem>(true);
    for (ParticleSystem* system : systems)
        system->Stop();
    if (scale == 0) {
        object.GetOrAddComponent<EffectScale>()->scale = lastScale;
    } else {
        if (lastScale == 0) {
            auto* kept = object.GetComponent<EffectScale>();
            lastScale = kept ? kept->scale : 1;
        }
        float factor = scale / lastScale;
        for (ParticleSystem* system : systems) {
            system->startSpeed *= factor;
            system->startSize *= factor;
            system->gravity *= factor;
        }
        for (TrailRenderer* trail : object.GetComponentsBelow<TrailRenderer>()) {
            trail->startWidth *= factor;
            trail->endWidth *= factor;
        }
    }
    for (ParticleSystem* system : systems)
        system->Play();
});

void AddMaterials(const Renderer* renderer, std::vector<Ref<Material>>& materials) {
    if (!renderer)
        return;
    for (const Ref<Material>& material : renderer->Materials()) {
        if (material)
            materials.push_back(material);
    }
}

// Of all below the object, but not its own.
void AddMaterialsBelow(const SceneObject& object, std::vector<Ref<Material>>& materials) {
    for (const SceneObject* child : object.Children()) {
        AddMaterials(child->GetComponent<MeshRenderer>(), materials);
        AddMaterials(child->GetComponent<ParticleSystem>(), materials);
        AddMaterialsBelow(*child, materials);
    }
}

const Offer<LuaStaticTools::getTransformAllMat> g_materials([](const SceneObject& object) {
    std::vector<Ref<Material>> materials;
    AddMaterialsBelow(object, materials);
    return materials;
});

const Offer<LuaStaticTools::GetAnimationState> g_clip([](Animation* animation, const std::string& clip) {
    return animation ? animation->State(clip) : nullptr;
});

} // namespace

} // namespace client
