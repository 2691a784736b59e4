// What lies behind a window, such as the forge, opens once the player has come far enough for it.
#pragma once

#include "client/core/Question.h"
#include "engine/objects/Callback.h"

namespace client::ask {

inline constinit Question<bool(int panel)> isFunctionOpen{"isFunctionOpen", [](int) { return true; }};
// He has come too early: says when it opens.
inline constinit Question<void(int panel)> tellWhenFunctionOpens{"tellWhenFunctionOpens"};
// Calls that once the tutorial opens it.
inline constinit Question<void(int panel, Callback<void()> opened)> awaitFunction{"awaitFunction"};
// Which ones are open may depend on the day: it finds out anew.
inline constinit Question<void()> forgetOpenFunctions{"forgetOpenFunctions"};

} // namespace client::ask
