// Goods that the points of the treasure hunt buy, six on a page. Whoever shows the list has the buttons that turn
// pages.
#pragma once

#include <array>
#include <vector>

#include "client/slots/ShowSlots.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgHuntShop.h"

namespace client {

class SellItem : public XUIBase {
    DESCRIBED(SellItem, XUIBase)

public:
    void OnCreate(SceneObject* cell) override;
    // None hides the cell. The table of items must have what it sells.
    void SetItemInfo(const XCfgHuntShop* good);

private:
    void onRefreshTip(int, Arguments) { UpdateTip(); }
    void UpdateTip(); // what it costs besides points
    void Listen(bool isShown);

    const XCfgHuntShop* m_cfg = nullptr;
    Ref<Label> m_itemName, m_costLabel, m_tipLabel;
    Ref<SceneObject> m_slot;
    XShowActionIcon m_actionIcon;
    bool m_isListening = false;
};

class ShopItemList : public XUIBase {
    DESCRIBED(ShopItemList, XUIBase)

public:
    static constexpr int m_groupItemNum = 6;

    void OnCreate(SceneObject* root) override;
    // Begins with the first page of what the table HuntShop has under that itemType.
    void ReSetItemList(int itemType);
    void OnClickLeftBtn();
    void OnClickRightBtn();
    static std::vector<const XCfgHuntShop*> GoodsOf(int itemType);

    Ref<Label> m_pageLabel; // "1/2"; the owner may give one

private:
    void UpdatePageShow();
    int PageCount() const;

    std::array<SellItem, m_groupItemNum> m_sellItemList;
    std::vector<const XCfgHuntShop*> m_goods; // of all pages
    int m_curPage = 1;
};

} // namespace client
