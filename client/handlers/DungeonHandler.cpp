// What the game server says about dungeons and their bosses.
#include "client/core/XEventManager.h"
#include "protocol/Boss.h"
#include "protocol/FuBen.h"

namespace client {

namespace {

const Hear<SFuBenLieHunSaoDangResp> g_swept([](const SFuBenLieHunSaoDangResp& message) {
    SendEvent(EEvent::LieHunFubenSaoDangResult, message.count);
});

const Hear<SBossSendBuyBossHomeTimeNotice> g_timeRunsOut([](const SBossSendBuyBossHomeTimeNotice& message) {
    SendEvent(EEvent::Boss_ShowBuyUI, message.leftTime);
});
const Hear<SBossSendLitmitBossTimes> g_timesLeft([](const SBossSendLitmitBossTimes& message) {
    SendEvent(EEvent::RefreshLimitBossTimes, message.remainTimes, message.totalTimes);
});

} // namespace

} // namespace client
