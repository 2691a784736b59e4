// What the player is told in passing, from any part of the game.
#pragma once

#include <string>

#include "client/core/Question.h"

namespace client {

enum class ENotice_Type { ENoitce_Type_CenterRight = 0, ENoitce_Type_CenterTip = 5 };

namespace ask {
// A line of text that fades.
inline constinit Question<void(ENotice_Type kind, const std::string& text)> showNotice{"showNotice"};
// How he can get what he lacks: an award of that type, and the item if it is one. A panel asks.
inline constinit Question<void(int awardType, int panel, int itemId)> guideToGet{"guideToGet"};
} // namespace ask

} // namespace client
