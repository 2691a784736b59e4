// By what the pages of the guild sift their lists. The settings remember it.
#pragma once

#include "client/core/Question.h"

namespace client {

enum class GuildStoreCheckFlag {
    ShowExchange = 0,     // of the warehouse: what his contribution can buy
    ShowMyVocation = 1,   // and what is for his class
    ShowNotFullGuild = 2, // of the guilds that one can join
    ShowOnlineActor = 3   // of the members
};

namespace ask {
inline constinit Question<bool(GuildStoreCheckFlag kind)> isCheckInGuildUI{"isCheckInGuildUI"};
inline constinit Question<void(bool isTicked, GuildStoreCheckFlag kind)> setGuildStoreUICheckValue{
    "setGuildStoreUICheckValue"};
} // namespace ask

} // namespace client
