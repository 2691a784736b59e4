// What the guild does together: activities, the boss, the daily pay and the guild war.
#include <algorithm>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/script/LuaCalls.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgGuildWarConfig.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr double secondsOfDay = 24 * 60 * 60;

const XCfgGuildWarConfig* WarRules() {
    // Null, with an error logged, when the row is missing; callers must check for it.
    const XCfgGuildWarConfig* rules = XCfgGuildWarConfigMgr::SP().GetConfig(1);
    if (!rules)
        Helper::LogError("XCfgGuildWarConfig has no row 1");
    return rules;
}

// So many days from today on.
bool IsWarDay(const XCfgGuildWarConfig& rules, int days, const DateTime& day) {
    // `days` and `day` must mean the same date, since the first two tests count days and the third
    // takes the weekday. If OpenSvrSingDays is 7, open day 4 matches for days = 3. CombineDays
    // must be above 0, or a server at 0 would match whenever CombineSvrSingDays equals `days`.
    return GlobalData::OpenDay() == rules.OpenSvrSingDays() - days ||
           (GlobalData::CombineDays() > 0 && GlobalData::CombineDays() == rules.CombineSvrSingDays() - days) ||
           std::ranges::count(rules.WarOfWeeks(), day.DayOfWeek()) > 0;
}

} // namespace

// --- Activities ---

void GuildManager::SetGuildActivityLeftTime(const SGuildGetActivityItemLeftTimeResp& message) {
    // Each message replaces everything, so an activity that it leaves out has 0 seconds left.
    m_guildActivityDic.clear();
    for (const auto& activity : message.data)
        m_guildActivityDic[activity.id] = activity.leftTime;
    SendEvent(EEvent::Guild_Refresh_ActivityItem);
}

uint32_t GuildManager::GetActivityItemLeftTime(int id) const {
    auto activity = m_guildActivityDic.find(id);
    return activity == m_guildActivityDic.end() ? 0 : activity->second;
}

bool GuildManager::IsCheckGuildSkillShowRedTip() {
    // std::exchange notes the present frame and returns the one noted before; a second call in the
    // same frame finds them equal and takes the kept answer.
    if (std::exchange(m_skillTipFrame, Frame::Number()) != Frame::Number())
        m_skillTip = lua::GuildActivityManager::isShowSkillRedTip();
    return m_skillTip;
}

// --- The boss ---

bool GuildManager::isTimeToOpenBoss() {
    constexpr int opens = 20, closes = 22; // o'clock
    int hour = GlobalData::ServerDate().Hour();
    // 21:59 still counts, 22:00 doesn't.
    return hour >= opens && hour < closes;
}

void GuildManager::SetGuildBossState(int state) {
    guildBossState = state;
    SendEvent(EEvent::Event_Refresh_After_GuildBossStateChange);
    isShowGuildBossTip = isGuildBossChallenging();
    // Before the main player is ready the flag just waits for checkShowMesToPlayer.
    if (isMainInit)
        showMesToPlayer();
}

void GuildManager::showMesToPlayer() {
    constexpr int question = 14729;
    Info guild = GetGuildInfo();
    // The leader himself isn't asked. Outside the main scene the call simply ends; nothing here
    // repeats it later.
    if (!guild || !isShowGuildBossTip || IsMe(static_cast<uint32_t>(guild->m_leaderID)) ||
        !XSceneManager::SP().isMainScene())
        return;
    AskPlayer(ask::text(question), [] { SendEvent(EEvent::UI_Show, EUIPanel::eGuildBossUI); });
}

// A challenge that began before the player was there is told now, or as soon as his guild is known.
void GuildManager::checkShowMesToPlayer(int, Arguments) {
    showMesToPlayer();
    isMainInit = true;
    // Kept only while the guild is unknown, so that GuildInfoResp can still ask; with a guild
    // known it is cleared, and a later Main_Player_Inited doesn't repeat the question.
    isShowGuildBossTip = isShowGuildBossTip && !m_guildInfo;
}

// --- The daily pay ---

void GuildManager::SetOffLineTime(int result) {
    constexpr int fetched = 1, fetchedText = 13383;
    // The first report after -1 is mere state: from -1 to 1 nothing is said, from 0 to 1 he is
    // told.
    if (result == fetched && getOffLineTimeFlag != -1)
        Tell(ENotice_Type::ENoitce_Type_CenterTip, fetchedText);
    getOffLineTimeFlag = result;
    ShowOffLineDot(0, {});
    SendEvent(EEvent::Event_Refresh_After_GetOffTime);
}

void GuildManager::ShowOffLineDot(int, Arguments) {
    XIconTipManager::SP().Light(tagIconTip::enGuild, getOffLineTimeFlag == 0);
}

// --- The guild war ---

void GuildManager::SetGuildWarDonationRank(const SGuildSendGuildWarDonationRank& message) {
    constexpr uint8_t takesPart = 2;
    // Compares with the state of the message before, so it must come before m_myGuildWarApply is
    // overwritten: from 1 to 2 gives true, from 2 to 2 false.
    m_IsShowGuildMainIcon = message.state == takesPart && m_myGuildWarApply != takesPart;
    m_guildWarRank.assign(message.ranks.begin(), message.ranks.end());
    m_myGuildWarRank = message.myRank;
    m_myGuildWarPoint = message.donation;
    m_myGuildWarApply = message.state;
    SendEvent(EEvent::Guild_GuildWar_TipShow);
    SendEvent(EEvent::Guild_GuildWarRank_Update);
}

void GuildManager::StartGuildWar() {
    // The answer reaches SetGuildWarDonationRank, which sets icon, points and ranks.
    GuildFunction::GetGuildWarDonationRank();
}

void GuildManager::EndGuildWar() {
    GuildFunction::GetGuildWarDonationRank();
}

bool GuildManager::IsShowGuide() const {
    constexpr uint8_t signedUp = 1;
    return m_guildInfo && m_guildInfo->m_isExist == 0 &&
           m_guildInfo->m_status >= static_cast<int>(GuildMemberPos::GuildAssistLeader) &&
           m_myGuildWarApply != signedUp;
}

bool GuildManager::IsTodayOpenGuildWar() {
    const XCfgGuildWarConfig* rules = WarRules();
    return rules && IsWarDay(*rules, 0, GlobalData::ServerDate());
}

std::string GuildManager::GetOpenTime() {
    constexpr int farthest = 255; // days, which the table counts in one byte
    const XCfgGuildWarConfig* rules = WarRules();
    if (!rules)
        return {};
    std::string time(rules->FistTime());
    DateTime now = GlobalData::ServerDate();
    for (int days = 0; days <= farthest; ++days) {
        DateTime day = now.AddSeconds(days * secondsOfDay);
        // Compares as text, which needs the table's time in the same two-digit form: "09:30" is
        // before "20:00". Today drops out from the very minute of the start.
        bool isOver = days == 0 && now.ToText("HH:mm") >= time;
        if (!isOver && IsWarDay(*rules, days, day))
            return GetOpenTimeStr(day, time);
    }
    return {};
}

std::string GuildManager::GetOpenTimeStr(const DateTime& dateTime, const std::string& time) {
    constexpr int form = 11263;
    // The index is the day's number, Sunday 0 to Saturday 6; 11263 is left out because it is the
    // form above.
    constexpr int weekdays[] = {11262, 11264, 11265, 11266, 11267, 11268, 11269}; // from Sunday on
    return XStringManager::SP().Format(form, dateTime.Month(), dateTime.Day(), time,
                                       ask::text(weekdays[dateTime.DayOfWeek()]));
}

} // namespace client
