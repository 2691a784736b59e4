// Which good sells a thing, and what shops of other kinds would ask for it. Nothing is bought from or sold to people by
// carrying it between slots: such drops only put the icons back.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/core/Singleton.h"
#include "client/items/XUserItem.h"
#include "client/slots/ActionIcon_Type.h"

namespace client {

enum class ECS_CURRENCY_TYPE {
    ECURRENCY_TYPE_NONE,
    ECURRENCY_TYPE_GAME_MONEY,
    ECURRENCY_TYPE_REAL_MONEY,
    ECURRENCY_TYPE_REPUTATION,
    ECURRENCY_TYPE_ITEM,
    ECURRENCY_TYPE_NUM
};

class XShopItemMgr : public XSingleton<XShopItemMgr> {
    DESCRIBED(XShopItemMgr, Object)

public:
    struct ShopItemPriceMsg {
        uint32_t m_price = 0;
        ECS_CURRENCY_TYPE m_priceType = ECS_CURRENCY_TYPE::ECURRENCY_TYPE_NONE;

        static void Describe(ClassBuilder<ShopItemPriceMsg>& self);
    };

    // Each none or 0 when there is no such row.
    static int GetShopItemId(int itemId); // the first good that is such a thing
    static uint32_t GetItemId(int shopId);

    static ShopItemPriceMsg resolveShopItemBackPriceMsg(uint32_t itemId); // for what the player has sold
    static ShopItemPriceMsg resolveShengWangItemPriceMsg(uint32_t) { return {}; }
    static std::string resolvePriceTypeUISpriteName(int priceType);

    // What may not be sold goes back into its slot of the bag.
    static void requestSellItem(int bagIndex);
};

} // namespace client
