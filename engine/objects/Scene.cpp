#include "engine/objects/Scene.h"

#include "engine/objects/LifeCycle.h"

namespace engine {

std::span<SceneObject* const> Scene::Roots() {
    return LifeCycle::Roots();
}

void Scene::Replace(const std::function<void()>& build) {
    LifeCycle::EndScene();
    build();
    LifeCycle::TellSceneLoaded();
}

void Scene::SetApplicationObject(SceneObject* object) {
    LifeCycle::SetApplication(object);
}
SceneObject* Scene::ApplicationObject() {
    return LifeCycle::Application();
}

void Scene::Clear() {
    LifeCycle::DestroyAll();
}

} // namespace engine
