/*
 * Writes the chosen good, its price and the wanted count into two panels, one beside the mall's
 * list and one for a quick purchase. Neither panel counts or adds up: the caller passes the good
 * to ShowGood, and the count with its total to ShowCount. Both are needed when the good changes,
 * because ShowGood leaves the old count and total standing. The captions are set once in OnCreate.
 */
#include "client/features/trade/mall/PurchasePanels.h"

#include "client/core/ask/GameText.h"
#include "client/features/trade/mall/Wares.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

enum Text {
    buyText = 86,
    countText = 11761,
    limitText = 12977,
    priceText = 12978,
    totalText = 12979,
    mustBuyText = 14724
};

constexpr Color affordable{0.972549f, 1.188119f, 0.901961f, 1}, tooDear{1, 0, 0, 1};

} // namespace

// --- Beside the list ---

void XBUYDetail::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabels(root, {{"Detail_Item/number_limit/name", limitText},
                              {"Detail_Item/Prop_Price/name", priceText},
                              {"Detail_Item/totalPrice/name", totalText},
                              {"Detail_Item/Prop_Count/name", countText},
                              {"Detail_Item/Buy_btn/Label", buyText}});
}

// The price and the total get the same kind of money, so their icons can't disagree.
void XBUYDetail::ShowGood(const XCfgShopItem& good, const XCfgItem& item) {
    SetShown(m_mustBuy, good.isShowMustBuy() == 1);
    Write(m_mustBuyText, ask::text(mustBuyText));
    Write(m_name, ItemFunc::GetItemQualityName(item));
    Write(PropExplain, std::string(good.explain()));
    Write(m_price, UITools::Sum(good.Price()));
    wares::ShowMoney(good.Type(), Prop_Price_icon.Get(), m_priceBound.Get());
    wares::ShowMoney(good.Type(), totalPrice_icon.Get(), m_totalBound.Get());
}

// The total comes from the caller and is not checked against the price. Count and total change
// colour together, red when the player can't pay.
void XBUYDetail::ShowCount(int count, uint64_t total, bool isAffordable) {
    Write(Prop_Count, std::to_string(count));
    Write(totalPrice, UITools::Sum(total));
    for (const Ref<Label>& label : {Prop_Count, totalPrice}) {
        if (label)
            label->SetColor(isAffordable ? affordable : tooDear);
    }
}

// Null means there is no limit: the number is emptied and its caption hidden. A pointer to 0 is
// something else and shows "0", for a good he can't buy any more of.
void XBUYDetail::ShowLimit(const uint32_t* left) {
    Write(limit_number, left ? std::to_string(*left) : "");
    SetShown(limit_name, left != nullptr);
}

// The children marked optional are the tag and the second money icons, which a layout may do
// without. limit_name is the same label that OnCreate gives its caption, so ShowLimit only has to
// show or hide it.
DESCRIBE(XBUYDetail) {
    CHILD(m_mustBuy).At("itemTag").Optional();
    CHILD(m_mustBuyText).At("itemTag/Label").Optional();
    CHILD(m_name).At("Item_Name");
    CHILD(PropExplain).At("Detail_Item/PropExplain");
    CHILD(m_price).At("Detail_Item/Prop_Price/Count");
    CHILD(Prop_Price_icon).At("Detail_Item/Prop_Price/Icon");
    CHILD(m_priceBound).At("Detail_Item/Prop_Price/Icon1").Optional();
    CHILD(Prop_Count).At("Detail_Item/Prop_Count/Count");
    CHILD(totalPrice).At("Detail_Item/totalPrice/Count");
    CHILD(totalPrice_icon).At("Detail_Item/totalPrice/Icon");
    CHILD(m_totalBound).At("Detail_Item/totalPrice/Icon1").Optional();
    CHILD(limit_name).At("Detail_Item/number_limit/name");
    CHILD(limit_number).At("Detail_Item/number_limit/number");
}

// --- The quick purchase ---

void QuickPurchase::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabels(root, {{"ItemSell/Prop_Price/name", priceText},
                              {"totalPrice/name", totalText},
                              {"Prop_Count/name", countText},
                              {"goumaiBtn/Label", buyText}});
    // The slot is built inside the ItemSell object, so that has to be found first.
    if (m_good)
        wares::MakeSlot(m_slot, *m_good);
    m_slot.IsCanToolTip = false;
}

// Here the name is the plain one from the table, without the quality that XBUYDetail shows. The
// slot needs an item to draw, so one is made from the table's index; it isn't taken from the
// player's bag.
void QuickPurchase::ShowGood(const XCfgShopItem& good, const XCfgItem& item) {
    Write(m_name, std::string(item.Name()));
    Write(m_price, UITools::Sum(good.Price()));
    wares::ShowMoney(good.Type(), m_priceIcon.Get(), m_priceBound.Get());
    wares::ShowMoney(good.Type(), m_totalIcon.Get(), m_totalBound.Get());
    m_slot.SetItemData(ItemFunc::MakeItem(item.Index()));
}

// Has no word on whether the player can pay, so the colours stay as they are.
void QuickPurchase::ShowCount(int count, uint64_t total) {
    Write(Prop_Count1, std::to_string(count));
    Write(totalPrice, UITools::Sum(total));
}

// The price lies below ItemSell, but the count and the total lie directly below the root. The
// paths in OnCreate follow the same layout and have to change with these.
DESCRIBE(QuickPurchase) {
    CHILD(m_good).At("ItemSell");
    CHILD(m_name).At("ItemSell/Item_Name");
    CHILD(m_price).At("ItemSell/Prop_Price/Count");
    CHILD(m_priceIcon).At("ItemSell/Prop_Price/Icon");
    CHILD(m_priceBound).At("ItemSell/Prop_Price/Icon1").Optional();
    CHILD(Prop_Count1).At("Prop_Count/Count");
    CHILD(totalPrice).At("totalPrice/Count");
    CHILD(m_totalIcon).At("totalPrice/Icon");
    CHILD(m_totalBound).At("totalPrice/Icon1").Optional();
}

} // namespace client
