// The ladder of ranks that the player climbs. Each step takes things from his bag and needs some fight power.
#pragma once

#include "tables/XCfgTouxian.h"

namespace client::ranks {

// None before he has one.
const XCfgTouxian* Own();
// None above the highest.
const XCfgTouxian* After(const XCfgTouxian& rank);

uint32_t OwnPower();
bool HasPowerToLeave(const XCfgTouxian& rank);
// The first thing of which his bag holds too few to leave that rank; 0 is none.
int FirstMissing(const XCfgTouxian& rank);

} // namespace client::ranks
