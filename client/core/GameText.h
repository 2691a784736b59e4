// The texts that players see, for code that stands below the tables; all other code asks XStringManager.
#pragma once

#include <string>

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<std::string(int id)> text{"text", [](int) { return std::string("-"); }};

} // namespace client::ask
