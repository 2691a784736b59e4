#include "engine/objects/Scene.h"

#include "engine/objects/LifeCycle.h"
#include "engine/objects/Routine.h"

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
    RoutineRunner::Run(true); // ends those whose hosts are gone, with all that they hold
}

} // namespace engine
