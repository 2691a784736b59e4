// What the clips of models are called.
#pragma once

#include <string>

#include "client/core/Question.h"

namespace client {

enum class EAnimName : int;

namespace ask {
inline constinit Question<std::string(EAnimName)> animationName{"animationName"};
}

} // namespace client
