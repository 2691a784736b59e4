// What people ask of players: one main quest after another, by the table Quest.
#pragma once

#include "sandbox/world/Figure.h"

namespace client {
class XCfgQuest;
}

namespace sandbox {

// The last main quest that somebody has behind him; 0 is none.
int LastQuest(const Player& player);
// The last one that he has agreed to do, done or not; 0 is none.
int LatestQuest(const Player& player);
// He has to reach a higher level before the next one is open to him.
bool IsBetweenQuests(const Player& player);
// The one that he has agreed to do; none once it is done.
const client::XCfgQuest* OpenQuest(const Player& player);
// He has done such a deed; `Count` tells it (Deeds.h).
void NoteDeed(Player& player, int deed, int times);

} // namespace sandbox
