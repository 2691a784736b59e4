// The forge, where gear becomes better.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

// It begins anew, with the thing that XStrengthenManager names.
inline constinit Question<void()> restartForge{"restartForge"};
// Its pages: 1 combines, 2 makes divine gear, 4 exchanges.
inline constinit Question<bool(int page)> isForgePageOpen{"isForgePageOpen"};
inline constinit Question<void(int page)> showForgePage{"showForgePage"};
// Whether there is something for the player to do on these; they have red dots.
inline constinit Question<bool()> canWashGear{"canWashGear"};
inline constinit Question<bool()> canRefineGear{"canRefineGear"};

} // namespace client::ask
