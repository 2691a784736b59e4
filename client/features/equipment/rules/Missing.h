// Leads the player to where he can get what a step takes. While nobody can guide him, a tip names what is missing.
#pragma once

namespace client {

enum class Award { Item = 0, Coins = 6, Yuanbao = 15 }; // as the guide counts them

void GuideToGet(Award award, int item = 0);

} // namespace client
