// What the title that comes with a VIP level is worth to the player.
#pragma once

#include "engine/widgets/text/Label.h"
#include "tables/XCfgTitle.h"

namespace client {

// The fight power that its attributes add to the player's class.
float HandleAttackValue(const XCfgTitle& title);
// In words; empty when there is no such title. Only the lower 16 bits of its number count.
void ShowTitleAttack(Label* label, int titleId);

} // namespace client
