// An arrow beside the player that shows him the way to a point, until he is there or goes to another place.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Math.h"

namespace client {

// Another arrow gives way to it.
void ShowWayArrow(const Vector3& target);

} // namespace client
