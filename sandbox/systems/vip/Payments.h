// What purchases for real money ask of other game systems.
#pragma once

#include <cstdint>

namespace sandbox {

class Session;
class State;
struct Player;

// Something that he has paid for is still to come.
bool AwaitsPurchase(State& state, uint64_t character);

// The charge activities count what somebody spends.
void CountSpending(Session& session, int64_t yuanbao);

} // namespace sandbox
