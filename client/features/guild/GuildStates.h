// The numbers by which the server, events and scripts speak of guilds.
#pragma once

namespace client {

// What a member is in his guild.
enum class GuildMemberPos {
    GuildCommon = 0,
    GuildQiShiTuanZhang = 1,
    GuildJinWeiDuiZhang = 2,
    GuildDaZhangLao = 3,
    GuildAssistLeader = 4,
    GuildLeader = 5
};

// The pages of the guild's window, as GuildStateChange names them. GuildPages.h tells how a page joins.
enum class EGuildState {
    InitialGuild = 0,
    CreateGuild = 1,
    AddGuild = 2, // all guilds, of which one can be joined
    MyGuildInfo = 3,
    GuildMember = 4,
    GuildCheck = 5, // who wants to join
    GuildEvent = 6, // the log
    GuildStore = 7,
    GuildActivity = 8,
    GuildMatches = 9, // no page: the ranking of the guild war is a window of its own
    GuildHall = 10,
    none = 11
};

// For scripts.
enum class EGuildConstant {
    eMAX_GUILD_SHOW_COUNT = 8,
    eMAX_GUILDMEM_SHOW_COUNT = 8,
    eMAX_GUILDAPPLY_SHOW_COUNT = 8,
    eApplyState_Normal = 1,
    eApplyState_Apply = 2,
    eGET_ALL_GUILD_INFO = 1,
    eGET_BAS_GUILD_INFO = 2,
    eGET_MEM_GUILD_INFO = 4,
    eGET_APY_GUILD_INFO = 8,
    ePlayerId_null = 0,
    MAX_GUILD_CONST = 3,
    MAX_GUILD_INTER = 3,
    MAX_PLAYER_NAME_LEN = 40,
    MAX_GUILD_APPLY_NUM = 50,
    MAX_GUILD_MEM_NUM = 50,
    eGUILD_CREATE_SUCCESS = 1,
    eGUILD_CREATE_FAILED = 2,
    eGUILD_REFUSALED_APPLY = 3,
    eGUILD_DISBAND_GUILD = 4,
    eCREATE_GUILD_MONEY = 100000,
    eGUILD_AGREE_JOIN = 1,
    eGUILD_REFUSAL_JOIN = 2,
    GJ_NORMAL = 1,
    GJ_BRAINMAN = 2,
    GJ_HEADER = 3,
    eGUILDINFO_SELECT_PAGE_MEM = 0,
    eGUILDINFO_SELECT_PAGE_APPLY = 3,
    eGUILDMaintain_SELECT_PAGE_ANNO2 = 0,
    eGUILDMaintain_SELECT_PAGE_ANNO1 = 1
};

} // namespace client
