// Values that many parts of the game share for the whole run.
#pragma once

#include <cstdint>

#include "client/core/Prelude.h"
#include "engine/objects/Class.h"

namespace client {

struct GlobalData {
    // Money below this is written in full.
    static inline uint64_t coinChangedCount = 1'000'000;
    // What the player doesn't want to be asked again, until the next login.
    static inline bool FubenBuyDoubleTip = false;
    static inline bool QiFuBuyTip = false;

    static void Describe(ClassBuilder<GlobalData>& self);
};

} // namespace client
