// How far the player is with a goal that brings a reward.
#pragma once

#include <optional>

#include "client/core/Question.h"
#include "engine/objects/description/Class.h"

namespace client {

struct GoalState {
    int claimsLeft = -1; // -1 is no limit
    bool isFinished = false;
    bool isRewardTaken = false;
    int eventCount = 0; // how often that has happened which it counts

    static void Describe(ClassBuilder<GoalState>& self);
};

namespace ask {
// None for goals that the server hasn't told of.
inline constinit Question<std::optional<GoalState>(int goal)> goalState{"goalState"};
} // namespace ask

} // namespace client
