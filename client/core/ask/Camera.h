// What the main camera does to what it shows.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

// False when the camera can't.
inline constinit Question<bool()> rippleCamera{"rippleCamera"};
// Widens the view by so many degrees; a negative number brings its own back.
inline constinit Question<void(float fieldOfView)> strengthenCamera{"strengthenCamera"};
// The main player has reached a new level.
inline constinit Question<void()> shakeForLevel{"shakeForLevel"};

} // namespace client::ask
