// Talking to others.
#pragma once

#include <string>

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<void(const std::string& name)> whisperTo{"whisperTo"};
// The whole world hears only those of that level, and each of them now and then.
inline constinit Question<int()> worldChatLevel{"worldChatLevel"};
inline constinit Question<bool()> canTellWorld{"canTellWorld"};

} // namespace client::ask
