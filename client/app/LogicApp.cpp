#include "client/app/LogicApp.h"

#include "client/toolbox/CoroutineManager.h"
#include "engine/objects/Scene.h"

namespace client {

void LogicApp::OnCreate() {
    Owner().SurviveSceneLoads();
    Scene::SetApplicationObject(&Owner());
    CoroutineManager::Init(*this);
}

DESCRIBE(LogicApp) {}

} // namespace client
