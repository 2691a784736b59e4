// Voice messages, where the build's settings switch them on.
#pragma once

#include <string>

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<void()> startVoice{"startVoice"};
inline constinit Question<void(const std::string& name, const std::string& actorId)> logInToVoice{"logInToVoice"};

} // namespace client::ask
