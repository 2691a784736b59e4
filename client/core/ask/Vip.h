// What the player's VIP level brings.
#pragma once

#include <cstdint>

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<int()> vipLevel{"vipLevel"};
// What a level brings, as a share.
inline constinit Question<float(int privilege, int level)> vipPrivilege{"vipPrivilege"};
inline constinit Question<bool(int itemId)> vipAllowsItem{"vipAllowsItem", [](int) { return true; }};
// How often somebody of that level may have his health refilled.
inline constinit Question<uint32_t(uint32_t vipLevel)> healthRefills{"healthRefills"};

} // namespace client::ask
