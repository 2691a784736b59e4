// Which pieces can be strengthened, and whether the player can pay for it.
#pragma once

#include "client/items/XItemManager.h"
#include "tables/XCfgStrengthenConsume.h"

namespace client {

// The next step of a piece: what it costs, and the experience that the next level takes. None beyond the tables.
const XCfgStrengthenConsume* NextStep(const XUserItem& piece);
bool CanPay(const XCfgStrengthenConsume& step);
// It has yet to reach its highest level.
bool CanGrow(const XUserItem& piece);
// It can grow, and he can pay for the next step.
bool CanStrengthen(const XUserItem& piece);

} // namespace client
