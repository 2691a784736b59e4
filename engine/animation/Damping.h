// Follows a goal like a spring that never swings past it. The speed is carried from frame to frame by the caller.
#pragma once

#include "engine/objects/Math.h"

namespace engine {

// The next value after `delta` seconds. The goal is about reached after `time`; with 0 it is there at once.
float Damp(float from, float to, float& speed, float time, float delta);
Vector3 Damp(const Vector3& from, const Vector3& to, Vector3& speed, float time, float delta);

} // namespace engine
