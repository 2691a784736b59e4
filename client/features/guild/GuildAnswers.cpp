// What others want to know of the guild.
#include "client/core/ask/Guild.h"
#include "client/features/guild/GuildManager.h"

namespace client {

namespace {

// Goes by the member list, not the guild's record, so the answer stays no until that list has
// come.
const Answers g_isInGuild(ask::isInGuild, [] { return GuildManager::SP().IsMeInGuild(); });
// Searches the player's own guild only; an id that isn't in its list counts as offline.
const Answers g_isGuildMemberOnline(ask::isGuildMemberOnline,
                                    [](uint32_t actorId) { return GuildManager::SP().isMemOnLine(actorId); });
// Without a guild the answer is 0, so a caller needn't handle a null record.
const Answers g_guildLeader(ask::guildLeader, [] {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    return guild ? static_cast<uint32_t>(guild->m_leaderID) : 0;
});
// Only sets the flag; no window is opened here.
const Answers g_openGuildAtApplicants(ask::openGuildAtApplicants, [] { GuildManager::SP().SetOpenShowCheck(true); });
const Answers g_showsGuildWar(ask::showsGuildWar, [] { return GuildManager::SP().m_IsShowGuildMainIcon; });
const Answers g_isGuildStoreOpen(ask::isGuildStoreOpen, [] { return GuildManager::SP().IsGuildStoreOpen(); });
const Answers g_guildStoreItem(ask::guildStoreItem,
                               [](int index) { return Value(GuildManager::SP().GetStoreData(index)); });
const Answers g_isGuildsOwnGood(ask::isGuildsOwnGood, &GuildManager::IsDefaultGood);

} // namespace

} // namespace client
