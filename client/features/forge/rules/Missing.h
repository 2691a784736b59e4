// What steps of the forge cost, and where the player can get it.
#pragma once

#include <cstdint>

namespace client {

// An AwardType of client/core/ask/Notices.h.
void GuideToGet(int award, int item = 0);
// Of money. It may be more than attributes elsewhere can hold.
int64_t Owned(int money);

} // namespace client
