// What the server says about goals and their rewards.
#include "client/core/XEventManager.h"
#include "client/features/achievements/XAchieveManager.h"

namespace client {

namespace {

const Hear<SAchieveAchieveListResp> g_list([](const SAchieveAchieveListResp& message) {
    XAchieveManager::SP().AchieveListResp(message);
});
const Hear<SAchieveAchieveFinish> g_finished([](const SAchieveAchieveFinish& message) {
    XAchieveManager::SP().AchieveFinish(message);
});
const Hear<SAchieveAchieveEventTrigger> g_progress([](const SAchieveAchieveEventTrigger& message) {
    XAchieveManager::SP().AchieveEventTrigger(message);
});
// The manager comes first, so that the goal's reward is already marked as fetched when the event
// goes out. The event carries the result and is sent for a refused claim as well.
const Hear<SAchieveAchieveGetAwardResult> g_claimed([](const SAchieveAchieveGetAwardResult& message) {
    XAchieveManager::SP().AchieveRewardGetResult(message);
    SendEvent(EEvent::SevenDay_AchieveFinish, static_cast<int>(message.achieveID), message.result);
});

// XAchieveManager gets this through the event, for which its constructor registers
// OnChangeAwardStatus. A message without counts raises nothing.
const Hear<SMiscSendAwardStatus> g_left([](const SMiscSendAwardStatus& message) {
    if (!message.battleArray.empty())
        SendEvent(EEvent::OpenServerActivity_AwardStatus, message);
});

} // namespace

} // namespace client
