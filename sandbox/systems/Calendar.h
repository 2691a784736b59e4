// What time it is for the game. Days go by the wall clock, in UTC.
#pragma once

#include <cstdint>

namespace sandbox {

class World;

constexpr int64_t secondsOfDay = 86'400;

int64_t Now();   // in seconds since 1970
int64_t Today(); // in days since then

// By the world's clock, in one step out of so many seconds: for what needn't be done in each.
bool IsTimeFor(const World& world, int seconds);

} // namespace sandbox
