/*
 * Keeps what the server says of the mall's refreshed goods and buying limits, and sends purchases
 * to it. The listeners pass each message to the singleton, which changes its lists; an event then
 * tells the windows to read them again. Purchases are held back by one deadline, which Buy sets
 * and EndPurchase clears. PopShopItemUI touches none of this and steers the window by events.
 */
#include "client/features/trade/mall/XShopSystemManager.h"

#include "client/core/XEventManager.h"
#include "client/items/ScriptRows.h"
#include "engine/objects/Frame.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Hear<SShopSystemSSendDynamicStoreData> g_refreshed([](const SShopSystemSSendDynamicStoreData& message) {
    XShopSystemManager::SP().OnSendAcceptList(message);
});

const Hear<SShopSystemSMerchanCountChange> g_countChanged([](const SShopSystemSMerchanCountChange& message) {
    XShopSystemManager::SP().GoodsCountChange(static_cast<int>(message.nMerchanID), message.nCount);
    // GoodsCountChange doesn't announce the new count itself, so it is done here, after the record
    // has changed.
    SendEvent(EEvent::Shop_LoadDymicData);
});

const Hear<SShopSystemSendBuyLitmitCoun> g_limits([](const SShopSystemSendBuyLitmitCoun& message) {
    XShopSystemManager::SP().GetShopLimit(message);
});

} // namespace

XShopSystemManager::XShopSystemManager() {
    // A purchase sent before the line broke would otherwise block the next one for the rest of its
    // time.
    XEventManager::SP().AddHandler(Unpacked(this, &XShopSystemManager::EndPurchase), {EEvent::Network_SessionStart});
}

void XShopSystemManager::Buy(int shopId, int count) {
    constexpr double patience = 5;
    // One deadline serves all goods: a purchase at second 100 sets 105, and a call at 102 is
    // dropped without a word, even for another good.
    if (Frame::Time() < m_buysUntil)
        return;
    m_buysUntil = Frame::Time() + patience;
    ShopSystemFunction::BuyItemFromStore(shopId, count);
}

void XShopSystemManager::OnSendAcceptList(const SShopSystemSSendDynamicStoreData& message) {
    // The lists are built anew together. Whoever still holds a record of the former list keeps it
    // alive, but it gets no more changes.
    m_DymicDataList.clear();
    m_refreshStorelist.clear();
    m_DataCountLeft.clear();
    for (const auto& good : message.dynamicMerchan) {
        m_DymicDataList.push_back(std::make_shared<ShopSystemDymicData>(
            ShopSystemDymicData{.ID = good.ID, .LabelType = good.LabelType, .uCount = good.uCount}));
        m_DataCountLeft.push_back(good.uCount);
        // A good without a row in the table is missing from this list alone. Of three goods with
        // an unknown second, the third stands at place 1 here and at place 2 in the other lists,
        // so places can't be carried over.
        if (const XCfgShopItem* row = XCfgShopItemMgr::SP().GetConfig(good.ID))
            m_refreshStorelist.push_back(row);
    }
    SendEvent(EEvent::Shop_LoadDymicData);
}

void XShopSystemManager::GoodsCountChange(int id, int count) {
    for (const auto& good : m_DymicDataList) {
        // The search goes on after a match, so a good that is listed twice gets the new count in
        // both records.
        if (good && good->ID == id)
            good->uCount = count;
    }
    ShopSystemFunction::GetBuyLitmitCount();
}

void XShopSystemManager::GetShopLimit(const SShopSystemSendBuyLitmitCoun& message) {
    // Each message replaces all limits, so a pointer into a former record must not be kept beyond
    // this call.
    LimitData.clear();
    for (const auto& limit : message.datas)
        LimitData.push_back(std::make_shared<ItemBuyLimitData>(limit.id, limit.count));
    SendEvent(EEvent::ShopSystemShowLimit);
}

void XShopSystemManager::PopShopItemUI(int shopId) {
    const XCfgShopItem* wanted = XCfgShopItemMgr::SP().GetConfig(shopId);
    if (!wanted)
        return;
    // The window has to be asked for first. XUTShopSystem forgets awaited labels when it hears
    // UI_Show, and keeps the one sent next while the window loads; in the other order the label
    // would be lost.
    SendEvent(EEvent::UI_Show, EUIPanel::eShopSystemUI);
    SendEvent(EEvent::Shop_LabelchangeOutUI, int{wanted->LabelType()});
    int place = 0; // below its label, from 1 on
    for (const XCfgShopItem& row : XCfgShopItemMgr::SP().Rows()) {
        if (row.LabelType() == wanted->LabelType())
            ++place;
        if (row.ID() == shopId)
            break;
    }
    SendEvent(EEvent::Shop_ChangePage, place / goodsOnPage + 1);
}

std::vector<std::shared_ptr<XLuaRow>> XShopSystemManager::ScriptGoods() const {
    // The list is a new one at each read, so what a script adds to it doesn't reach
    // m_refreshStorelist.
    std::vector<std::shared_ptr<XLuaRow>> rows;
    for (const XCfgShopItem* good : m_refreshStorelist)
        rows.push_back(MakeScriptRow(XCfgShopItemMgr::SP(), good));
    return rows;
}

DESCRIBE(ShopSystemDymicData) {
    FIELD(ID);
    FIELD(LabelType);
    FIELD(uCount);
}

DESCRIBE(ItemBuyLimitData) {
    // Takes the id first and the count second, though the fields stand the other way round.
    self.Constructor<int, uint32_t>();
    FIELD(count);
    FIELD(id);
}

DESCRIBE(XShopSystemManager) {
    METHOD(Sp);
    METHOD(Buy);
    METHOD(OnSendAcceptList);
    METHOD(GoodsCountChange);
    METHOD(GetShopLimit);
    METHOD(PopShopItemUI);
    self.Property<&XShopSystemManager::AllCount>("AllCount");
    self.Property<&XShopSystemManager::AllItems>("M_AllItemList");
    self.Property<&XShopSystemManager::ScriptGoods>("M_refreshStorelist");
    self.Property<&XShopSystemManager::M_DymicDataList>("M_DymicDataList");
    self.Property<&XShopSystemManager::M_DataCountLeft>("M_DataCountLeft");
    FIELD(CurShopPage);
    FIELD(isOpenVipPreferenceGift);
    FIELD(LimitData);
}

} // namespace client
