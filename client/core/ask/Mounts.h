// The player's mounts.
#pragma once

#include <cstdint>

#include "client/core/Question.h"

namespace client::ask {

struct MountPower {
    int current = 0, most = 100;
    int cost = 0, gain = 0; // a second: while he rides, and while he walks
};
inline constinit Question<MountPower()> mountPower{"mountPower"};
inline constinit Question<void(int current)> setMountPower{"setMountPower"};
// A mount is greeted, and nothing may come between.
inline constinit Question<bool()> isGreetingMount{"isGreetingMount"};
// If he has that skill.
inline constinit Question<void(uint16_t skillId)> castMountSkill{"castMountSkill"};

} // namespace client::ask
