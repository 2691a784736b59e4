#include "client/app/GameLoop.h"

#include "client/core/TimerManager.h"
#include "client/core/XEventManager.h"
#include "client/core/XTimerManager.h"
#include "client/protocol/XNetworkManager.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/XUIManager.h"
#include "engine/objects/Frame.h"

namespace client {

void GameLoop::Start() {
    ask::isReadyingScene.AnswerWith([] { return MobileUtil::SceneSate == ESceneState::eSceneLoading; });
    static auto* network = new XNetworkManager; // lives to the end, as all managers do
    network->Init();
    Frame::Join(Stage::Calls, [] {
        TimerManager::SP().Update(static_cast<float>(Frame::Delta()));
        XTimerManager::SP().Breathe();
        XEventManager::SP().Breathe();
        network->Breathe();
        XUIManager::SP().Breathe();
        ResourceManager::Update();
    });
}

} // namespace client
