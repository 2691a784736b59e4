// Keeps the player under the effect of a fruit: buys a stack when he has none left, and eats one whenever the effect
// has worn off. It begins when the server has told what is in the bag. Who wants it calls AutoBuy now and then, and
// starts AutoUseFruit once. Scripts may start it as often as they like, until EndUse.
#pragma once

#include "client/core/Singleton.h"
#include "client/items/XUserItem.h"
#include "engine/objects/Routine.h"

namespace client {

class XAtuoBuyFruit : public XSingleton<XAtuoBuyFruit> {
    DESCRIBED(XAtuoBuyFruit, Object)

public:
    uint32_t FruitCfgId = 10030;
    int FruitShopId = 204;
    uint16_t FruitBuffId = 40;

    XAtuoBuyFruit();

    void OnBagInit();
    void Reset() { m_hasInitBag = false; }
    void AutoBuy();
    // Ends after a Reset.
    Routine AutoUseFruit();

private:
    bool HasBuff() const;
    std::shared_ptr<XUserItem> Fruit() const; // the first one in the bag
    void StartToUse();
    void EndUse() { m_eats.Stop(); }

    RoutineHandle m_eats; // for scripts
    bool m_hasInitBag = false;
    double m_lastBuyTime = 0, m_lastUseTime = 0; // by the game's clock
    float m_MinInterval = 20;                    // seconds from one purchase to the next
};

} // namespace client
