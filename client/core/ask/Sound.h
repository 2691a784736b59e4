// Music and sounds, by their numbers.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<void(int id)> playMusic{"playMusic"};
inline constinit Question<void()> stopMusic{"stopMusic"};
// Not over itself: one that still plays goes on.
inline constinit Question<void(int audioId)> playSound{"playSound"};

} // namespace client::ask
