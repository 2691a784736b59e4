// The page of the VIP window where the player buys yuanbao and gifts for real money. The web gate tells what there is;
// a tap buys it, but a gift first shows what is in it.
#pragma once

#include <map>
#include <vector>

#include "client/features/vip/charge/Products.h"
#include "client/ui/XUIBase.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/text/Label.h"

namespace client {

class ChargePage : public XUIBase {
    DESCRIBED(ChargePage, XUIBase)

public:
    ~ChargePage() override { m_loading.Stop(); }

    void OnCreate(SceneObject* root) override;
    // The first purchase of a product is made, and with it goes what marked its bonus.
    void SetRewardFlagFalse(int achieveId);

    // Buys something, unless another purchase is under way.
    static Routine ReqOrder(PlatformPayParams order);

private:
    // --- The goods ---
    Routine ReadPhpFilepath();
    void InitPhpChargeListItem();
    SceneObject* MakeItem(const InitPhpCharge& product) const;
    void OnClickPhpCharge(SceneObject* item);
    static void Buy(const InitPhpCharge& product);

    // --- What a gift holds, and the button that buys it ---
    void ShowSmallPanel(const InitPhpCharge& gift);
    void ShowBuyButton();
    void RefreshSmallPanel(int row);
    void HideSmallPanel(SceneObject* = nullptr);
    void ChargeGift(SceneObject*);

    void OnClickCloseBtn(SceneObject*);
    void OnClickPrivilegeBtn(SceneObject*);

    Ref<SceneObject> m_chargeItem, m_chargeBigItem, m_goods, m_noGoods; // the last one says that there are none
    std::vector<InitPhpCharge> PhpChargeItemList;
    std::vector<Ref<SceneObject>> m_chargeList;     // the items that show them
    std::map<int, Ref<SceneObject>> chargeItemList; // by the achievement that ends their bonus

    Ref<SceneObject> m_SmallPanel, m_BuyGrid, m_BuyGridItem;
    Ref<Label> m_giftName, m_giftPrice, m_buyLabel;
    Ref<Button> m_buyButton;
    Color m_buyLetters{1};
    std::optional<InitPhpCharge> m_shownGift;
    RoutineHandle m_loading;
};

} // namespace client
