// What the client knows of the player's guild and of all others. It keeps what the server says, tells by events what
// has changed, and decides nothing; windows, item tips and scripts ask here.
//
//     if (auto guild = GuildManager::SP().GetGuildInfo())
//         name->SetText(guild->m_guildName);
//
// GuildHandler.cpp hears the server, GuildAnswers.cpp answers others. GuildManagerWarehouse.cpp has the warehouse,
// GuildManagerDeeds.cpp what the guild does together.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "client/core/data/NewDictionary.h"
#include "client/core/Singleton.h"
#include "client/core/time/DateTime.h"
#include "client/features/guild/GuildRecords.h"
#include "client/features/guild/GuildStates.h"
#include "client/features/guild/StoreFilters.h"
#include "client/items/IndexItem.h"
#include "protocol/Guild.h"

namespace client {

class XGameObject;

class GuildManager : public XSingleton<GuildManager> {
    DESCRIBED(GuildManager, Object)

public:
    using Item = std::shared_ptr<XUserItem>;
    using Info = std::shared_ptr<GuildBaseInfo>;
    using Member = SGuildMemberListResp::memeberAttr_t;
    using Guild = SGuildGetGuildListResp::guildInfo_t;
    using Applicant = SGuildApplyJoinGuildResp::data_t;
    using LogEntry = SGuildEventLogResp::logData_t;
    using WarRank = SGuildSendGuildWarDonationRank::ranks_t;

    GuildManager();
    void Reset(); // another character comes

    // --- The player's guild ---
    Info GetGuildInfo() const; // none while he has no guild
    bool IsEnterGuild() const { return m_guildInfo != nullptr; }
    void GetMyGuildInfo(); // asks for it, and the window for its members
    void CreateGuildResult(const SGuildCreateGuildResp& message);
    void GuildInfoResp(const SGuildGuildInfoResp& message);
    void SetGuildAutoCheckFlag(uint8_t isAutoJoin);
    void OnLeaveGuild(bool result);
    void GuildGroupMsg(const SGuildGuildGroupMsgResp& message);

    // --- Members ---
    void MemberListResp(const SGuildMemberListResp& message);
    const std::vector<Member>& GetMemberList() const { return m_memberList; }
    bool IsMeInGuild() const { return !m_memberList.empty(); }
    std::vector<Member> GetMemberItemByPos(GuildMemberPos pos) const;
    bool isMemOnLine(uint32_t id) const;
    std::string getCutLeaderName(); // empty without one; the guild's record gets it, too

    static bool IsMe(uint32_t actorID);
    static bool IsHeInMyGuild(XGameObject* pChar);
    uint8_t GetMeSocial() const; // the player's GuildMemberPos; common for who isn't in the list
    bool IsMeLeader() const;     // or his assistant
    bool IsMeGuildMainLeader() const;

    static std::string GetMemberPosStr(GuildMemberPos pos);    // what a position is called
    static std::string GetMemberPosDecStr(GuildMemberPos pos); // and what it is for

    // --- Who has joined, until he is greeted ---
    void AddOrDelMemInfo(const SGuildAddOrDelMemInfoResp& message);
    void AddMember(const MemberNode& node); // once for each name
    std::vector<MemberNode>& NewMemberArray() { return _NewMemberArray; }
    void CleanMemberArray() { _NewMemberArray.clear(); }

    // --- Who wants to join ---
    void ApplyJoinGuildResp(const SGuildApplyJoinGuildResp& message);
    const std::vector<Applicant>& GetApplyList() const { return m_applyList; }
    void RemoveApplyItem(uint64_t handle);
    void RemoveApplicant(uint32_t id); // who isn't there may have the handle 0, as others do
    bool isHasNewJoin = false;         // somebody of whom the player hasn't seen that he applied
    void NoteApplicantsAsSeen();
    // The window opens at them once.
    bool IsOpenShowCheck() const { return m_isOpenViewShowCheck; }
    void SetOpenShowCheck(bool isShow) { m_isOpenViewShowCheck = isShow; }

    // --- All guilds, and the log of his own ---
    void GetGuildListResp(const SGuildGetGuildListResp& message);
    const std::vector<Guild>& Guilds() const { return m_guildList; }
    // The same for scripts, by rank; of several with one rank, those behind the first have keys above all ranks.
    NewDictionary GetGulidList() const;
    void EventLogResp(const SGuildEventLogResp& message);
    const std::vector<LogEntry>& GetLogList() const { return m_logList; }

    // --- The warehouse ---
    // It comes in pages of 200 things, the first of which begins it anew.
    void GetGuildStoreListResp(const SGuildGetGuildStoreListResp& message);
    void ReSetShowStoreList();
    // As it is shown: first what the guild always offers, then the gear of its members in the order of a tidy bag.
    const std::vector<GuildStoreData>& ShowDataList() const { return m_showDataList; }
    Item GetStoreData(int index) const; // none beyond the end
    int getStoreLength() const { return static_cast<int>(m_showDataList.size()); }
    static std::vector<int> getGuildDefaultGood(); // the kinds of things that it always offers
    static bool IsDefaultGood(int itemId);
    // What a ticked box leaves over.
    static bool Passes(const XCfgItem& row, GuildStoreCheckFlag filter);

    // While its page is seen, slots and item tips deal with the guild and not with the player's own bank.
    bool IsGuildStoreOpen() const { return m_isGuildStoreOpen; }
    void SetGuildStoreOpen(bool isOpen) { m_isGuildStoreOpen = isOpen; }

    // --- What he could give: unbound gear from his bag that is good enough ---
    struct Floor {
        int equipLevel, quality;
    };
    static std::optional<Floor> GivenFloor(); // none when the tables lack it, and nothing is good enough
    void SetGuildList();                      // looks into his bag again
    IndexItem GetPackData(int index) const;   // without an item beyond the end
    const std::vector<IndexItem>& GetPackDataDic() const { return m_packDataDic; }
    int GetPackCount() const { return static_cast<int>(m_packDataDic.size()); }
    void ClearPackDic() { m_packDataDic.clear(); }
    void UpdatePackItem(const Item& data); // a new record of a thing that is in the list

    // --- What the guild does together ---
    void SetGuildActivityLeftTime(const SGuildGetActivityItemLeftTimeResp& message);
    uint32_t GetActivityItemLeftTime(int id) const; // in seconds, as the server last said

    static bool isTimeToOpenBoss(); // from eight to ten in the evening, where the player is
    bool isGuildBossChallenging() const { return guildBossState == 1; }
    void SetGuildBossState(int state);
    void showMesToPlayer(); // that the boss is being fought
    int guildBossState = 0;
    bool isMainInit = false, isShowGuildBossTip = false;

    // The daily pay: 0 while it waits, 1 once he has fetched it, -1 before the server has told.
    void SetOffLineTime(int result);
    bool offLineTimeIsGeted() const { return getOffLineTimeFlag == 1; }
    int getOffLineTimeFlag = -1;
    // Scripts know of something that he could learn. They are asked once in a frame.
    bool IsCheckGuildSkillShowRedTip();

    // --- The guild war ---
    void SetGuildWarDonationRank(const SGuildSendGuildWarDonationRank& message);
    const std::vector<WarRank>& GetGuildWarRank() const { return m_guildWarRank; }
    static void StartGuildWar();
    static void EndGuildWar();
    bool IsShowGuide() const; // an officer could still sign the guild up
    static bool IsTodayOpenGuildWar();
    static std::string GetOpenTime(); // when the next one begins; empty when the tables name no day
    static std::string GetOpenTimeStr(const DateTime& dateTime, const std::string& time); // a day, and a time of it
    int16_t m_myGuildWarRank = 0;
    uint32_t m_myGuildWarPoint = 0;
    uint8_t m_myGuildWarApply = 0;       // as the server sends it
    bool m_IsShowGuildMainIcon = false;  // the main screen tells of the war
    bool IsShowGuildWarRanklist = false; // the window opens at the ranking, until a script clears this
    int m_occupyDays = 0;                // both are for scripts
    std::string m_occupyGuildName;

private:
    void OnGuildCheckUpdate(int, Arguments args);
    void OnShowGuildRankList(int, Arguments) { IsShowGuildWarRanklist = true; }
    void checkShowMesToPlayer(int, Arguments);
    void ShowOffLineDot(int, Arguments);
    void Forget(); // all that concerns one guild
    const Member* Me() const;

    Info m_guildInfo;
    std::vector<Member> m_memberList;
    std::vector<MemberNode> _NewMemberArray;
    std::vector<Applicant> m_applyList;
    bool m_isOpenViewShowCheck = false;
    std::vector<Guild> m_guildList;
    std::vector<LogEntry> m_logList;

    std::map<std::pair<int, size_t>, GuildStoreData> m_storeDataDic; // by page and place
    std::vector<GuildStoreData> m_showDataList;
    std::vector<IndexItem> m_packDataDic;
    bool m_isGuildStoreOpen = false;

    std::map<int, uint32_t> m_guildActivityDic;
    int64_t m_skillTipFrame = -1;
    bool m_skillTip = false;
    std::vector<WarRank> m_guildWarRank;
};

} // namespace client
