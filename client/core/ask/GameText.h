// The texts that players see, by their numbers in the table of texts. XStringManager also fills in values.
#pragma once

#include <string>

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<std::string(int id)> text{"text", [](int) { return std::string("-"); }};

} // namespace client::ask
