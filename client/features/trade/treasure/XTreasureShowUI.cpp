/*
 * Shows the result of the last hunt and offers another of the same kind. OnCreate makes a fixed
 * stock of hidden icons, and Show fills them from XTreasureManager. SetPageShow must run before
 * OnHuntTreasureResult, because it sets m_used, the number of icons that this hunt can fill. It
 * also sets m_huntType, on which the colour of the yuanbao and the button for another hunt depend.
 * The finds then grow from nothing, one after another.
 */
#include "client/features/trade/treasure/XTreasureShowUI.h"

#include "client/core/XEventManager.h"
#include "client/features/trade/treasure/XTreasureManager.h"
#include "client/features/trade/treasure/XTreasurePageUI.h"
#include "client/resources/start/AppLoader.h"
#include "client/slots/ItemFunc.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/motion/Tweens.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int againText = 3202, costText = 14021;
constexpr int ground = 4107, chest = 4108; // pictures

// The first colour is f8f0e2 as fractions, the same that SetLog on the hunting page gives to the
// words between name and item.
constexpr Color enough{248 / 255.0f, 240 / 255.0f, 226 / 255.0f, 1}, tooLittle{1, 0, 0, 1};

const XCfgHuntType* KindRow(int kind) {
    return XCfgHuntTypeMgr::SP().GetConfig(kind);
}

// The one whose price is shown: a hunt without yuanbao is a single one.
const XCfgHuntType* PricedKind(const XCfgHuntType* shown) {
    // KindRow can find nothing either, so callers check the result for null.
    return !shown || shown->huntid() == XTreasureManager::Unpaid ? KindRow(XTreasureManager::Single) : shown;
}

} // namespace

void XTreasureShowUI::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (!root)
        return;
    OnTap(huntBtn, {this, &XTreasureShowUI::HuntAgain});
    if (AppLoader::IsKorean()) { // its words are longer
        if (m_btn1GemIcon)
            m_btn1GemIcon->Owner().SetLocalPosition({-60, 0, 0});
        if (m_btn1Label) {
            m_btn1Label->SetFit(TextFit::Shrink);
            m_btn1Label->SetSize(244, 36);
            m_btn1Label->Owner().SetLocalPosition({-46, 9, 0});
        }
    }
    UITools::SetUITexture(m_ground.Get(), ground, false);
    UITools::SetUITexture(m_picture.Get(), chest, false);
    UITools::SetLabels(root, {{"confirm-btn/Label", 12079}, {"KeyCell/itemname", 11468}, {"hint", 626703}});
    OnTap(m_back, [] { SendEvent(EEvent::TreasurePageChange, ETreasurePage::TreasurePage); });
    // The icons are made once and used again for each hunt. If the pattern or the container is
    // missing the list stays empty, and SetActionList then sets m_used to 0.
    for (int i = 0; i < mostFinds && m_item && itemContainer; ++i)
        m_iconList.Add(m_item.Get(), itemContainer.Get());
    m_iconList.HideFrom(0);
}

void XTreasureShowUI::Show() {
    // The button is off while the page is being filled. OnHuntTreasureResult turns it on again.
    EnableOperate(false);
    XUIBase::Show();
    SetPageShow();
    OnHuntTreasureResult();
    ShowMaps();
    ShowYuanbao();
}

// --- What he has ---

void XTreasureShowUI::ShowMaps() {
    if (KeyCountLab)
        KeyCountLab->SetText(std::to_string(XTreasureManager::SP().GetHuntMapCount()));
}

void XTreasureShowUI::ShowYuanbao() {
    XMainPlayer* player = XMainPlayer::Get();
    if (!DiamondCountLab || !player)
        return;
    uint32_t yuanbao = player->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_YUANBAO);
    // The number turns red when it does not cover the next hunt. At a cost of 100, 99 is red and
    // 100 is not. Without a row the colour stays as it was.
    if (const XCfgHuntType* row = PricedKind(m_huntType))
        DiamondCountLab->SetColor(yuanbao < static_cast<uint32_t>(row->cost()) ? tooLittle : enough);
    DiamondCountLab->SetText(UITools::Sum(yuanbao));
}

// --- The kind of hunt ---

void XTreasureShowUI::SetPageShow() {
    m_huntType = XTreasureManager::SP().GetHuntData();
    // Without a hunt the texts and icons stay as they are, and HuntAgain does nothing.
    if (!m_huntType)
        return;
    SetShown(m_btn1GemIcon, true);
    const XCfgHuntType* priced = PricedKind(m_huntType);
    if (m_cost && priced)
        m_cost->SetText(XStringManager::SP().Format(costText, UITools::Sum(static_cast<uint64_t>(priced->cost())),
                                                    priced->times()));
    if (m_btn1Label) {
        SceneObject& label = m_btn1Label->Owner();
        // The Korean label keeps the place that OnCreate gave it. For the others only x is moved.
        if (!AppLoader::IsKorean())
            label.SetLocalPosition({-36.5f, label.LocalPosition().y, label.LocalPosition().z});
        std::string times = std::to_string(m_huntType->times());
        // A single hunt gets a blank on both sides of its number, so 1 becomes " 1 " while 10
        // stays "10".
        m_btn1Label->SetText(
            XStringManager::SP().Format(againText, "", m_huntType->times() > 1 ? times : " " + times + " "));
    }
    SetActionList(*m_huntType);
}

void XTreasureShowUI::SetActionList(const XCfgHuntType& kind) {
    m_iconList.HideFrom(0);
    // A negative number is raised to 0 before the cast, since it would become a huge size_t. The
    // stock of icons is the upper limit: with ten icons, 12 gives 10.
    m_used = std::min(static_cast<size_t>(std::max(kind.itemNum(), 0)), m_iconList.Size());
    // A single icon has its own spot. Several stand in a row 100 apart, from x -525 for the first
    // to 375 for the tenth.
    for (size_t i = 0; i < m_used; ++i)
        m_iconList.ObjectOf(i)->SetLocalPosition({m_used == 1 ? -76 : -525 + 100 * static_cast<int>(i), 202, 0});
}

// --- The finds ---

void XTreasureShowUI::OnHuntTreasureResult() {
    const std::vector<XTreasureManager::Reward>& finds = XTreasureManager::SP().GetRewardItemList();
    if (!finds.empty())
        boxEffect.SetShown(true, *m_root, {-93, 343, 0});
    if (m_used > 1 && effectPoint)
        m_opening.Show(*effectPoint);
    // This also shows the container of the icons again, so it comes before the finds start to grow
    // in it.
    EnableOperate(true);
    // The smaller number counts. Finds beyond the icons are left out, and icons without a find
    // stay hidden, as SetActionList left them.
    for (size_t i = 0; i < std::min(m_used, finds.size()); ++i)
        ShowFind(i, finds[i].itemID, finds[i].starLevel);
}

void XTreasureShowUI::ShowFind(size_t place, int itemId, int stars) {
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(itemId);
    // An item without a row leaves its place hidden, and the other finds keep theirs.
    if (!row)
        return;
    m_iconList.Show(place, *row, 1);
    m_iconList[place].SetStarLevel(stars);
    SceneObject& icon = *m_iconList.ObjectOf(place);
    auto* growth = icon.GetComponent<ScaleTween>();
    // Icons are used again, so the tween may be there from an earlier hunt. Its start at 0 is set
    // once, while the end, duration and delay are set each time.
    if (!growth) {
        growth = icon.AddComponent<ScaleTween>();
        growth->from = Vector3(0);
    }
    // This goes by what the kind of hunt can fill, not by how many finds came.
    bool isAlone = m_used == 1;
    growth->to = Vector3(isAlone ? 2.2f : 1);
    growth->duration = isAlone ? 0.5f : 0.25f;
    SceneObject *name = icon.Find("Name"), *shine = icon.Find("Shine");
    if (name && shine) {
        name->SetActive(isAlone);
        shine->SetActive(isAlone);
        name->GetComponent<Label>()->SetText(ItemFunc::GetItemQualityName(*row));
    }
    // Each find waits 0.2 seconds longer than the one before: the first starts after 0.2 seconds,
    // the tenth after 2.
    growth->delay = 0.2f * static_cast<float>(place + 1);
    growth->Restart();
}

// --- Buttons ---

void XTreasureShowUI::EnableOperate(bool isOn) {
    auto* button = huntBtn ? huntBtn->GetComponent<Button>() : nullptr;
    auto* collider = huntBtn ? huntBtn->GetComponent<BoxCollider>() : nullptr;
    if (button && collider) {
        button->SetNormalPicture(isOn ? "button4" : "button3_gray");
        // With its collider off the button takes no taps, whatever its picture shows.
        collider->SetEnabled(isOn);
        SetShown(itemContainer, isOn);
    }
    if (huntBtn)
        btnEffect.SetShown(isOn, *huntBtn);
}

void XTreasureShowUI::HuntAgain(SceneObject*) {
    // Asks for the kind of the shown hunt, not for the one whose price is shown. PressHunt handles
    // a refusal.
    if (m_huntType)
        PressHunt(m_huntType->huntid());
}

DESCRIBE(XTreasureShowUI) {
    CHILD(huntBtn).At("hunt-btn").Optional();
    CHILD(m_btn1Label).At("hunt-btn/Label").FirstBelow().Optional();
    CHILD(m_btn1GemIcon).At("hunt-btn/Sprite").Optional();
    CHILD(m_cost).At("hunt-btn/costLab").Optional();
    CHILD(m_back).At("confirm-btn").Optional();
    CHILD(m_ground).At("bg/Texture").Optional();
    CHILD(m_picture).At("bg/Texture1").Optional();
    CHILD(KeyCountLab).At("KeyCell/countLab").Optional();
    CHILD(DiamondCountLab).At("YuanbaoCell/countLab").Optional();
    CHILD(itemContainer).At("ItemContainer").Optional();
    CHILD(effectPoint).At("EffectPoint").Optional();
    CHILD(m_item).At("item").Optional();
}

} // namespace client
