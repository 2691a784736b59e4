// The player's guild.
#pragma once

#include <cstdint>

#include "client/core/Question.h"
#include "engine/objects/description/Value.h"

namespace client::ask {

inline constinit Question<bool()> isInGuild{"isInGuild"};
inline constinit Question<uint32_t()> guildLeader{"guildLeader"};
inline constinit Question<bool(uint32_t actorId)> isGuildMemberOnline{"isGuildMemberOnline"};
// The guild's window opens at those who want to join.
inline constinit Question<void()> openGuildAtApplicants{"openGuildAtApplicants"};
// The main screen tells of the guild war.
inline constinit Question<bool()> showsGuildWar{"showsGuildWar"};

// --- Its warehouse, which has goods of its own, too, and exchanges them ---
inline constinit Question<bool()> isGuildStoreOpen{"isGuildStoreOpen"};
inline constinit Question<Value(int index)> guildStoreItem{"guildStoreItem"};
inline constinit Question<bool(int itemId)> isGuildsOwnGood{"isGuildsOwnGood"};
inline constinit Question<void(int itemId)> exchangeGuildGood{"exchangeGuildGood"};

} // namespace client::ask
