// What slots need to know of trades, shops and the treasure hunt.
#pragma once

#include <memory>

#include "client/core/Question.h"

namespace client {

enum class ActionIcon_Type;
struct XUserItem;

namespace ask {

// What he stores goes to the trade while that is open.
inline constinit Question<bool()> isTrading{"isTrading"};
// Goods and what was sold, dropped on a cell of the bag.
inline constinit Question<void(int item, int bagCell, ActionIcon_Type shop)> buyIntoCell{"buyIntoCell"};
inline constinit Question<void(int sold, int bagCell)> buyBackIntoCell{"buyBackIntoCell"};
// In the treasure hunt's storehouse; none for an empty place.
inline constinit Question<std::shared_ptr<XUserItem>(int place)> huntedItem{"huntedItem"};

} // namespace ask

} // namespace client
