// What day it is for the game: by the wall clock, in UTC.
#pragma once

#include <cstdint>

namespace sandbox {

constexpr int64_t secondsOfDay = 86'400;

// In seconds since 1970.
int64_t Now();

} // namespace sandbox
