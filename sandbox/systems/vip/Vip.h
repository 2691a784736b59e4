// VIPs. A card gives a level for its days; points bring one that stays.
#pragma once

#include "sandbox/server/State.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

// Also to somebody who is away.
void AddVipPoints(State& state, uint64_t character, int points);

// The first value that his level has in a row of XCfgVipPrivilege, by enVipPrivilege; 0 without that row.
float PrivilegeOf(const Player& player, int privilege);

// As long as a card or a trial lasts.
bool IsVip(const Player& player);

// What cards for a trial and gold bricks do. False, and he is told why, when he can't use them now.
bool TryVip(Session& session);
bool SellGoldBrick(Session& session);

} // namespace sandbox
