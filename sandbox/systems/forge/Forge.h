// What the systems of the forge share: the gear that a player wears, and how he hears what has become of it.
//
//     Item* piece = FindWorn(*session.player, request.itemGuid);
//     if (!piece || TakeRefusal(*session.player))
//         return;
//     ++piece->strength;
//     TellChanged(session, *piece);
#pragma once

#include "sandbox/systems/items/Belongings.h"

namespace sandbox {

// One item of each type.
std::vector<Item>& WornBy(const Player& player);
// None when he doesn't wear it. It keeps its place until he puts something on or off.
Item* FindWorn(const Player& player, uint64_t series);

// The player gets the whole record, and the strength that the piece gives him now.
void TellChanged(Session& session, const Item& piece);

// The command "refuse" has asked for it: the forge's next request changes nothing. True once.
bool TakeRefusal(const Player& player);

} // namespace sandbox
