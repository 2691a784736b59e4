// The page of the VIP window about being one: the levels, or in their place the cards that make one a VIP.
#pragma once

#include "client/features/vip/levels/VipItemList.h"

namespace client {

class VipPage : public XUIBase {
    DESCRIBED(VipPage, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void SetShow(bool isShown) override;
    void Destroy() override;

    void UpdateVip(); // back to the levels
    void ScrollToChosen() { m_vipItemList.ScrollToChosen(); }
    // One of them is seen at a time.
    void SetVipItemListActive(bool isActive);
    void SetVipCardActive(bool isActive);

    Callback<void(bool areSeen)> onLevels;

private:
    void TellOfLevels(bool areSeen) const {
        if (onLevels)
            onLevels(areSeen);
    }

    VipItemList m_vipItemList;
    std::unique_ptr<XUIBase> m_vipCard; // not in a shop's review
};

} // namespace client
