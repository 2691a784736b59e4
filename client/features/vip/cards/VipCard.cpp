/*
 * Builds the list of cards for sale and keeps the details beside it in step with the chosen one. A
 * tap on a card arrives in ReChooseVipCard with its place in the table; that marks the card, shows
 * its description and hands its key to ChangeVipPage, which fills in the level that the card
 * gives. The key is kept for OnClickGetBtn, which sends the purchase. SetVipPage must come before
 * the buttons are used, since the way back to the levels goes through that page.
 */
#include "client/features/vip/cards/VipCard.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/vip/levels/VipPage.h"
#include "client/features/vip/showcase/TitlePower.h"
#include "client/features/vip/VipParts.h"
#include "client/features/vip/XVipManager.h"
#include "client/slots/XSpringActivity.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "tables/XCfgVip.h"

namespace client {

namespace {

constexpr int decoration = 4145, ground = 4126; // pictures

const Answers g_newVipCardPage(ask::newVipCardPage, [](VipPage& page) -> std::unique_ptr<XUIBase> {
    auto cards = std::make_unique<VipCard>();
    cards->SetVipPage(&page);
    return cards;
});

std::string DescriptionOf(int index) {
    // The descriptions are numbered against the order of the list: with three of them, index 0 has
    // desc-3 and index 2 has desc-1.
    return "desc-" + std::to_string(VipCard::VipCardNum - index);
}

} // namespace

void VipCard::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabels(root, {{"costTitle", 11504}, {"btn-bg/Label", 11514}, {"ConmonContent/WarnLabel", 14251}});
    SetShown(m_getBtn, false);
    SetShown(m_backBtn, false);
    SetShown(m_titleSprite, true);
    OnTap(m_getBtn, {this, &VipCard::OnClickGetBtn});
    OnTap(m_backBtn, {this, &VipCard::OnClickBtnBg});
    UITools::SetUITexture(m_decoration.Get(), decoration, false);
    XSpringActivity::SetUITexture(m_ground.Get(), ground, false);
    InitCardList();
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_VIP_EXPIRETIME, {this, &VipCard::UpdateBtnLabelName}),
                    {EEvent::Main_PropNumber});
    // The listener only hears later changes, so the first text is set by hand.
    UpdateBtnLabelName();
}

void VipCard::Destroy() {
    // Listening ends first, so that no change of the attribute reaches the page while its cards
    // go.
    m_listening.End();
    for (const auto& card : m_cardList)
        card->Destroy();
    m_cardList.clear();
}

// --- The list ---

// Cards that need a thing are not for sale.
void VipCard::InitCardList() {
    if (!m_cardTemplate)
        return;
    // The count of month cards serves as a range of rows, so the month cards have to stand first
    // in the table. It can't exceed the number of rows.
    for (int index = 0; index < XVipManager::SP().GetVIPMonthCardCount(); ++index) {
        const XCfgVipCard& card = *XCfgVipCardMgr::SP().GetOneRow(index);
        if (card.itemId() != 0)
            continue;
        m_cardList.push_back(std::make_unique<VipCardItem>());
        m_cardList.back()->OnCreate(index, m_cardTemplate.Get(), card, this);
        // The first card is chosen as soon as it is in the list, so that SetSelect reaches it. The
        // cards made after it keep the mark as the template has it. If row 0 is left out, nothing
        // is chosen and the key stays 0.
        if (index == 0)
            ReChooseVipCard(index);
    }
}

void VipCard::ReChooseVipCard(int index) {
    for (int i = 0; i < VipCardNum; ++i) {
        SetShown(m_root->Find(DescriptionOf(i)), i == index);
    }
    for (const auto& card : m_cardList)
        card->SetSelect(card->Index() == index);
    const XCfgVipCard* card = XCfgVipCardMgr::SP().GetOneRow(index);
    if (!card)
        return;
    Write(m_root, DescriptionOf(index) + "/Contents", std::string(card->noticeTip()));
    // From here on the card goes by its key in the table, no longer by its place.
    ChangeVipPage(card->index());
}

void VipCard::ChangeVipPage(int key) {
    // The key is stored before the lookups, so a card whose level has no row can still be bought,
    // while the texts beside it stay as they were.
    m_curSelectIndex = key;
    const XCfgVipCard* card = XCfgVipCardMgr::SP().GetConfig(key);
    const XCfgVip* level = card ? XCfgVipMgr::SP().GetConfig(card->initVip()) : nullptr;
    if (!level)
        return;
    ShowTitleAttack(vipTitleAttackLabel.Get(), level->titleId());
    m_lines.Show(m_descGo.Get(), level->privilegeText());
    if (m_vipTipLabel)
        m_vipTipLabel->SetText(std::string(level->tip()));
    if (m_vipTitleSprite) {
        m_vipTitleSprite->SetPictureName(std::string(level->title()));
        // The size is taken after the picture is set, because it depends on which one that is.
        m_vipTitleSprite->TakeOwnSize();
    }
}

// --- Its buttons ---

void VipCard::UpdateBtnLabelName() {
    constexpr int buyText = 11516, buyAnotherText = 11513;
    if (m_getBtnLabel)
        m_getBtnLabel->SetText(ask::text(ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE) > 0 ? buyAnotherText : buyText));
}

void VipCard::OnClickBtnBg(SceneObject*) {
    m_vipPage->SetVipCardActive(false);
    m_vipPage->SetVipItemListActive(true);
}

// Who can pay for it goes back to the levels. The server decides in any case.
void VipCard::OnClickGetBtn(SceneObject* button) {
    const XCfgVipCard* card = XCfgVipCardMgr::SP().GetConfig(m_curSelectIndex);
    if (!card || m_curSelectIndex < 1)
        return;
    XVipManager::SP().BuyMonthCard(m_curSelectIndex);
    // The request has gone out by now in either case. With a cost of 300, a player who has 500
    // returns to the levels, and one who has 200 stays on this page.
    if (ask::ownAttribute(EPD::PROP_ACTOR_YUANBAO) >= card->cost())
        OnClickBtnBg(button);
}

DESCRIBE(VipCard) {
    // All of these may be missing from a layout, which is why the methods above test a part before
    // they call anything on it.
    CHILD(m_cardTemplate).At("cardItem").Optional();
    CHILD(m_descGo).At("desc/label").Optional();
    CHILD(m_getBtn).At("get-btn").Optional();
    CHILD(m_getBtnLabel).At("get-btn/Label").Optional();
    CHILD(m_backBtn).At("btn-bg").Optional();
    CHILD(m_titleSprite).At("titleSprite").Optional();
    CHILD(m_vipTipLabel).At("viptip").Optional();
    CHILD(m_vipTitleSprite).At("viptitle").Optional();
    CHILD(vipTitleAttackLabel).At("viptitleDesp/titleAttackLabel").Optional();
    CHILD(m_ground).At("bg1").FirstBelow().Optional();
    CHILD(m_decoration).At("Texture1").FirstBelow().Optional();
}

} // namespace client
