// Which potion the skill bar offers against wounds, and how long it must wait.
#pragma once

#include "client/core/Singleton.h"
#include "engine/objects/Frame.h"

namespace client {

class XAddHpItemManager : public XSingleton<XAddHpItemManager> {
    DESCRIBED(XAddHpItemManager, Object)

public:
    uint32_t AddHpItem = 10053; // an item of the tables
    double AddHpCd = 0;         // until then it can't be drunk, by the game's clock
    int AddHpCdTime = 12;       // milliseconds from one to the next, as its row says

    double GetAddHpCd() const { return std::max(0.0, AddHpCd - Frame::Time()); } // seconds left
};

} // namespace client
