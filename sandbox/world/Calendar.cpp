/*
 * Turns the wall clock into seconds and days since 1970 and into the forms that clients and news
 * show, and gives rare work its turns by a world's own clock.
 */
#include "sandbox/world/Calendar.h"

#include <cmath>

#include <fmt/chrono.h>

#include "client/core/time/CMiniDateTime.h"
#include "engine/base/Clock.h"
#include "sandbox/world/World.h"

namespace sandbox {

int64_t Now() {
    return (engine::Clock::UtcTicks() - engine::Clock::unixEpochTicks) / engine::Clock::ticksPerSecond;
}

int64_t Today() {
    return Now() / secondsOfDay;
}

uint32_t TimeForClients(int64_t time) {
    return static_cast<uint32_t>(time - static_cast<int64_t>(client::CMiniDateTime().decode().UnixTime()));
}

std::string DateAndTime(int64_t time) {
    return fmt::format("{:%m-%d %H:%M}", fmt::localtime(static_cast<std::time_t>(time)));
}

// Both times become whole steps first, so small errors in the sum can't skip a turn. The seconds
// must round to at least one step, or this divides by zero.
bool IsTimeFor(const World& world, int seconds) {
    return std::llround(world.Time() / World::stepSeconds) % std::llround(seconds / World::stepSeconds) == 0;
}

} // namespace sandbox
