// What windows and widgets ask about things, those of the main player above all.
#include "client/items/XItemManager.h"
#include "client/ui/services/XItemTip.h"
#include "client/ui/widgets/SliderInfoUI.h"

namespace client {

namespace {

using Item = XItemManager::Item;

[[maybe_unused]] const bool g_answers = [] {
    ask::itemCountInBag.AnswerWith([](uint32_t itemId) {
        const XItemManager* own = ask::ownItems();
        return own ? own->GetItemCountByDataID(itemId) : 0;
    });
    ask::itemInBox.AnswerWith([](int box, int slot) {
        const XItemManager* own = ask::ownItems();
        return own ? Value(own->GetItem(box, slot)) : Value();
    });
    ask::wornInstead.AnswerWith([](const Value& value) {
        const XItemManager* own = ask::ownItems();
        Item item = value.As<Item>();
        return own && item ? Value(own->GetSameItemInPlayer(*item)) : Value();
    });
    ask::itemFacts.AnswerWith([](const Value& value) {
        Item item = value.As<Item>();
        return item ? ask::ItemFacts{item->wItemId, item->isAlmirah(), item->isEquipment()} : ask::ItemFacts();
    });
    ask::makeItem.AnswerWith([](int itemId) {
        bool isKnown = XCfgItemMgr::SP().GetConfig(itemId);
        return isKnown ? Value(std::make_shared<XUserItem>(static_cast<uint16_t>(itemId))) : Value();
    });
    return true;
}();

} // namespace

} // namespace client
