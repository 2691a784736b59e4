// Whether the player is in a dungeon, and in which one.
#pragma once

#include "client/core/Singleton.h"

namespace client {

class XFuBenManger : public XSingleton<XFuBenManger> {
    DESCRIBED(XFuBenManger, Object)

public:
    int FubenId = 0;              // 0 is none
    bool isInStaticScene = false; // outside of dungeons, where a boss lives
};

} // namespace client
