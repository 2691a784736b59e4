/*
 * Looks up goods, things and prices in the config tables, and sends a dragged icon back when its
 * thing may not be sold. The methods keep no state: each call reads the tables or the current drag
 * anew. The descriptions at the end make the types known by name.
 */
#include "client/features/trade/mall/XShopItemMgr.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/Trades.h"
#include "client/slots/XDragMgr.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Both questions are answered by empty functions, so asking them changes nothing here.
const Answers g_buyIntoCell(ask::buyIntoCell, [](int, int, ActionIcon_Type) {});
const Answers g_buyBackIntoCell(ask::buyBackIntoCell, [](int, int) {});

} // namespace

// Walks the table from its start at each call, so a thing that no good offers costs a full pass.
int XShopItemMgr::GetShopItemId(int itemId) {
    auto rows = XCfgShopItemMgr::SP().Rows();
    auto good = std::ranges::find(rows, itemId, &XCfgShopItem::Item);
    return good == rows.end() ? 0 : good->ID();
}

uint32_t XShopItemMgr::GetItemId(int shopId) {
    const XCfgShopItem* good = XCfgShopItemMgr::SP().GetConfig(shopId);
    return good ? static_cast<uint32_t>(good->Item()) : 0;
}

XShopItemMgr::ShopItemPriceMsg XShopItemMgr::resolveShopItemBackPriceMsg(uint32_t itemId) {
    const XCfgItem* item = XCfgItemMgr::SP().GetConfig(itemId);
    if (!item)
        return {};
    // The price is the one in the item's own row, not that of a good, and the money is the same
    // for whatever item is asked.
    return {.m_price = static_cast<uint32_t>(item->Price()),
            .m_priceType = ECS_CURRENCY_TYPE::ECURRENCY_TYPE_GAME_MONEY};
}

std::string XShopItemMgr::resolvePriceTypeUISpriteName(int priceType) {
    constexpr const char* pictures[] = {"", "11000057", "11000056", "11000060", "11000061"};
    // The bound follows the length of the table: 0 to 4 pass, and 5, the value of
    // ECURRENCY_TYPE_NUM, is already outside.
    return priceType >= 0 && priceType < static_cast<int>(std::size(pictures)) ? pictures[priceType] : "";
}

void XShopItemMgr::requestSellItem(int bagIndex) {
    // Nothing is sold here in either case; a thing that may be sold just needs no answer.
    if (OwnItems().CanSellItem(XItemManager::Bag, bagIndex))
        return;
    const XDragMgr& drag = XDragMgr::SP();
    // Type and data come from what XDragMgr holds now, not from bagIndex, so the call has to come
    // before another drag replaces them.
    SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, static_cast<int>(drag.IconType),
              static_cast<uint16_t>(drag.IconData));
}

DESCRIBE_ENUM(ECS_CURRENCY_TYPE) {
    MEMBER(ECURRENCY_TYPE_NONE);
    MEMBER(ECURRENCY_TYPE_GAME_MONEY);
    MEMBER(ECURRENCY_TYPE_REAL_MONEY);
    MEMBER(ECURRENCY_TYPE_REPUTATION);
    MEMBER(ECURRENCY_TYPE_ITEM);
    MEMBER(ECURRENCY_TYPE_NUM);
}

void XShopItemMgr::ShopItemPriceMsg::Describe(ClassBuilder<ShopItemPriceMsg>& self) {
    FIELD(m_price);
    FIELD(m_priceType);
}
const KnownClass<XShopItemMgr::ShopItemPriceMsg> g_priceMsg("XShopItemMgr.ShopItemPriceMsg");

DESCRIBE(XShopItemMgr) {
    METHOD(Sp);
    METHOD(GetShopItemId);
    METHOD(GetItemId);
    METHOD(resolveShopItemBackPriceMsg);
    METHOD(resolveShengWangItemPriceMsg);
    METHOD(resolvePriceTypeUISpriteName);
    METHOD(requestSellItem);
}

} // namespace client
