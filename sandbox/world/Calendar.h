// What time it is for the game. Days go by the wall clock, in UTC.
#pragma once

#include <cstdint>
#include <string>

namespace sandbox {

class World;

constexpr int64_t secondsOfDay = 86'400;

int64_t Now();   // in seconds since 1970
int64_t Today(); // in days since then
// Clients count such seconds from 2010 on.
uint32_t TimeForClients(int64_t time);
// As news show it: 12-24 18:30.
std::string DateAndTime(int64_t time);

// By the world's clock, in one step out of so many seconds: for what needn't be done in each.
bool IsTimeFor(const World& world, int seconds);

} // namespace sandbox
