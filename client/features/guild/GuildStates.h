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

// The pages of the guild's window, as GuildStateChange names them.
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
    GuildMatches = 9,
    GuildHall = 10,
    none = 11
};

} // namespace client
