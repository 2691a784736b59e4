/*
 * Loads a model by its number, puts a copy of it under the owner and plays the clip on it.
 */
#include "client/login/sign_in/Bystander.h"

#include "client/resources/ResourceManager.h"
#include "engine/animation/Animation.h"

namespace client {

void Bystander::OnStart() {
    auto enter = [self = Ref(this)](SceneObject* model) {
        // The loading ends later: by then this component may be gone, or there may be no model.
        if (!self || !model)
            return;
        SceneObject* figure = ResourceManager::CloneTemplate(model);
        figure->SetParentKeepLocal(&self->Owner());
        if (auto* animation = figure->GetComponentBelow<Animation>(true))
            animation->Play(self->clip);
    };
    ResourceManager::LoadTemplateAsync(AssetFilePrx::xModel + std::to_string(model), enter, AssetLoadType::ALT_REF);
}

DESCRIBE(Bystander) {
    FIELD(model);
    FIELD(clip);
}

} // namespace client
