// What the game server says about dungeons and their bosses.
#include <algorithm>
#include <cmath>
#include <limits>

#include "client/core/XEventManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/scene/XFuBenManger.h"
#include "engine/objects/Frame.h"
#include "protocol/Boss.h"
#include "protocol/FuBen.h"

namespace client {

namespace {

// --- The one in which the player is ---

void OnLeft(int dungeon) {
    // Shared by both messages that end a stay: a start with dungeon 0, and a quit.
    ask::stopAutoFight();
    SendEvent(EEvent::Quest_MainQuestFuben, dungeon);
}

const Hear<SFuBenStartFuBen> g_begins([](const SFuBenStartFuBen& message) {
    XFuBenManger& dungeons = XFuBenManger::SP();
    // Dungeon 0 means that the player is in none. The stored number still names the one he left,
    // so it must be used before the next assignment replaces it.
    if (message.fubenId == 0)
        OnLeft(dungeons.FubenId);
    dungeons.FubenId = message.fubenId;
    SendEvent(EEvent::Fuben_Enter, message.fubenId);
});
const Hear<SFuBenQuitInfo> g_left([](const SFuBenQuitInfo& message) {
    // Cleared before the events, so whoever hears of the leaving finds no current dungeon; the
    // number of the old one comes from the message instead.
    XFuBenManger::SP().FubenId = 0;
    SendEvent(EEvent::Fuben_Leave, message.fubenId);
    OnLeft(message.fubenId);
});
const Hear<SFuBenFuBenLeftTime> g_ends([](const SFuBenFuBenLeftTime& message) {
    // LeftTime holds the moment of the end, not the seconds that remain: at 100.4 with 60 left it
    // becomes 160. The sum is made in 64 bits and then capped, so a huge rest can't wrap around to
    // a negative time.
    int64_t end = static_cast<int64_t>(std::nearbyint(Frame::Time())) + message.leftTime;
    XFuBenManger::SP().LeftTime = static_cast<int>(std::min<int64_t>(end, std::numeric_limits<int>::max()));
});
const Hear<SFuBenFuBenEndTimeTipResp> g_endsSoon([](const SFuBenFuBenEndTimeTipResp& message) {
    XFuBenManger::OnFubenEndTimeTip(message.restTime, std::string(message.tips));
});
const Hear<SFuBenFightEncourgeOpenResq> g_encouragement([](const SFuBenFightEncourgeOpenResq& message) {
    // The event carries true as soon as one offer isn't at its top; an empty list gives false.
    XFuBenManger::SP().SetFightEncourgeGroupId({message.data.begin(), message.data.end()});
    SendEvent(EEvent::Show_FightEncourge,
              std::ranges::any_of(message.data, [](const auto& offer) { return offer.isTop != 1; }));
});

// --- All of them ---

const Hear<SFuBenSendFubenStateResp> g_state([](const SFuBenSendFubenStateResp& message) {
    XFuBenManger::SP().SetFubenState(message.fubenId, message.state);
});
const Hear<SFuBenGetFinishLeastTimeResp> g_bestTimes([](const SFuBenGetFinishLeastTimeResp& message) {
    XFuBenManger::SP().SetFuBenFinishLeastTime(message);
});
const Hear<SFuBenGetMyFinishLeastTime> g_ownTimes([](const SFuBenGetMyFinishLeastTime& message) {
    XFuBenManger::SP().SetFuBenMyFinishLeastTime(message);
});

// --- The search for companions ---

const Hear<SFuBensSendServerMatchQueue> g_search([](const SFuBensSendServerMatchQueue& message) {
    constexpr int done = 1, begins = 1, ends = 2;
    // A failed request or an unknown type leaves the state as it is and sends no event.
    if (message.result != done || (message.type != begins && message.type != ends))
        return;
    XFuBenManger::SP().m_isTeamMatching =
        message.type == begins ? TeamMatchType::isMatching : TeamMatchType::DefaultType;
    SendEvent(EEvent::Fuben_UpdateMatchStatus);
});
const Hear<SFuBenMatchSuccess> g_found([](const SFuBenMatchSuccess& message) {
    constexpr int found = 0, someIsReady = 1;
    // Someone's readiness only passes on new data, while a find also moves the state on from
    // searching. Other values of operateType are passed over.
    if (message.operateType == someIsReady) {
        SendEvent(EEvent::Fuben_UpdateTeamFubenData, message);
    } else if (message.operateType == found) {
        SendEvent(EEvent::Fuben_SetTeamFubenData, message);
        XFuBenManger::SP().m_isTeamMatching = TeamMatchType::SuccessNotReady;
    }
});
const Hear<SFuBenExitMatchWhenSuccess> g_givenUp([](const SFuBenExitMatchWhenSuccess&) {
    // The state is reset first, so that those who refresh on the events read that no search goes
    // on.
    XFuBenManger::SP().m_isTeamMatching = TeamMatchType::DefaultType;
    SendEvent(EEvent::Fuben_ExitServerMatchUI);
    SendEvent(EEvent::Fuben_UpdateMatchStatus);
});

// --- Sweeps, and the bosses' home ---

const Hear<SFuBenLieHunSaoDangResp> g_swept([](const SFuBenLieHunSaoDangResp& message) {
    SendEvent(EEvent::LieHunFubenSaoDangResult, message.count);
});

// Nothing is kept of this message or the next; their numbers go straight to the listeners.
const Hear<SBossSendBuyBossHomeTimeNotice> g_timeRunsOut([](const SBossSendBuyBossHomeTimeNotice& message) {
    SendEvent(EEvent::Boss_ShowBuyUI, message.leftTime);
});
const Hear<SBossSendLitmitBossTimes> g_timesLeft([](const SBossSendLitmitBossTimes& message) {
    SendEvent(EEvent::RefreshLimitBossTimes, message.remainTimes, message.totalTimes);
});

} // namespace

} // namespace client
