// What the game server says about the activity in which the player takes part.
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/activities/ActivityRole.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/scene/joystick/XJoyStickManager.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Misc.h"

namespace client {

namespace {

// --- Its scene ---

const Hear<SMiscEnterActivityScene> g_activity([](const auto& message) {
    // Each line gets its own copy of the title, so it doesn't depend on the message. The numbers
    // become doubles, as ActivityRole holds them.
    std::vector<ActivityRole> lines;
    for (const auto& row : message.titleArray)
        lines.push_back({std::string(row.title), static_cast<double>(row.val)});
    SendEvent(EEvent::Activity_Start, std::string(message.activityName), message.restTime, lines,
              std::string(message.tip));
});
const Hear<SMiscChangeActivityProgress> g_progress([](const auto& message) {
    // Only numbers come here, without titles. Their position is all that tells them apart, so the
    // order of the message is kept.
    std::vector<int> values;
    for (const auto& row : message.valArray)
        values.push_back(row.val);
    SendEvent(EEvent::Activity_Change, values);
});
const Hear<SMiscChangeActivityInfo> g_info([](const auto& message) {
    SendEvent(EEvent::Activity_InfoChange, message.type, std::string(message.title), std::string(message.infoStr),
              message.pageIndex);
});
const Hear<SMiscSendActivityTips> g_tips([](const auto& message) {
    SendEvent(EEvent::ActivitySendActivityTips, std::string(message.tipStr));
});
const Hear<SMiscSendActivityRestTimeChange> g_restTime([](const auto& message) {
    // The bound has to come before the cast: -1 as an unsigned number would be 4294967295 seconds,
    // and so it becomes 0.
    SendEvent(EEvent::Activity_RestTime, static_cast<uint32_t>(std::max(message.seconds, 0)));
});
const Hear<SMiscSendActivitySetFubenArrow> g_leaveArrow([](const auto& message) {
    // The countdown for leaving, further down, raises the same event, so the later of the two
    // messages decides whether the arrow is seen.
    SendEvent(EEvent::Activity_LeaveArrow_StateChange, message.isShowArrow);
});
const Hear<SMiscCloseActivityWind> g_activityEnds([](const auto&) { SendEvent(EEvent::Activity_Close); });

const Hear<SMiscSendActivityCountDown> g_countDown([](const auto& message) {
    // The type decides which fields count. Types 5 and 6 only switch an arrow, and their seconds
    // and title are ignored. Type 1 uses everything. Any other type starts the plain countdown and
    // ignores isShowArrow.
    constexpr uint8_t toLeave = 1, toFight = 5, toDragon = 6;
    switch (message.type) {
    case toFight:
        return SendEvent(EEvent::HangUpArrow_StateChange, message.isShowArrow);
    case toDragon:
        return SendEvent(EEvent::DragonCallArrow_StateChange, message.isShowArrow);
    case toLeave:
        // XUTActivity listens to both events: it turns the seconds into an end on the server's
        // clock and passes that to the bar.
        SendEvent(EEvent::Activity_RightTop_CountDown, message.seconds, std::string(message.title));
        return SendEvent(EEvent::Activity_LeaveArrow_StateChange, message.isShowArrow);
    default:
        return SendEvent(EEvent::Activity_CountDown, message.seconds, std::string(message.title));
    }
});

// --- The tower ---

std::vector<std::string> Names(const auto& records, auto name) {
    // The second parameter points to a member, so one function serves records of different types
    // as long as a string can be built from that field. The order is kept, and no records give an
    // empty list.
    std::vector<std::string> names;
    for (const auto& record : records)
        names.emplace_back(record.*name);
    return names;
}

const Hear<SActivitySystemSendYHTowerRankName> g_towerRanks([](const SActivitySystemSendYHTowerRankName& message) {
    using Message = SActivitySystemSendYHTowerRankName;
    // Three separate lists go out in a fixed order: the two rankings, then the monsters.
    SendEvent(EEvent::Tower_RankNameBack, Names(message.Rank1Data, &Message::Rank1Data_t::RankName),
              Names(message.Rank2Data, &Message::Rank2Data_t::RankName),
              Names(message.MonsterData, &Message::MonsterData_t::MonsterName));
});
const Hear<SActivitySystemExitTowerResult> g_outOfTower([](const SActivitySystemExitTowerResult& message) {
    // With any result but 1 he hasn't left, so the activity stays open and the automatic fight
    // goes on.
    if (message.result != 1)
        return;
    SendEvent(EEvent::Activity_Close);
    ask::stopAutoFight();
});

// --- The contest between all ---

const Hear<SActivitySystemWorldOneRank> g_contest([](const auto& message) {
    // The whole message goes along here, so listeners have to know its protocol type.
    SendEvent(EEvent::WorldOne_Rank, message);
});
const Hear<SActivitySystemWorldOneKillCount> g_kills([](const auto& message) {
    SendEvent(EEvent::WorldOne_KillNum, message);
});
// Until it begins, nobody can cast or walk.
const Hear<SActivitySystemWorldOneCanEnter> g_begin([](const SActivitySystemWorldOneCanEnter& message) {
    // One value drives both: with 0 the skills are hidden and the joystick can't be held, and any
    // other value frees both.
    bool isFree = message.canSpell != 0;
    SendEvent(EEvent::Skill_Hide, !isFree);
    XJoyStickManager::SP().SetJoyStickCanHold(isFree, message.lastTime);
});

// --- The side panel ---

const Hear<SActivitySystemRightActivityPanelInfo> g_panel([](const SActivitySystemRightActivityPanelInfo& message) {
    SendEvent(EEvent::Activity_RightPanelInfo, message.type, message.str, message.page, message.title,
              message.rowCount);
});
const Hear<SActivitySystemHideActivityPanel> g_panelShown([](const SActivitySystemHideActivityPanel& message) {
    // Only 1 sends true. Every other value sends false.
    SendEvent(EEvent::ClickActivityUI, message.isOpen == 1);
});

} // namespace

DESCRIBE(ActivityRole) {
    FIELD(FormatStr);
    FIELD(Desc);
}

} // namespace client
