// Where the player sees the chosen good and says how many he wants of it: beside the list, and in a box of its own for
// a quick purchase.
#pragma once

#include "client/slots/ShowSlots.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"

namespace client {

class XBUYDetail : public XUIBase {
    DESCRIBED(XBUYDetail, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void ShowGood(const XCfgShopItem& good, const XCfgItem& item);
    void ShowCount(int count, uint64_t total, bool isAffordable);
    void ShowLimit(const uint32_t* left); // how many he may still buy; none without a limit

    Ref<Label> Prop_Count, totalPrice;

private:
    Ref<SceneObject> m_mustBuy, m_priceBound, m_totalBound;
    Ref<Label> m_mustBuyText, m_name, PropExplain, m_price, limit_name, limit_number;
    Ref<Sprite> Prop_Price_icon, totalPrice_icon;
};

class QuickPurchase : public XUIBase {
    DESCRIBED(QuickPurchase, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void ShowGood(const XCfgShopItem& good, const XCfgItem& item);
    void ShowCount(int count, uint64_t total);

private:
    Ref<SceneObject> m_good, m_priceBound, m_totalBound;
    Ref<Label> m_name, m_price, Prop_Count1, totalPrice;
    Ref<Sprite> m_priceIcon, m_totalIcon;
    XItemActionIcon m_slot;
};

} // namespace client
