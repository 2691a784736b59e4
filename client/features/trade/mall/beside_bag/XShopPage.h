// The shop beside the bag: packs of medicine and of other useful things, each bought with one tap.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "client/features/character/RolePages.h"
#include "client/features/character/RolePropTopButton.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"

namespace client {

// A pack.
class BagShopItem : public XUIBase {
    DESCRIBED(BagShopItem, XUIBase)

public:
    void OnCreate(SceneObject* row) override;
    void SetShopData(const XCfgShopItem& offer, const XCfgItem& item, int count);
    void SetBg(int place); // every other row is darker

private:
    void onClickBuyBtn();
    void onClickItemIcon() const;

    Ref<Sprite> item_quality, item_Icon, MoneyTypeIcon, bgSprite;
    Ref<Label> item_Name, PriceLab, countLabel;
    Ref<SceneObject> BuyBtn, ItemObj, lockSprite;
    const XCfgShopItem* mShopData = nullptr;
    int mCount = 0;
};

class XShopPage : public XRolePage {
    DESCRIBED(XShopPage, XRolePage)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;
    void ShowPanel(int tab); // 0 medicine, 1 all else
    bool IsSeen() const { return m_root && m_root->IsActiveInTree(); }

    struct Pack {
        const XCfgShopItem* offer;
        const XCfgItem* item;
        int count;
    };
    static std::vector<Pack> PacksOf(int tab);

private:
    std::array<RolePropTopButton, 2> m_tabs;
    Ref<SceneObject> cell, m_medicine, m_others;
    Ref<Grid> mUIGrid;
    Ref<ScrollView> mUIScrollView;
    std::vector<std::unique_ptr<BagShopItem>> mBagShopItem; // those behind the last pack are hidden
};

class XUIShopPage : public RolePage<XShopPage> {
    DESCRIBED(XUIShopPage, XUTRolePage)

public:
    void RegisterEvent() override;

private:
    void OnBought(int itemId, int count);
};

} // namespace client
