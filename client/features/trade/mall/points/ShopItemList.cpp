#include "client/features/trade/mall/points/ShopItemList.h"

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/features/trade/treasure/XTreasureManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int pointsText = 3200;
constexpr int changes[] = {EEvent::Bag_AddItem, EEvent::Bag_DeleteItem};

} // namespace

// --- A good ---

void SellItem::OnCreate(SceneObject* cell) {
    XUIBase::OnCreate(cell);
    if (!m_slot)
        return;
    auto* icon = m_slot->GetOrAddComponent<XActionIcon>();
    icon->BindParts();
    m_actionIcon.SetUIIcon(icon);
    m_actionIcon.Reset();
}

void SellItem::SetItemInfo(const XCfgHuntShop* good) {
    m_cfg = good;
    SetShow(good != nullptr);
    Listen(good != nullptr);
    if (!good)
        return;
    const XCfgItem& item = *XCfgItemMgr::SP().GetConfig(good->itemid());
    m_actionIcon.SetLogicData(ActionIcon_Type::ActionIcon_Show, good->itemid());
    m_actionIcon.SetSprite(XActionIcon::Look::Of(item, 1));
    Write(m_itemName, std::string(item.Name()));
    Write(m_costLabel, UITools::Sum(static_cast<uint64_t>(good->costnum_1())));
    UpdateTip();
}

void SellItem::Listen(bool isShown) {
    if (std::exchange(m_isListening, isShown) == isShown)
        return;
    for (int event : changes) {
        if (isShown)
            XEventManager::SP().AddHandler({this, &SellItem::onRefreshTip}, {event});
        else
            XEventManager::SP().DelHandler({this, &SellItem::onRefreshTip}, event);
    }
}

void SellItem::UpdateTip() {
    if (!m_tipLabel || !m_cfg)
        return;
    std::string tip;
    if (m_cfg->costnum_2() != 0) {
        auto id = static_cast<uint32_t>(m_cfg->costid_2());
        const XCfgItem* item = XCfgItemMgr::SP().GetConfig(id);
        tip = std::string(item ? item->Name() : "") + (OwnItems().GetItemByID(id) ? "(1)+" : "(0)+");
    }
    m_tipLabel->SetText(tip + ask::text(pointsText));
}

DESCRIBE(SellItem) {
    CHILD(m_itemName).At("itemname").FirstBelow();
    CHILD(m_costLabel).At("buybtn/label").FirstBelow();
    CHILD(m_tipLabel).At("tip").FirstBelow().Optional();
    CHILD(m_slot).At("item");
}

// --- The list ---

void ShopItemList::OnCreate(SceneObject* root) {
    constexpr float columnWidth = 380, rowHeight = 110, left = -180, top = 118;
    XUIBase::OnCreate(root);
    const SceneObject* pattern = root ? root->Find("sellitem") : nullptr;
    for (int i = 0; pattern && i < m_groupItemNum; ++i) {
        SceneObject* cell = Copy(*pattern, root);
        cell->SetName(std::to_string(i));
        cell->SetLocalPosition(
            {static_cast<float>(i % 2) * columnWidth + left, top - static_cast<float>(i / 2) * rowHeight, 0});
        m_sellItemList[static_cast<size_t>(i)].OnCreate(cell);
    }
}

std::vector<const XCfgHuntShop*> ShopItemList::GoodsOf(int itemType) {
    std::vector<const XCfgHuntShop*> known;
    for (const auto& [type, goods] : XTreasureManager::SP().GetCfgList()) {
        if (type == itemType)
            std::ranges::copy_if(goods, std::back_inserter(known), [](const XCfgHuntShop* good) {
                return XCfgItemMgr::SP().GetConfig(good->itemid()) != nullptr;
            });
    }
    return known;
}

int ShopItemList::PageCount() const {
    return (static_cast<int>(m_goods.size()) + m_groupItemNum - 1) / m_groupItemNum;
}

void ShopItemList::ReSetItemList(int itemType) {
    m_goods = GoodsOf(itemType);
    m_curPage = 1;
    UpdatePageShow();
}

void ShopItemList::UpdatePageShow() {
    auto first = static_cast<size_t>((m_curPage - 1) * m_groupItemNum);
    for (size_t i = 0; i < m_sellItemList.size(); ++i)
        m_sellItemList[i].SetItemInfo(first + i < m_goods.size() ? m_goods[first + i] : nullptr);
    Write(m_pageLabel, std::to_string(m_curPage) + "/" + std::to_string(PageCount()));
}

void ShopItemList::OnClickLeftBtn() {
    if (m_curPage > 1)
        --m_curPage;
    UpdatePageShow();
}

void ShopItemList::OnClickRightBtn() {
    if (m_curPage < PageCount())
        ++m_curPage;
    UpdatePageShow();
}

DESCRIBE(ShopItemList) {
    self.Constructor<>();
    FIELD(m_pageLabel);
    METHOD(OnCreate);
    METHOD(Show);
    METHOD(Hide);
    METHOD(ReSetItemList);
    METHOD(OnClickLeftBtn);
    METHOD(OnClickRightBtn);
}

} // namespace client
