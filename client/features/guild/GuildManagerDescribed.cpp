// What scripts know of the guild, and the records that GuildManager keeps.
#include "client/core/data/StaticProperty.h"
#include "client/features/guild/GuildManager.h"
#include "client/world/entities/XGameObject.h"

namespace client {

GuildBaseInfo::GuildBaseInfo(const SGuildGuildInfoResp& message)
    : m_rank(message.rank), m_status(message.status), m_leaderID(message.leaderID), m_guildName(message.guildName),
      m_guildID(message.guildID), m_leaderName(message.leaderName), m_founderName(message.founderName),
      m_innterNotice(message.innterNotice), m_outerNotice(message.outerNotice), m_maxLevel(message.maxLevel),
      m_maxMemberCount(message.maxMemberCount), m_curMemberCount(message.curMemberCount),
      m_totalDonation(message.totalDonation), m_chatGroupId(message.chatGroupId), m_yuyinType(message.yuyinType),
      m_yuyinChannelId(message.yuyinChannelId), m_yuyinChannelDeclaration(message.yuyinChannelDeclaration),
      m_zhaojilingNum(message.zhaojilingNum), m_jijielingNum(message.jijielingNum), m_isAutoJoin(message.isAutoJoin),
      m_titleID(message.titleID), m_notice(message.notice), m_contribute(message.contribute), m_level(message.level),
      m_exp(message.exp), m_tanheNum(message.tanheNum), m_leaderLogoutDay(message.leaderLogoutDay),
      m_joinNeedLevel(message.joinNeedLevel), m_joinNeedPower(message.joinNeedPower), m_guildFund(message.guildFund),
      m_todayMyDonateCoin(message.todayMyDonateCoin), m_todayMyDonateYB(message.todayMyDonateYb) {}

DESCRIBE_ENUM(GuildMemberPos) {
    MEMBER(GuildCommon);
    MEMBER(GuildQiShiTuanZhang);
    MEMBER(GuildJinWeiDuiZhang);
    MEMBER(GuildDaZhangLao);
    MEMBER(GuildAssistLeader);
    MEMBER(GuildLeader);
}

DESCRIBE_ENUM(GuildStoreCheckFlag) {
    MEMBER(ShowExchange);
    MEMBER(ShowMyVocation);
    MEMBER(ShowNotFullGuild);
    MEMBER(ShowOnlineActor);
}

DESCRIBE_ENUM(EGuildState) {
    MEMBER(InitialGuild);
    MEMBER(CreateGuild);
    MEMBER(AddGuild);
    MEMBER(MyGuildInfo);
    MEMBER(GuildMember);
    MEMBER(GuildCheck);
    MEMBER(GuildEvent);
    MEMBER(GuildStore);
    MEMBER(GuildActivity);
    MEMBER(GuildMatches);
    MEMBER(GuildHall);
    MEMBER(none);
}

DESCRIBE_ENUM(EGuildConstant) {
    MEMBER(eMAX_GUILD_SHOW_COUNT);
    MEMBER(eMAX_GUILDMEM_SHOW_COUNT);
    MEMBER(eMAX_GUILDAPPLY_SHOW_COUNT);
    MEMBER(eApplyState_Normal);
    MEMBER(eApplyState_Apply);
    MEMBER(eGET_ALL_GUILD_INFO);
    MEMBER(eGET_BAS_GUILD_INFO);
    MEMBER(eGET_MEM_GUILD_INFO);
    MEMBER(eGET_APY_GUILD_INFO);
    MEMBER(ePlayerId_null);
    MEMBER(MAX_GUILD_CONST);
    MEMBER(MAX_GUILD_INTER);
    MEMBER(MAX_PLAYER_NAME_LEN);
    MEMBER(MAX_GUILD_APPLY_NUM);
    MEMBER(MAX_GUILD_MEM_NUM);
    MEMBER(eGUILD_CREATE_SUCCESS);
    MEMBER(eGUILD_CREATE_FAILED);
    MEMBER(eGUILD_REFUSALED_APPLY);
    MEMBER(eGUILD_DISBAND_GUILD);
    MEMBER(eCREATE_GUILD_MONEY);
    MEMBER(eGUILD_AGREE_JOIN);
    MEMBER(eGUILD_REFUSAL_JOIN);
    MEMBER(GJ_NORMAL);
    MEMBER(GJ_BRAINMAN);
    MEMBER(GJ_HEADER);
    MEMBER(eGUILDINFO_SELECT_PAGE_MEM);
    MEMBER(eGUILDINFO_SELECT_PAGE_APPLY);
    MEMBER(eGUILDMaintain_SELECT_PAGE_ANNO2);
    MEMBER(eGUILDMaintain_SELECT_PAGE_ANNO1);
}

DESCRIBE(GuildBaseInfo) {
    self.Constructor<>();
    FIELD(m_isExist);
    FIELD(m_rank);
    FIELD(m_status);
    FIELD(m_leaderID);
    FIELD(m_guildName);
    FIELD(m_guildID);
    FIELD(m_leaderName);
    FIELD(m_founderName);
    FIELD(m_innterNotice);
    FIELD(m_outerNotice);
    FIELD(m_maxLevel);
    FIELD(m_maxMemberCount);
    FIELD(m_curMemberCount);
    FIELD(m_totalDonation);
    FIELD(m_chatGroupId);
    FIELD(m_yuyinType);
    FIELD(m_yuyinChannelId);
    FIELD(m_yuyinChannelDeclaration);
    FIELD(m_zhaojilingNum);
    FIELD(m_jijielingNum);
    FIELD(m_isAutoJoin);
    FIELD(m_titleID);
    FIELD(m_notice);
    FIELD(m_contribute);
    FIELD(m_level);
    FIELD(m_exp);
    FIELD(m_tanheNum);
    FIELD(m_leaderLogoutDay);
    FIELD(m_joinNeedLevel);
    FIELD(m_joinNeedPower);
    FIELD(m_guildFund);
    FIELD(m_todayMyDonateCoin);
    FIELD(m_todayMyDonateYB);
}

DESCRIBE(GuildStoreData) {
    FIELD(item);
    FIELD(playerId);
    FIELD(nType);
    FIELD(nMoney);
    FIELD(playerName);
}

DESCRIBE(MemberNode) {
    self.Constructor<>();
    self.Constructor<const std::string&, int, int, int, int>();
    FIELD(Name);
    FIELD(Vocat);
    FIELD(Circle);
    FIELD(Level);
    FIELD(FightValue);
}

DESCRIBE(GuildManager) {
    METHOD(Sp);
    DescribeStatic<&GuildManager::SP>(self, "Instance");
    METHOD(Reset);

    FIELD(m_guildInfo);
    METHOD(GetGuildInfo);
    self.Property<&GuildManager::IsEnterGuild>("IsEnterGuild");
    METHOD(GetMyGuildInfo);
    METHOD(CreateGuildResult);
    METHOD(GuildInfoResp);
    METHOD(SetGuildAutoCheckFlag);
    METHOD(OnLeaveGuild);
    METHOD(GuildGroupMsg);

    METHOD(MemberListResp);
    METHOD(GetMemberList);
    METHOD(IsMeInGuild);
    METHOD(GetMemberItemByPos);
    METHOD(isMemOnLine);
    METHOD(getCutLeaderName);
    METHOD(IsMe);
    METHOD(IsHeInMyGuild);
    METHOD(GetMeSocial);
    METHOD(IsMeLeader);
    METHOD(IsMeGuildMainLeader);
    METHOD(GetMemberPosStr);
    METHOD(GetMemberPosDecStr);
    self.Function("SetMemberPos", [] {}); // these texts need no preparation
    self.Function("SetMemberPosDec", [] {});

    METHOD(AddOrDelMemInfo);
    METHOD(AddMember);
    self.Field<&GuildManager::_NewMemberArray>("NewMemberArray");
    METHOD(CleanMemberArray);

    METHOD(ApplyJoinGuildResp);
    METHOD(GetApplyList);
    METHOD(RemoveApplyItem);
    FIELD(isHasNewJoin);
    METHOD(IsOpenShowCheck);
    METHOD(SetOpenShowCheck);
    FIELD(m_isOpenViewShowCheck);

    METHOD(GetGuildListResp);
    METHOD(GetGulidList);
    METHOD(EventLogResp);
    METHOD(GetLogList);

    METHOD(GetGuildStoreListResp);
    METHOD(ReSetShowStoreList);
    METHOD(GetStoreData);
    METHOD(getGuildDefaultGood);
    METHOD(IsGuildStoreOpen);
    METHOD(SetGuildStoreOpen);
    FIELD(m_isGuildStoreOpen);
    METHOD(SetGuildList);
    self.Function("GetPackData", [](int index) {
        IndexItem entry = Sp().GetPackData(index);
        return entry.userItem ? Value(entry) : Value();
    });
    self.Function("GetPackDataDic", [] {
        NewDictionary entries;
        for (const IndexItem& entry : Sp().GetPackDataDic())
            entries.Add(entries.Count(), entry);
        return entries;
    });
    METHOD(GetPackCount);
    METHOD(ClearPackDic);
    METHOD(UpdatePackItem);

    METHOD(SetGuildActivityLeftTime);
    METHOD(GetActivityItemLeftTime);
    METHOD(isTimeToOpenBoss);
    self.Property<&GuildManager::isGuildBossChallenging>("isGuildBossChallenging");
    METHOD(showMesToPlayer);
    FIELD(guildBossState);
    FIELD(isMainInit);
    FIELD(isShowGuildBossTip);
    self.Property<&GuildManager::offLineTimeIsGeted>("offLineTimeIsGeted");
    FIELD(getOffLineTimeFlag);
    METHOD(IsCheckGuildSkillShowRedTip);

    METHOD(SetGuildWarDonationRank);
    METHOD(GetGuildWarRank);
    METHOD(StartGuildWar);
    METHOD(EndGuildWar);
    METHOD(IsShowGuide);
    METHOD(IsTodayOpenGuildWar);
    METHOD(GetOpenTime);
    self.Function("IsShowNextDay", [](const Value&, int, const Value&) { return false; });
    METHOD(GetOpenTimeStr);
    METHOD(OnGuildCheckUpdate);
    METHOD(OnShowGuildRankList);
    FIELD(m_myGuildWarRank);
    FIELD(m_myGuildWarPoint);
    FIELD(m_myGuildWarApply);
    FIELD(m_IsShowGuildMainIcon);
    FIELD(IsShowGuildWarRanklist);
    FIELD(m_occupyDays);
    FIELD(m_occupyGuildName);
}

} // namespace client
