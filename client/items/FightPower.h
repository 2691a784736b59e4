// How much attributes add to the power of a class, 1 to 4, by the weights in the table AttrID. Classes beyond that have
// no power.
#pragma once

#include <string_view>

#include "tables/XCfgAttrID.h"
#include "tables/XCfgItem.h"

namespace client {

float AttrFight(int job, const XCfgAttrID& attribute, float value);

// Of a table's paired lists. For each value that is missing, an error is logged: the text and the item's id.
float FightPowerOf(int job, TableList<uint8_t> types, TableList<float> values, std::string_view missing, int itemId);

// Of a kind of thing, for the class that can use it, or else for the main player's. Only the classes 1 to 3 count.
float FightPowerOf(const XCfgItem& row);

} // namespace client
