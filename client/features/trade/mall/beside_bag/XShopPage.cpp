#include "client/features/trade/mall/beside_bag/XShopPage.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/features/trade/mall/Wares.h"
#include "client/features/trade/mall/XShopSystemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XItemTip.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/base/FormatText.h"
#include "tables/XCfgBagShop.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const RolePages::Known<XUIShopPage> g_page(RolePageType::BagShop, {6019, "Shop", "Shop"},
                                           {"shop", 12999, EUIPanel::eRolePropBagShop, tagIconTip::enRoleShop});

constexpr int buyText = 15279, countText = 13025, boughtText = 632002;
constexpr int tabTexts[] = {13026, 13027};
// To more of a money, by eMoneyType; no other one is taken here.
constexpr int guides[] = {AwardType::BoundCoins, AwardType::Coins, AwardType::BoundYuanbao, AwardType::Yuanbao};

} // namespace

// --- A pack ---

void BagShopItem::OnCreate(SceneObject* row) {
    XUIBase::OnCreate(row);
    UITools::SetLabel(row, "buy/Label", buyText);
    if (row)
        bgSprite = row->GetComponent<Sprite>();
    OnTap(ItemObj, {this, [this] { onClickItemIcon(); }});
    OnTap(BuyBtn, {this, &BagShopItem::onClickBuyBtn});
}

void BagShopItem::SetShopData(const XCfgShopItem& offer, const XCfgItem& item, int count) {
    constexpr float iconScale = 0.8f;
    mShopData = &offer;
    mCount = count;
    Write(item_Name, ItemFunc::GetItemQualityName(item));
    Write(PriceLab, UITools::GetCoinString(uint64_t{offer.Price()} * static_cast<uint64_t>(count)));
    Write(countLabel, FormatText("{1}{0}", count, ask::text(countText)));
    SetShown(lockSprite, false);
    wares::ShowMoney(offer.Type(), MoneyTypeIcon.Get(), lockSprite.Get());
    if (MoneyTypeIcon) {
        MoneyTypeIcon->TakeOwnSize();
        MoneyTypeIcon->Owner().SetLocalScale(Vector3(iconScale));
    }
    if (item_quality)
        item_quality->SetPictureName(UITools::GetItemQualityString(item.QualityLevel()));
    if (item_Icon)
        XUIDynamicAtlas::SP().SetSprite(item_Icon.Get(), static_cast<int>(item.IconAtlasID()),
                                        std::string(item.IconID()));
}

void BagShopItem::SetBg(int place) {
    if (bgSprite)
        bgSprite->SetPictureName(place % 2 == 1 ? "role_di1" : "role_di2");
}

void BagShopItem::onClickItemIcon() const {
    if (mShopData)
        XItemTip::ShowItemTip(XTipType::XEquip, ItemFunc::MakeItem(static_cast<uint32_t>(mShopData->Item())));
}

void BagShopItem::onClickBuyBtn() {
    if (!mShopData || mShopData->Type() >= std::size(guides) || mCount < 1)
        return;
    uint64_t cost = uint64_t{mShopData->Price()} * static_cast<uint64_t>(mCount);
    if (wares::OwnMoney(mShopData->Type()) >= cost)
        XShopSystemManager::SP().Buy(mShopData->ID(), mCount);
    else
        ask::guideToGet(guides[mShopData->Type()], EUIPanel::eRolePropUI, 0);
}

DESCRIBE(BagShopItem) {
    CHILD(item_quality).At("item/quality");
    CHILD(item_Icon).At("item/item");
    CHILD(item_Name).At("name");
    CHILD(BuyBtn).At("buy");
    CHILD(MoneyTypeIcon).At("gold/icon");
    CHILD(PriceLab).At("gold/Label");
    CHILD(lockSprite).At("gold/lock");
    CHILD(countLabel).At("count");
    CHILD(ItemObj).At("item");
}

// --- The page ---

void XShopPage::OnCreate(SceneObject* root) {
    XRolePage::OnCreate(root);
    SceneObject* buttons[] = {m_medicine.Get(), m_others.Get()};
    for (size_t tab = 0; tab < m_tabs.size(); ++tab) {
        m_tabs[tab] = RolePropTopButton(buttons[tab], 0);
        m_tabs[tab].SetLabelText(ask::text(tabTexts[tab]));
        OnTap(buttons[tab], {this, [this, tab] { ShowPanel(static_cast<int>(tab)); }});
    }
    mBagShopItem.clear();
    SetShown(cell, false);
}

void XShopPage::Show() {
    XRolePage::Show();
    ShowPanel(0);
}

std::vector<XShopPage::Pack> XShopPage::PacksOf(int tab) {
    std::vector<Pack> packs;
    for (const XCfgBagShop& row : XCfgBagShopMgr::SP().Rows()) {
        const XCfgShopItem* offer = row.Pos() == tab ? XCfgShopItemMgr::SP().GetConfig(row.ID()) : nullptr;
        if (const XCfgItem* item = offer ? XCfgItemMgr::SP().GetConfig(offer->Item()) : nullptr)
            packs.push_back({offer, item, row.Count()});
    }
    return packs;
}

void XShopPage::ShowPanel(int tab) {
    bool isMedicine = tab == 0;
    m_tabs[0].SetChosen(isMedicine);
    m_tabs[1].SetChosen(!isMedicine);
    if (!cell || !mUIGrid)
        return;
    std::vector<Pack> packs = PacksOf(tab);
    while (mBagShopItem.size() < packs.size()) {
        mBagShopItem.push_back(std::make_unique<BagShopItem>());
        mBagShopItem.back()->OnCreate(Copy(*cell, &mUIGrid->Owner()));
    }
    for (size_t i = 0; i < mBagShopItem.size(); ++i) {
        BagShopItem& row = *mBagShopItem[i];
        row.SetShow(i < packs.size());
        if (i >= packs.size())
            continue;
        row.SetShopData(*packs[i].offer, *packs[i].item, packs[i].count);
        row.SetBg(static_cast<int>(i));
    }
    mUIGrid->Reposition();
    if (mUIScrollView)
        mUIScrollView->ResetPosition();
}

DESCRIBE(XShopPage) {
    CHILD(m_medicine).At("panel/topToggle/Medicain");
    CHILD(m_others).At("panel/topToggle/item");
    CHILD(cell).At("panel/scroll/item");
    CHILD(mUIGrid).At("panel/scroll/Grid");
    CHILD(mUIScrollView).At("panel/scroll");
}

// --- The controller ---

void XUIShopPage::RegisterEvent() {
    Listen(Unpacked(this, &XUIShopPage::OnBought), {EEvent::Shop_BuyItemResult});
}

void XUIShopPage::OnBought(int itemId, int count) {
    const XCfgItem* item = XCfgItemMgr::SP().GetConfig(itemId);
    if (item && LogicUI.IsSeen())
        Tell(ENotice_Type::ENoitce_Type_CenterTip,
             FormatText(ask::text(boughtText), count, ItemFunc::GetItemQualityName(*item)));
}

DESCRIBE(XUIShopPage) {}

} // namespace client
