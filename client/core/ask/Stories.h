// The stories in which actors play.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<bool()> isStoryPlaying{"isStoryPlaying"};

} // namespace client::ask
