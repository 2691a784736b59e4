// What the game server says about the player's way through the world.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/XLogicWorld.h"
#include "client/core/GameText.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/world/scene/SceneStandIn.h"
#include "protocol/Logic.h"

namespace client {

namespace {

constexpr int signedInElsewhere = 11406; // of the string table

const Hear<SLogicEnterScene> g_enterScene([](const SLogicEnterScene& message) {
    Helper::LogFormat("-----handle enter scene message, ID:{0}, Pos.x:{1}, Pos.z:{2}", message.sceneId, message.x,
                      message.y);
    SceneStandIn::Arrival = {message.x, 0, message.y};
    XLogicWorld::SP().LoadGameScene(message.sceneId, ESceneType::NormalScene);
});

// Other reasons are the scripts' business.
const Hear<SLogicConnectKick> g_kick([](const SLogicConnectKick& message) {
    constexpr int otherLogin = 1;
    if (message.reason != otherLogin)
        return;
    XLogicWorld::SP().ReStartAccount();
    XLogicWorld::SP().TellAtLogin(ask::text(signedInElsewhere));
});

const Hear<SLogicTranspotToServer> g_transfer([](const SLogicTranspotToServer& message) {
    if (XLogicWorld::SP().IsInLoginScene())
        return; // he left before the order came
    LoginHandlerImpl& login = LoginHandlerImpl::SP();
    bool isReturn = message.targetServerAddr.empty() || message.targetServerPort == 0;
    login.ServerIP = isReturn ? login.ServerRawIP : std::string(message.targetServerAddr);
    login.Port = isReturn ? login.ServerRawPort : message.targetServerPort;
    login.ServerID = message.targetServerId;
    login.IsCrossServer = true;
    XLogicWorld::SP().NetManager->ConnectServer(login.ServerIP, login.Port);
});

} // namespace

} // namespace client
