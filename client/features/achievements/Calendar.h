// What a new day of the server asks of the tutorial.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

// Some of its steps wait for a certain day since the server opened.
inline constinit Question<void(int openDay)> guideThroughDay{"guideThroughDay"};
// Which functions are open may depend on the day: it finds out anew.
inline constinit Question<void()> forgetOpenFunctions{"forgetOpenFunctions"};

} // namespace client::ask
