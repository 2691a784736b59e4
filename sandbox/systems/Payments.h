// What purchases for real money ask of other game systems.
#pragma once

#include <cstdint>

namespace sandbox {

class Session;

// The charge activities count what somebody spends.
void CountSpending(Session& session, int64_t yuanbao);

} // namespace sandbox
