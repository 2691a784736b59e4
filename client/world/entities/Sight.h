// What can be seen around the player.
#pragma once

#include "client/core/Question.h"
#include "client/world/grid/MuCoord.h"

namespace client {

class XGameObject;

namespace ask {

// The player's settings keep it out of sight; its name stays.
inline constinit Question<bool(XGameObject& entity)> isHiddenBySettings{"isHiddenBySettings"};
// The place has scenery, which follows him from cell to cell.
inline constinit Question<bool()> hasScenery{"hasScenery"};
inline constinit Question<void(MuCoord cell)> moveScenery{"moveScenery"};

} // namespace ask

} // namespace client
