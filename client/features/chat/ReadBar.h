// The bar that fills while the player prepares something, as the server says. The strip of the main screen shows it.
#pragma once

#include <string>

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<void(bool isShown, float seconds, const std::string& content, bool isLoop)> showReadBar{
    "showReadBar"};

} // namespace client::ask
