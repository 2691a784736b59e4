// What scripts do with effects and the materials of models.
#include <cmath>

#include "client/script/Offer.h"
#include "client/toolbox/XUtil.h"
#include "engine/animation/Animation.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/graphics/meshes/ParticleSystem.h"

namespace client {

namespace {

const Offer<LuaStaticTools::ParticleScaler> g_scale([](SceneObject& object, float scale, float lastScale) {
    if (!std::isfinite(scale) || !std::isfinite(lastScale))
        throw ValueError("a scale is a number");
    XUtil::ParticleScaler(object, scale, lastScale);
});

// Appends to the list and skips empty slots, so fewer materials may come out than the renderer
// has. A null renderer adds nothing, so callers can pass on what GetComponent gives them.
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
    // Goes depth first: a child's mesh materials, then those of its particles, then whatever is
    // below that child. A material that two renderers share is listed twice, because nothing here
    // looks for duplicates.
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

// An object without an Animation is no error: a null one gives a null state.
const Offer<LuaStaticTools::GetAnimationState> g_clip([](Animation* animation, const std::string& clip) {
    return animation ? animation->State(clip) : nullptr;
});

} // namespace

} // namespace client
