/*
 * Makes one entry of the card list from a template, places it by its index and reports a tap to
 * the page.
 */
#include "client/features/vip/cards/VipCardItem.h"

#include "client/core/XComponentUtil.h"
#include "client/features/vip/cards/VipCard.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

void VipCardItem::OnCreate(int index, const SceneObject* cardTemplate, const XCfgVipCard& card, VipCard* page) {
    constexpr float left = -341, first = 102, step = 130;
    constexpr int levelText = 14598, firstPicture = 4098;
    m_index = index;
    m_vipCard = page;
    m_cardItem = XUtil::Instantiate(cardTemplate);
    m_cardItem->SetName(std::to_string(index + 1));
    m_cardItem->SetActive(true);
    // The place follows from the row: index 0 lies at 102, 1 at -28 and 2 at -158. A row that the
    // page leaves out therefore leaves a gap.
    m_cardItem->SetLocalPosition({left, first - step * static_cast<float>(index), 0});
    m_selectItem = m_cardItem->Find("select");
    OnTap(m_cardItem, {this, &VipCardItem::OnClickVipCardItem});
    Write(m_cardItem, "name", std::string(card.name()));
    Write(m_cardItem, "Label", XStringManager::SP().Format(levelText, card.initVip()));
    Write(m_cardItem, "cost", std::to_string(card.cost()));
    // The pictures count downwards: index 0 takes 4098, index 1 takes 4097.
    UITools::SetUITexture(XComponentUtil::FindChildComponent<TextureWidget>(m_cardItem.Get(), "icon-bg"),
                          firstPicture - index, false);
}

void VipCardItem::OnClickVipCardItem(SceneObject*) {
    // The page does the marking, since the card chosen before has to lose its mark as well.
    m_vipCard->ReChooseVipCard(m_index);
}

void VipCardItem::SetSelect(bool isSelected) {
    SetShown(m_selectItem, isSelected);
}

void VipCardItem::Destroy() {
    // The object is this entry's own copy of the template, so it goes with the entry.
    if (m_cardItem)
        m_cardItem->Destroy();
}

DESCRIBE(VipCardItem) {}

} // namespace client
