// What windows and widgets ask about things, those of the main player above all.
#include "client/core/ask/Things.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

using Item = XItemManager::Item;

const Answers g_itemCountInBag(ask::itemCountInBag,
                               [](uint32_t itemId) { return OwnItems().GetItemCountByDataID(itemId); });
const Answers g_itemInBox(ask::itemInBox, [](int box, int slot) { return Value(OwnItems().GetItem(box, slot)); });
const Answers g_wornInstead(ask::wornInstead, [](const Value& value) {
    Item item = value.As<Item>();
    return item ? Value(OwnItems().GetSameItemInPlayer(*item)) : Value();
});
const Answers g_itemFacts(ask::itemFacts, [](const Value& value) {
    Item item = value.As<Item>();
    return item ? ask::ItemFacts{item->wItemId, item->isAlmirah(), item->isEquipment()} : ask::ItemFacts();
});
const Answers g_makeItem(ask::makeItem, [](int itemId) {
    bool isKnown = XCfgItemMgr::SP().GetConfig(itemId);
    return isKnown ? Value(std::make_shared<XUserItem>(static_cast<uint16_t>(itemId))) : Value();
});

} // namespace

} // namespace client
