// Has the player stand still while he is shown something.
#pragma once

#include <functional>

namespace client {

// He fights and walks no more. If he is casting a skill, that comes to its end first, and nothing happens if nobody
// wants him to stop by then. With `holdsQuests` quests don't lead him on either.
void HaltPlayer(std::function<bool()> isWanted, bool holdsQuests);

// Who talks to him and what he should do gives way.
void CloseTalk();

} // namespace client
