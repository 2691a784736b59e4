// What the server tells of the mall: how many of each good the player may still buy, and which goods it has refreshed.
// All purchases go through it.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/core/Singleton.h"
#include "protocol/ShopSystem.h"
#include "tables/XCfgShopItem.h"

namespace client {

class XLuaRow;

// A refreshed good.
struct ShopSystemDymicData {
    int ID = 0; // a row of XCfgShopItem
    uint8_t LabelType = 0;
    int uCount = 0; // that are left

    static void Describe(ClassBuilder<ShopSystemDymicData>& self);
};

struct ItemBuyLimitData {
    ItemBuyLimitData() = default;
    ItemBuyLimitData(int id, uint32_t count) : count(count), id(id) {}

    uint32_t count = 0; // that he may still buy
    int id = 0;         // a row of XCfgShopItem

    static void Describe(ClassBuilder<ItemBuyLimitData>& self);
};

// Scripts may write into the records of its lists, and put nothing into them.
class XShopSystemManager : public XSingleton<XShopSystemManager> {
    DESCRIBED(XShopSystemManager, Object)

public:
    using Goods = std::vector<std::shared_ptr<ShopSystemDymicData>>;
    using Limits = std::vector<std::shared_ptr<ItemBuyLimitData>>;
    static constexpr int goodsOnPage = 6;

    XShopSystemManager();

    // The next purchase counts once the server has answered, the line is back, or some seconds have gone by without a
    // word: two quick taps buy once.
    void Buy(int shopId, int count);
    void EndPurchase() { m_buysUntil = 0; }

    void OnSendAcceptList(const SShopSystemSSendDynamicStoreData& message);
    void GoodsCountChange(int id, int count);
    void GetShopLimit(const SShopSystemSendBuyLitmitCoun& message);
    // Opens the mall where that good lies.
    void PopShopItemUI(int shopId);

    // --- The refreshed goods, as the server sent them ---
    int AllCount() const { return static_cast<int>(m_DymicDataList.size()); }
    const Goods& M_DymicDataList() const { return m_DymicDataList; }
    const std::vector<const XCfgShopItem*>& M_refreshStorelist() const {
        return m_refreshStorelist;
    }                                                                    // those in the table
    std::vector<int> M_DataCountLeft() const { return m_DataCountLeft; } // at first, of each of them

    Limits LimitData; // one good may be there more than once

    // --- For scripts alone ---
    int CurShopPage = 1;
    bool isOpenVipPreferenceGift = true;

private:
    Value AllItems() const { return {}; }
    std::vector<std::shared_ptr<XLuaRow>> ScriptGoods() const;

    Goods m_DymicDataList;
    std::vector<const XCfgShopItem*> m_refreshStorelist;
    std::vector<int> m_DataCountLeft;
    double m_buysUntil = 0; // Frame::Time()
};

} // namespace client
