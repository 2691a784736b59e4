// What the game server says about the line to it, and about the edition of the game.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "engine/objects/Frame.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Logic.h"
#include "protocol/SpringSystem.h"

namespace client {

namespace {

constexpr int signedInElsewhere = 11406; // of the string table

// --- The line ---

const Hear<SLogicHeartBeat> g_heartBeat([](const SLogicHeartBeat&) {
    LogicFunction::HeartBeat(static_cast<uint32_t>(static_cast<int64_t>(Frame::RealTime() * 1000)));
});

const Hear<SLogicHeartBeatRespon> g_pulse([](const SLogicHeartBeatRespon& message) {
    SendEvent(EEvent::HearPackBack, message);
});
const Hear<SLogicReturnEmptyPack> g_emptyPack([](const SLogicReturnEmptyPack&) { SendEvent(EEvent::HearPackBack); });

// Other reasons are the scripts' business.
const Hear<SLogicConnectKick> g_kick([](const SLogicConnectKick& message) {
    constexpr int otherLogin = 1;
    if (message.reason != otherLogin)
        return;
    XLogicWorld::SP().ReStartAccount();
    XLogicWorld::SP().TellAtLogin(ask::text(signedInElsewhere));
});

const Hear<SLogicTranspotToServer> g_transfer([](const SLogicTranspotToServer& message) {
    LoginHandlerImpl& login = LoginHandlerImpl::SP();
    bool isReturn = message.targetServerAddr.empty() || message.targetServerPort == 0;
    login.ServerIP = isReturn ? login.ServerRawIP : std::string(message.targetServerAddr);
    login.Port = isReturn ? login.ServerRawPort : message.targetServerPort;
    login.ServerID = message.targetServerId;
    login.IsCrossServer = true;
    XLogicWorld::SP().NetManager->ConnectServer(login.ServerIP, login.Port);
});

// --- The edition ---

const Hear<SActivitySystemVersionReview> g_review([](const SActivitySystemVersionReview& message) {
    GlobalData::IsShowVersionReview = message.state == 1;
    SendEvent(EEvent::VersionReviewStateChange);
});
const Hear<SSpringSystemSendOtherActivityTime> g_times([](const SSpringSystemSendOtherActivityTime& message) {
    constexpr int platformGift = 20;
    for (const auto& activity : message.times) {
        if (activity.id == platformGift)
            XLogicWorld::LoginProc().IsOpenKoreanGift = activity.isOpen;
    }
});

} // namespace

} // namespace client
