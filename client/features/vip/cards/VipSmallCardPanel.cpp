/*
 * Fills a grid with one cell for each month card, and each cell's button buys its card straight
 * away. The panel makes the cells when it is created, and every cell keeps a pointer to its table
 * row for the later tap. The purchase itself, with its guard against repeated taps, is left to
 * XVipManager.
 */
#include "client/features/vip/cards/VipSmallCardPanel.h"

#include "client/core/XComponentUtil.h"
#include "client/features/vip/VipParts.h"
#include "client/features/vip/XVipManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

constexpr int titleText = 15310, warningText = 14251, buyText = 918;

const Answers g_newVipCardPanel(ask::newVipCardPanel,
                                []() -> std::unique_ptr<XUIBase> { return std::make_unique<VipSmallCardPanel>(); });

void Paint(SceneObject& card, const char* part, std::string_view picture) {
    if (auto* sprite = XComponentUtil::FindChildComponent<Sprite>(&card, part))
        sprite->SetPictureName(std::string(picture));
}

} // namespace

void VipSmallCardPanel::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabel(root, "Title", titleText);
    UITools::SetLabel(root, "BgObj/warning/Label", warningText);
    // The title and the warning are already set by now, so a layout without the grid or the
    // template still shows those.
    if (!m_grid || !m_cardTemplate)
        return;
    for (int index = 0; index < XVipManager::SP().GetVIPMonthCardCount(); ++index) {
        m_cards.push_back(std::make_unique<VipSmallCardItem>());
        m_cards.back()->OnCreate(index, &m_grid->Owner(), m_cardTemplate.Get(), XCfgVipCardMgr::SP().GetOneRow(index));
    }
    // The grid is laid out once, after the last cell has been added.
    m_grid->Reposition();
}

void VipSmallCardItem::OnCreate(int index, SceneObject* grid, const SceneObject* cardTemplate,
                                const XCfgVipCard* card) {
    m_Index = index;
    // The row isn't copied, so it has to outlive the cell.
    m_VipCardCfg = card;
    m_CardItem = XUtil::Instantiate(cardTemplate);
    m_CardItem->SetParentKeepLocal(grid);
    m_CardItem->SetName(std::to_string(index + 1));
    m_CardItem->SetActive(true);
    UITools::SetLabel(m_CardItem.Get(), "BuyBtn/Label", buyText);
    OnTap(m_CardItem->Find("BuyBtn"), {this, &VipSmallCardItem::OnClickBuyVipCardItem});
    // Without a row the cell keeps the template's texts and pictures, and a tap on its button does
    // nothing.
    if (!card)
        return;
    Write(m_CardItem, "name", std::string(card->name()));
    Write(m_CardItem, "desp", std::string(card->noticeTip()));
    // Pictures are named by place, counted from 1: the first cell shows "1".
    Paint(*m_CardItem, "itemSprite", std::to_string(index + 1));
    Paint(*m_CardItem, "kuangSprite", card->iconbg());
}

void VipSmallCardItem::OnClickBuyVipCardItem(SceneObject*) {
    // The purchase needs the card's key in the table, which is not the same thing as m_Index.
    if (m_VipCardCfg)
        XVipManager::SP().BuyMonthCard(m_VipCardCfg->index());
}

void VipSmallCardItem::Destroy() {
    if (m_CardItem)
        m_CardItem->Destroy();
}

DESCRIBE(VipSmallCardItem) {}

DESCRIBE(VipSmallCardPanel) {
    CHILD(m_grid).At("ItemPanel/Grid").Optional();
    CHILD(m_cardTemplate).At("ItemPanel/VipCardItem").Optional();
}

} // namespace client
