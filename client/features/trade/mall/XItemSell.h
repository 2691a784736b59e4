// A good in the mall's list: the thing, its name, its price, and what is special about it.
#pragma once

#include "client/slots/ShowSlots.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"

namespace client {

class XItemSell : public XUIBase {
    DESCRIBED(XItemSell, XUIBase)

public:
    void OnCreate(SceneObject* row) override;
    SceneObject* Row() const { return m_root.Get(); }

    // A player of too low a VIP grade sees which one it takes instead of the price.
    void ShowGood(const XCfgShopItem& good, const XCfgItem& item, int vipGrade);
    // How many he may still buy; nothing without a limit.
    void ShowLimit(const uint32_t* left);
    void SetChosen(bool isChosen);

private:
    void ShowTag(int kind);

    XItemActionIcon m_slot;
    Ref<Label> item_Name, price, item_limit_lbl, m_tagText, m_discountText, m_vipText;
    Ref<Sprite> m_moneyIcon;
    Ref<SceneObject> m_priceGroup, m_boundMark, m_tag, m_discount, m_vip, m_chosen;
};

} // namespace client
