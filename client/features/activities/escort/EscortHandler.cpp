// What the game server says about escorts.
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/ActivitySystem.h"

namespace client {

namespace {

const Hear<SActivitySystemDartActivityInfo> g_escort([](const SActivitySystemDartActivityInfo& message) {
    SendEvent(EEvent::OnFreshDartTask, message.nIndex);
});
const Hear<SActivitySystemFreshDart> g_refreshed([](const SActivitySystemFreshDart& message) {
    Helper::LogFormat("the escort was refreshed: {0}", message.nResult);
});
const Hear<SActivitySystemSendDartQualityInfo> g_quality([](const SActivitySystemSendDartQualityInfo& message) {
    SendEvent(EEvent::SetDartQualityInfo, message.dartQuality, message.dartTimes, message.freshFreeTimes,
              message.isResponse, message.hasBuyProtect, message.isDouble);
});
const Hear<SActivitySystemSendDartState> g_escortState([](const SActivitySystemSendDartState& message) {
    SendEvent(EEvent::ChangeDartState, message.dartState, message.dartQuality, message.dartHandle, message.ScrNpcId,
              message.DestNpcId, message.hasBuyProtect, message.dartCountDown, message.sceneId, message.x, message.y);
});
const Hear<SActivitySystemSendEscrotTargetData> g_escorted([](const SActivitySystemSendEscrotTargetData& message) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    player->EscortTargetID = message.hanlde;
    player->EscortPosX = message.nX;
    player->EscortPosY = message.nY;
});

} // namespace

} // namespace client
