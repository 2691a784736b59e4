// What the game server says about activities: escorts, the tower, contests between all players, and their panels.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/XLogicWorld.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/joystick/XJoyStickManager.h"
#include "protocol/ActivitySystem.h"
#include "protocol/SpringSystem.h"

namespace client {

namespace {

// --- Escorts ---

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

// --- The tower ---

std::vector<std::string> Names(const auto& records, auto name) {
    std::vector<std::string> names;
    for (const auto& record : records)
        names.emplace_back(record.*name);
    return names;
}

const Hear<SActivitySystemSendYHTowerRankName> g_towerRanks([](const SActivitySystemSendYHTowerRankName& message) {
    using Message = SActivitySystemSendYHTowerRankName;
    SendEvent(EEvent::Tower_RankNameBack, Names(message.Rank1Data, &Message::Rank1Data_t::RankName),
              Names(message.Rank2Data, &Message::Rank2Data_t::RankName),
              Names(message.MonsterData, &Message::MonsterData_t::MonsterName));
});
const Hear<SActivitySystemExitTowerResult> g_outOfTower([](const SActivitySystemExitTowerResult& message) {
    if (message.result != 1)
        return;
    SendEvent(EEvent::Activity_Close);
    ask::stopAutoFight();
});

// --- The contest between all ---

const Hear<SActivitySystemWorldOneRank> g_contest([](const auto& message) {
    SendEvent(EEvent::WorldOne_Rank, message);
});
const Hear<SActivitySystemWorldOneKillCount> g_kills([](const auto& message) {
    SendEvent(EEvent::WorldOne_KillNum, message);
});
// Until it begins, nobody can cast or walk.
const Hear<SActivitySystemWorldOneCanEnter> g_begin([](const SActivitySystemWorldOneCanEnter& message) {
    bool isFree = message.canSpell != 0;
    SendEvent(EEvent::Skill_Hide, !isFree);
    XJoyStickManager::SP().SetJoyStickCanHold(isFree, message.lastTime);
});

// --- Panels, and what windows show ---

const Hear<SActivitySystemRightActivityPanelInfo> g_panel([](const SActivitySystemRightActivityPanelInfo& message) {
    SendEvent(EEvent::Activity_RightPanelInfo, message.type, message.str, message.page, message.title,
              message.rowCount);
});
const Hear<SActivitySystemHideActivityPanel> g_panelShown([](const SActivitySystemHideActivityPanel& message) {
    SendEvent(EEvent::ClickActivityUI, message.isOpen == 1);
});
const Hear<SActivitySystemSendVipExpJadeTimes> g_jades([](const SActivitySystemSendVipExpJadeTimes& message) {
    SendEvent(EEvent::SetVipJadeTimes, message.times);
});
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
