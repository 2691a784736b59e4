// The treasure hunt.
#pragma once

#include <string>

#include "client/core/Question.h"
#include "engine/objects/Math.h"

namespace client::ask {

// Its red dot goes by what is in the bag.
inline constinit Question<void()> markTreasure{"markTreasure"};
// Sends the player there to dig. False when he can't go.
inline constinit Question<bool(int sceneId, const Vector3& position, const std::string& announcement)> walkToTreasure{
    "walkToTreasure"};

} // namespace client::ask
