// How often players have done what goals count. Whoever sees one do something tells it:
//
//     Count(player, Deed::Strengthening);
//
// Goals that are reached by it are told to his client (Achieve.cpp).
#pragma once

#include "sandbox/world/Figure.h"

namespace sandbox {

// The events of the table XCfgAchieve.
enum class Deed : uint16_t {
    SignIn = 1, // days
    Wolf = 2,
    Power = 3, // how high it is
    VipPoints = 4,
    Crypt = 5,
    AchievementPoints = 6,
    Strengthening = 7,
    Hunt = 8,
    Duel = 9,   // that he has won
    Level = 39, // how high it is
    // Of quests alone.
    PointsSpent = 3001,
    Ride = 3002,
    TeamOfThree = 3003
};

int TimesDone(const Player& player, Deed deed);
void Count(Player& player, Deed deed, int times = 1);
void SetCount(Player& player, Deed deed, int times);

} // namespace sandbox
