/*
 * Turns the server's guild messages into stored lists and one shared guild record, and sends
 * events when they change. Whether m_guildInfo is null decides the path: the first record of a
 * guild also brings requests for members and warehouse, while a later one overwrites it in place.
 * The member list, once it names the player, also writes his position into the record. Leaving a
 * guild and changing the character both run through Forget, so a new field that belongs to one
 * guild must be cleared there.
 */
#include "client/features/guild/GuildManager.h"

#include <algorithm>

#include "client/app/LoginHandlerImpl.h"
#include "client/core/ask/GameText.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

const Forgets g_guild(Forgetting::Guild, [] { GuildManager::SP().Reset(); });

struct PositionTexts {
    GuildMemberPos pos;
    int name, description; // 0: as those of a common member
};
// The common member's row must stay first, for TextOf falls back on positions[0].
constexpr PositionTexts positions[] = {
    {GuildMemberPos::GuildCommon, 5063, 13230},       {GuildMemberPos::GuildQiShiTuanZhang, 5067, 13229},
    {GuildMemberPos::GuildJinWeiDuiZhang, 5068, 0},   {GuildMemberPos::GuildDaZhangLao, 5064, 0},
    {GuildMemberPos::GuildAssistLeader, 5065, 13228}, {GuildMemberPos::GuildLeader, 5066, 13227},
};

// Falls back both for a position that has no row and for a text of 0: GuildDaZhangLao has its own
// name, 5064, but its description of 0 becomes 13230.
std::string TextOf(GuildMemberPos pos, int PositionTexts::*text) {
    const auto* position = std::ranges::find(positions, pos, &PositionTexts::pos);
    bool hasOwn = position != std::end(positions) && position->*text != 0;
    return ask::text(hasOwn ? position->*text : positions[0].*text);
}

} // namespace

GuildManager::GuildManager() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &GuildManager::OnGuildCheckUpdate}, {EEvent::Guild_ClickCheckBox});
    events.AddHandler({this, &GuildManager::OnShowGuildRankList}, {EEvent::Guild_ShowGuildRankList});
    events.AddHandler({this, &GuildManager::checkShowMesToPlayer}, {EEvent::Main_Player_Inited});
    events.AddHandler({this, &GuildManager::ShowOffLineDot}, {EEvent::MainPlayer_EnterGame}); // all dots went out
}

// Beyond Forget it clears what outlives a change of guild, such as the list of all guilds and the
// war's ranking.
void GuildManager::Reset() {
    Forget();
    m_guildList.clear();
    m_guildActivityDic.clear();
    m_isOpenViewShowCheck = isMainInit = IsShowGuildWarRanklist = false;
    m_guildWarRank.clear();
}

void GuildManager::Forget() {
    LoginHandlerImpl::SP().GuildName.clear();
    // Only the manager's share is dropped; whoever still holds the record keeps the old one alive,
    // and the next guild gets a new object.
    m_guildInfo = nullptr;
    m_memberList.clear();
    _NewMemberArray.clear();
    m_applyList.clear();
    isHasNewJoin = false;
    m_logList.clear();
    m_storeDataDic.clear();
    m_showDataList.clear();
    m_packDataDic.clear();
    m_isGuildStoreOpen = false;
    guildBossState = 0;
    isShowGuildBossTip = false;
    m_myGuildWarRank = 0;
    m_myGuildWarPoint = 0;
    m_myGuildWarApply = 0;
    m_IsShowGuildMainIcon = false;
    // Must be set before the call below, which lights the dot only at 0; -1 puts it out.
    getOffLineTimeFlag = -1;
    ShowOffLineDot(0, {});
}

// --- The player's guild ---

GuildManager::Info GuildManager::GetGuildInfo() const {
    // A record whose m_isExist is 1 is hidden here, while IsEnterGuild looks at the pointer alone.
    return m_guildInfo && m_guildInfo->m_isExist != 1 ? m_guildInfo : nullptr;
}

void GuildManager::GetMyGuildInfo() {
    GuildFunction::GuildInfoReq();
    SendEvent(EEvent::GuildStateChange, EGuildState::GuildMember);
}

void GuildManager::CreateGuildResult(const SGuildCreateGuildResp& message) {
    if (message.errCode == 0)
        GetMyGuildInfo();
}

void GuildManager::GuildInfoResp(const SGuildGuildInfoResp& message) {
    // Any value but 0 means no guild. A record still held is then given up as if he had left;
    // without one nothing happens.
    if (message.isExist != 0) {
        if (m_guildInfo)
            OnLeaveGuild(true);
        return;
    }
    // Kept in a variable because the record exists by the time of the last check below.
    bool isNew = !m_guildInfo;
    if (isNew) {
        GuildFunction::ShowUserJoinGuildApply();
        GuildFunction::MemberListReq();
        GuildFunction::GetGuildStoreItemListReq();
        m_guildInfo = std::make_shared<GuildBaseInfo>();
    }
    *m_guildInfo = GuildBaseInfo(message);                       // in place, for scripts that hold it
    LoginHandlerImpl::SP().GuildName = m_guildInfo->m_guildName; // platforms are told of it
    SendEvent(EEvent::GuildInfoUpdate);
    GuildFunction::GetGuildWarDonationRank();
    if (isNew && isMainInit)
        showMesToPlayer(); // the boss may have been told of before
}

void GuildManager::SetGuildAutoCheckFlag(uint8_t isAutoJoin) {
    if (m_guildInfo)
        m_guildInfo->m_isAutoJoin = isAutoJoin;
    SendEvent(EEvent::Guild_SetAutoCheckFlag);
}

void GuildManager::OnLeaveGuild(bool result) {
    if (!result)
        return;
    // Comes before the events, so that their listeners already find no guild.
    Forget();
    // The main screen's icons would lead to what isn't there any more.
    SendEvent(EEvent::GuildApplyTip, false);
    SendEvent(EEvent::New_Member_Join, false);
    SendEvent(EEvent::Guild_GuildWar_TipShow);
    SendEvent(EEvent::GuildStateChange, EGuildState::AddGuild);
}

// The news of one's own acceptance.
void GuildManager::GuildGroupMsg(const SGuildGuildGroupMsgResp& message) {
    if (!IsMe(message.id))
        return;
    GetMyGuildInfo();
    GuildFunction::MemberListReq();
}

// --- Members ---

void GuildManager::MemberListResp(const SGuildMemberListResp& message) {
    m_memberList.assign(message.memeberAttr.begin(), message.memeberAttr.end());
    SendEvent(EEvent::MyGuildMemberListUpdate);
    // If the list lacks the player, or the record hasn't come yet, no status is written.
    if (const Member* me = Me(); me && m_guildInfo)
        m_guildInfo->m_status = static_cast<int8_t>(me->socialStatus);
}

// Returns copies in the list's order, which stay valid when the next list replaces this one.
std::vector<GuildManager::Member> GuildManager::GetMemberItemByPos(GuildMemberPos pos) const {
    std::vector<Member> members;
    std::ranges::copy_if(m_memberList, std::back_inserter(members),
                         [pos](const Member& member) { return member.socialStatus == static_cast<int>(pos); });
    return members;
}

bool GuildManager::isMemOnLine(uint32_t id) const {
    constexpr int online = 1;
    auto member = std::ranges::find(m_memberList, id, &Member::id);
    return member != m_memberList.end() && member->state == online;
}

std::string GuildManager::getCutLeaderName() {
    std::vector<Member> leaders = GetMemberItemByPos(GuildMemberPos::GuildLeader);
    if (leaders.empty())
        return {};
    std::string name(leaders[0].name);
    if (m_guildInfo) {
        m_guildInfo->m_leaderName = name;
        m_guildInfo->m_leaderID = static_cast<int>(leaders[0].id);
    }
    return name;
}

// False as long as there is no main player.
bool GuildManager::IsMe(uint32_t actorID) {
    XMainPlayer* player = XMainPlayer::Get();
    return player && player->DynamicAttrs().GetUInt(EPD::PROP_ENTITY_ID) == actorID;
}

bool GuildManager::IsHeInMyGuild(XGameObject* pChar) {
    XMainPlayer* player = XMainPlayer::Get();
    int guild = player ? player->DynGet(EPD::PROP_ACTOR_GUILD_ID) : 0;
    // The test for 0 keeps two characters without a guild from counting as fellows.
    return pChar && guild != 0 && pChar->DynGet(EPD::PROP_ACTOR_GUILD_ID) == guild;
}

// The pointer leads into m_memberList and dangles once MemberListResp or Forget changes that, so
// don't keep it.
const GuildManager::Member* GuildManager::Me() const {
    auto me = std::ranges::find_if(m_memberList, [](const Member& member) { return IsMe(member.id); });
    return me == m_memberList.end() ? nullptr : &*me;
}

uint8_t GuildManager::GetMeSocial() const {
    const Member* me = Me();
    return me ? me->socialStatus : 0;
}

bool GuildManager::IsMeLeader() const {
    // Relies on the leader's value being above the assistant's in GuildMemberPos.
    return GetMeSocial() >= static_cast<int>(GuildMemberPos::GuildAssistLeader);
}

bool GuildManager::IsMeGuildMainLeader() const {
    return GetMeSocial() == static_cast<int>(GuildMemberPos::GuildLeader);
}

std::string GuildManager::GetMemberPosStr(GuildMemberPos pos) {
    return TextOf(pos, &PositionTexts::name);
}

std::string GuildManager::GetMemberPosDecStr(GuildMemberPos pos) {
    return TextOf(pos, &PositionTexts::description);
}

// --- Who has joined ---

void GuildManager::AddOrDelMemInfo(const SGuildAddOrDelMemInfoResp& message) {
    constexpr uint8_t joined = 1;
    // Joining and leaving alike fetch the whole list again; only a joiner other than the player
    // goes on to be greeted.
    GuildFunction::MemberListReq();
    if (!m_guildInfo)
        GetMyGuildInfo();
    if (message.type == joined && !IsMe(message.id))
        AddMember({std::string(message.name), message.job, message.circle, message.level, message.fightPower});
}

void GuildManager::AddMember(const MemberNode& node) {
    if (std::ranges::find(_NewMemberArray, node.Name, &MemberNode::Name) != _NewMemberArray.end())
        return;
    _NewMemberArray.push_back(node);
    SendEvent(EEvent::New_Member_Join, true);
}

// --- Who wants to join ---

void GuildManager::ApplyJoinGuildResp(const SGuildApplyJoinGuildResp& message) {
    m_applyList.assign(message.data.begin(), message.data.end());
    if (m_applyList.empty())
        NoteApplicantsAsSeen(); // others have answered them, or he is no officer any more
    SendEvent(EEvent::GuildApplyListUpdate);
}

void GuildManager::NoteApplicantsAsSeen() {
    // Clears the flag and reads its old value in one step, so the event goes out only if it was
    // set.
    if (std::exchange(isHasNewJoin, false))
        SendEvent(EEvent::GuildApplyTip, false);
}

void GuildManager::RemoveApplyItem(uint64_t handle) {
    std::erase_if(m_applyList, [handle](const Applicant& applicant) { return applicant.hHandle == handle; });
}

void GuildManager::RemoveApplicant(uint32_t id) {
    std::erase_if(m_applyList, [id](const Applicant& applicant) { return applicant.nActorId == id; });
}

// --- All guilds, and the log ---

void GuildManager::GetGuildListResp(const SGuildGetGuildListResp& message) {
    m_guildList.assign(message.guildInfo.begin(), message.guildInfo.end());
    SendEvent(EEvent::GuildListUpdate);
}

NewDictionary GuildManager::GetGulidList() const {
    // Ends up one above the highest rank, so a spare key can't meet a rank further on. Ranks 1, 2,
    // 2 and 5 give free = 6, and the second guild of rank 2 gets key 6.
    uint32_t free = 0;
    for (const Guild& guild : m_guildList)
        free = std::max(free, guild.rank + 1);
    NewDictionary byRank;
    for (const Guild& guild : m_guildList)
        byRank.Add(byRank.ContainsKey(guild.rank) ? free++ : guild.rank, guild);
    return byRank;
}

// Unlike the guild list, the log is stored without an event.
void GuildManager::EventLogResp(const SGuildEventLogResp& message) {
    m_logList.assign(message.logData.begin(), message.logData.end());
}

} // namespace client
