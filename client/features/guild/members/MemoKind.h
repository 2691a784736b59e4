// The two texts of a guild, as the request that changes them names them.
#pragma once

#include <cstdint>

namespace client::MemoKind {

constexpr int8_t forMembers = 1;   // the notice
constexpr int8_t forEverybody = 2; // the declaration, in the list of all guilds

} // namespace client::MemoKind
