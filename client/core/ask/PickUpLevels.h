// From which level on the player's character picks up what lies about.
#pragma once

#include "client/core/data/NewDictionary.h"
#include "client/core/Question.h"

namespace client::ask {

// Key and text of each level, in order; the key of the one in use.
inline constinit Question<NewDictionary()> pickUpLevels{"pickUpLevels"};
inline constinit Question<int()> pickUpLevel{"pickUpLevel"};

} // namespace client::ask
