// What the server says about bosses and their return.
#include "client/features/activities/bosses/XChallengeBossManager.h"

namespace client {

namespace {

const Hear<SBossSendBossInfo> g_all([](const SBossSendBossInfo& message) {
    XChallengeBossManager::SP().HandleSendBossInfo(message);
});
const Hear<SBosssSendBossStateChange> g_one([](const SBosssSendBossStateChange& message) {
    XChallengeBossManager::SP().HandlesSendBossStateChange(message);
});

} // namespace

} // namespace client
