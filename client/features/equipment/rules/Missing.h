// What steps of the forge cost, and where the player can get it.
#pragma once

#include <cstdint>

namespace client {

enum class Award { Item = 0, Coins = 6, BoundYuanbao = 7, Yuanbao = 15 }; // as the guide counts them

void GuideToGet(Award award, int item = 0);
// Of money. It may be more than attributes elsewhere can hold.
int64_t Owned(Award money);

} // namespace client
