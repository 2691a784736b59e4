/*
 * Fills one row of the mall's list from a shop row, its item and the player's VIP grade. OnCreate
 * fits the slot once; ShowGood can then be called again and again, as rows are reused for other
 * goods. It takes the chosen mark off and doesn't touch the limit label, so SetChosen and
 * ShowLimit have to follow it.
 */
#include "client/features/trade/mall/XItemSell.h"

#include "client/core/ask/GameText.h"
#include "client/core/text/TextOr.h"
#include "client/core/XEventManager.h"
#include "client/features/trade/mall/Wares.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/base/FormatText.h"

namespace client {

namespace {

constexpr int tagTexts[] = {14725, 14726}; // of the kinds 1 and 2
constexpr int countText = 11761, vipText = 626001, discountText = 626005, soldOutText = 632000;

} // namespace

void XItemSell::OnCreate(SceneObject* row) {
    XUIBase::OnCreate(row);
    // A row that could not be copied arrives as null, and its slot then stays without an icon.
    if (row)
        wares::MakeSlot(m_slot, *row);
}

void XItemSell::ShowGood(const XCfgShopItem& good, const XCfgItem& item, int vipGrade) {
    Write(item_Name, ItemFunc::GetItemQualityName(item));
    Write(price, UITools::Sum(good.Price()));
    wares::ShowMoney(good.Type(), m_moneyIcon.Get(), m_boundMark.Get());
    ShowTag(good.itemTypeTag());
    SetShown(m_discount, good.Discount() != 0);
    if (good.Discount() != 0) { // in tenths of the price that are left; the second number is what one saves
        int tenths = good.Discount();
        // For 8 the text gets 8 and 20: 100 - 10 * 8.
        Write(m_discountText, FormatText(TextOr(discountText, "{0}折"), tenths, 100 - 10 * tenths));
    }
    // The needed grade itself is enough: where 3 is needed, grade 2 sees the hint and grade 3 the
    // price.
    bool isForHigher = vipGrade < static_cast<int>(good.NeedVIPLevel());
    if (isForHigher)
        Write(m_vipText, FormatText(TextOr(vipText, "需要VIP{0}"), good.NeedVIPLevel()));
    SetShown(m_vip, isForHigher);
    // The limit label, the money's sign and the bound mark lie below this group, so they go with
    // the price.
    SetShown(m_priceGroup, !isForHigher);
    // The row may have shown a chosen good before, whose mark would otherwise pass to this one.
    SetChosen(false);
    m_slot.SetItemData(ItemFunc::MakeItem(item.Index()));
}

void XItemSell::ShowTag(int kind) {
    // Kinds count from 1 and the table from 0; kind 0 or 3 hides the tag.
    bool isKnown = kind >= 1 && kind <= static_cast<int>(std::size(tagTexts));
    SetShown(m_tag, isKnown);
    if (isKnown)
        Write(m_tagText, ask::text(tagTexts[kind - 1]));
}

void XItemSell::ShowLimit(const uint32_t* left) {
    if (!item_limit_lbl)
        return;
    SetShown(item_limit_lbl, left != nullptr);
    // 0 left gives the sold-out text alone, 3 left the count text with a 3 behind it.
    if (left)
        item_limit_lbl->SetText(*left == 0 ? ask::text(soldOutText) : ask::text(countText) + std::to_string(*left));
}

void XItemSell::SetChosen(bool isChosen) {
    SetShown(m_chosen, isChosen);
}

DESCRIBE(XItemSell) {
    CHILD(item_Name).At("Item_Name");
    CHILD(m_priceGroup).At("totalPrice");
    CHILD(price).At("totalPrice/Count");
    CHILD(item_limit_lbl).At("totalPrice/name").Optional();
    CHILD(m_moneyIcon).At("totalPrice/Icon");
    CHILD(m_boundMark).At("totalPrice/Icon1").Optional();
    CHILD(m_tag).At("itemTag").Optional();
    CHILD(m_tagText).At("itemTag/Label").Optional();
    CHILD(m_discount).At("Prop_Price_Sprite").Optional();
    CHILD(m_discountText).At("Prop_Price_Sprite/Label").Optional();
    CHILD(m_vip).At("needVip").Optional();
    CHILD(m_vipText).At("needVip/Count").Optional();
    CHILD(m_chosen).At("dikuang/select");
}

} // namespace client
