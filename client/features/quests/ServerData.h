// What scripts may count on in the numbers that the server gives.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

class ServerData : public Object {
    DESCRIBED(ServerData, Object)

public:
    static constexpr int QUEST_MAX_ID = 0x8000;
};

} // namespace client
