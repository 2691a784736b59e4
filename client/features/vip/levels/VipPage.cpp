/*
 * Switches between the list of levels and the page of cards, and tells through onLevels whether
 * the levels can be seen. Showing the page always leads back to the levels.
 */
#include "client/features/vip/levels/VipPage.h"

#include "client/core/ask/Program.h"
#include "client/core/XComponentUtil.h"
#include "client/features/vip/VipParts.h"
#include "client/ui/Parts.h"

namespace client {

void VipPage::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (SceneObject* levels = XComponentUtil::Find(root, "vipItemList"))
        m_vipItemList.OnCreate(levels);
    SceneObject* cards = XComponentUtil::Find(root, "vipCard");
    // The cards are hidden before the early return, so on a review server they stay out of sight;
    // m_vipCard stays empty there and SetVipCardActive does nothing.
    SetShown(cards, false);
    if (ask::isOnReviewServer())
        return;
    if (cards && ask::newVipCardPage.IsAnswered()) {
        m_vipCard = ask::newVipCardPage(*this);
        m_vipCard->OnCreate(cards);
    }
    UpdateVip();
}

void VipPage::SetShow(bool isShown) {
    XUIBase::SetShow(isShown);
    // Hiding only reports that the levels are gone; the list itself is left as it is.
    if (isShown)
        UpdateVip();
    else
        TellOfLevels(false);
}

void VipPage::UpdateVip() {
    SetVipItemListActive(true);
}

void VipPage::SetVipItemListActive(bool isActive) {
    // Passing false hides the list without bringing up the cards.
    m_vipItemList.SetShow(isActive);
    if (m_vipCard && isActive)
        m_vipCard->SetShow(false);
    TellOfLevels(isActive && m_root->IsActive()); // a purchase on another page brings them up to date, too
}

void VipPage::SetVipCardActive(bool isActive) {
    if (!m_vipCard)
        return;
    m_vipCard->SetShow(isActive);
    if (isActive) {
        m_vipItemList.SetShow(false);
        TellOfLevels(false);
    }
}

void VipPage::Destroy() {
    m_vipItemList.Destroy();
    if (m_vipCard)
        m_vipCard->Destroy();
    m_vipCard.reset();
}

DESCRIBE(VipPage) {
    METHOD(UpdateVip);
    METHOD(SetVipItemListActive);
    METHOD(SetVipCardActive);
}

} // namespace client
