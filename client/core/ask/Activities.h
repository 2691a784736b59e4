// What goes on at its hours.
#pragma once

#include <optional>

#include "client/core/Question.h"

namespace client::ask {

struct Activity {
    int id = 0; // its row in the table
    bool isOpen = false;
};
// The one that the player is told of; none when he can't take part in it.
inline constinit Question<std::optional<Activity>()> currentActivity{"currentActivity"};

} // namespace client::ask
