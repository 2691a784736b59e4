// What lies behind a window, such as the forge, opens once the player has come far enough for it.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<bool(int panel)> isFunctionOpen{"isFunctionOpen", [](int) { return true; }};

} // namespace client::ask
