/*
 * Fills a lent panel with two cards, the one that matches the player's level and the one for sale,
 * and passes the purchase on to XVipManager. SetShowInfo has to come before a purchase, as it
 * stores the key that the buy button uses. It first hides the parts that may stay empty, and then
 * Write and Paint show again whatever gets content. Closing only blanks and hides the panel, so
 * that the next SetShowInfo can fill it anew.
 */
#include "client/features/vip/cards/VipBuyPanel.h"

#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/features/vip/XVipManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "core/EPD.h"
#include "tables/XCfgVipCard.h"

namespace client {

namespace {

constexpr const char* noCard = "no-vip";

void Write(Label& label, std::string_view text) {
    label.SetText(std::string(text));
    label.Owner().SetActive(true);
}

void Paint(Sprite& sprite, std::string_view picture) {
    sprite.SetPictureName(std::string(picture));
    sprite.Owner().SetActive(true);
}

// Red, green and blue, up to 255.
Color ColorFrom(TableList<int> parts) {
    // Parts that the list lacks count as 0: {255, 51} gives red 1, green 0.2 and blue 0.
    auto part = [&parts](size_t i) { return i < parts.size() ? static_cast<float>(parts[i]) / 255 : 0; };
    return {part(0), part(1), part(2), 1};
}

} // namespace

void VipBuyPanel::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    OnTap(m_buyBtn, {this, &VipBuyPanel::OnClickBuyBtn});
    OnTap(m_closeBtn, {this, &VipBuyPanel::OnClickCloseBtn});
}

void VipBuyPanel::SetShow(bool isShown) {
    SetShown(m_root, isShown);
}

void VipBuyPanel::SetShowInfo(int key) {
    constexpr int nameText = 11508, daysText = 11509;
    m_index = key;
    SetShow(true);
    // The player's own icon isn't among these, because ShowOwnCard paints it in either case, if
    // only with the picture for no card.
    for (const Ref<Widget>& part : std::initializer_list<Ref<Widget>>{
             m_sourNameLabel, m_destNameLabel, m_destIconSprite, m_sourIconBgSprite, m_destIconBgSprite})
        part->Owner().SetActive(false);
    // This comes before the lookup, so the player's side is filled even when the key has no row.
    ShowOwnCard();
    const XCfgVipCard* card = XCfgVipCardMgr::SP().GetConfig(key);
    if (!card)
        return;
    Write(*m_destNameLabel, card->desc());
    Paint(*m_destIconSprite, card->icon());
    Paint(*m_destIconBgSprite, card->iconbg());
    m_tip1BgLabel->SetText(XStringManager::SP().Format(nameText, card->desc()));
    m_tip2BgLabel->SetText(XStringManager::SP().Format(daysText, card->desc(), card->useDays()));
    // The qualified name picks the Write that takes a child's path, not the one for labels above.
    client::Write(m_root, "Contents", std::string(card->noticeTip()));
}

// Not the card that he holds, but the first one that gives less than his level: points lift it, too.
void VipBuyPanel::ShowOwnCard() {
    int level = ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE);
    // Takes as many rows from the front as there are month cards, which relies on the month cards
    // standing first in the table.
    auto cards = XCfgVipCardMgr::SP().Rows().first(static_cast<size_t>(XVipManager::SP().GetVIPMonthCardCount()));
    // The order of the table decides between several that fit. If the cards gave levels 7, 5 and
    // 3, a player of level 6 would see the one for 5, and one of level 3 would see none.
    auto card = std::ranges::find_if(cards, [level](const XCfgVipCard& one) { return one.initVip() < level; });
    if (card == cards.end())
        return Paint(*m_sourIconSprite, noCard);
    Write(*m_sourNameLabel, card->desc());
    XUtil::ApplyLabelGradient(m_sourNameLabel.Get(), ColorFrom(card->topColor()), ColorFrom(card->downColor()));
    Paint(*m_sourIconSprite, card->icon());
    Paint(*m_sourIconBgSprite, card->iconbg());
}

void VipBuyPanel::OnClickBuyBtn(SceneObject*) {
    // The key is -1 until SetShowInfo has run, and keys below 1 buy nothing. The panel stays open
    // after the request.
    if (m_index > 0)
        XVipManager::SP().BuyMonthCard(m_index);
}

void VipBuyPanel::OnClickCloseBtn(SceneObject*) {
    for (const Ref<Label>& label : {m_sourNameLabel, m_destNameLabel, m_tip1BgLabel, m_tip2BgLabel})
        label->SetText("");
    m_sourIconSprite->SetPictureName("");
    m_destIconSprite->SetPictureName("");
    SetShow(false);
}

DESCRIBE(VipBuyPanel) {
    self.Constructor<>();
    CHILD(m_sourNameLabel).At("sourName");
    CHILD(m_destNameLabel).At("destName");
    CHILD(m_sourIconSprite).At("sourIcon");
    CHILD(m_destIconSprite).At("destIcon");
    CHILD(m_sourIconBgSprite).At("sourIcon-bg");
    CHILD(m_destIconBgSprite).At("destIcon-bg");
    CHILD(m_tip1BgLabel).At("tipbg-1/label");
    CHILD(m_tip2BgLabel).At("tipbg-2/label");
    CHILD(m_buyBtn).At("get-btn");
    CHILD(m_closeBtn).At("close-btn");
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(SetShowInfo);
}

} // namespace client
