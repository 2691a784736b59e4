/*
 * Builds the page on which the player hunts and keeps it up to date. OnCreate makes what is set up
 * once: the tap handlers, the two hunt buttons and the slots with prizes. Show then refreshes what
 * can change, which is the dots, the number of maps, the prices and the news. A hunt goes through
 * PressHunt to XTreasureManager, which also holds the finds, the news and the flags behind the
 * dots. The ways to the bag and the points shop are sent as TreasurePageChange events, which
 * XUTTreasure hears while the window is shown.
 */
#include "client/features/trade/treasure/XTreasurePageUI.h"

#include "client/app/XLogicWorld.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/slots/ItemFunc.h"
#include "client/tables/HuntPrizes.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/text/PlainText.h"
#include "engine/widgets/Panel.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int tooLittleText = 3198, freeText = 3201, foundText = 3203, noNewsText = 626702, keyText = 14021;
constexpr int mapsText = 11472, huntText = 11473;
constexpr int featured = 4; // the first prizes, in the middle

// Four in the middle, and the others as a frame around them: a row of six, two at each side, six more.
Vector3 PlaceOfPrize(int place) {
    constexpr Vector2 sides[] = {{-180, 56}, {495, 56}, {-180, -54}, {495, -54}};
    constexpr int firstAtSide = 10, inRow = 6;
    // Places 0 to 3 stand in one line, 112 apart, so place 3 is at x 336.
    if (place < featured)
        return {112 * place, 0, 0};
    // Places 10 to 13 take their spots from the table, so its four entries must keep matching this
    // range.
    if (place >= firstAtSide && place < firstAtSide + 4)
        return Vector3(sides[place - firstAtSide], 0);
    // Counts the places of the two long rows without the middle and the sides. Place 9 gives 5,
    // the end of the upper row at (495, 166). Place 14 skips the four sides and gives 6, the start
    // of the lower row at (-180, -164).
    int c = place - featured - (place < firstAtSide ? 0 : 4);
    return {135 * (c % inRow) - 180, 166 - 330 * (c / inRow), 0};
}

} // namespace

void PressHunt(int kind) {
    // Hunt answers false when it could not go ahead. The player then gets a notice and the guide
    // to yuanbao. The finds page uses this function too, for another hunt.
    if (XTreasureManager::SP().Hunt(kind))
        return;
    Tell(ENotice_Type::ENoitce_Type_CenterTip, tooLittleText);
    ask::guideToGet(AwardType::Yuanbao, EUIPanel::eTreasureUI, 0);
}

void XTreasurePageUI::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (!root)
        return;
    // The second finds page hangs beside this one, under the same parent, so it is looked up from
    // there. Without that object m_treasureShowUI stays null.
    if (SceneObject* behind = root->Parent() ? root->Parent()->Find("treasureShowPage-bg") : nullptr) {
        m_treasureShowUI = std::make_unique<XTreasureShowUI>();
        m_treasureShowUI->OnCreate(behind);
    }
    // The kind doubles as the row of HuntType from which the button later reads its price and
    // times.
    m_btnItem[0].Create(m_single.Get(), XTreasureManager::Single);
    m_btnItem[1].Create(m_multiple.Get(), XTreasureManager::Multiple);
    for (const Ref<SceneObject>* dot : {&treasureTips, &HuntMapTip})
        XIconTipManager::SP().AddIconTipAnim(dot->Get(), 0.8f);
    OnTap(m_store, {this, &XTreasurePageUI::OnStore});
    OnTap(m_score, {this, &XTreasurePageUI::OnScore});
    OnTap(m_charge, {this, &XTreasurePageUI::OnCharge});
    // Without a VIP window there is nothing for OnCharge to open, so the button is hidden.
    SetShown(m_charge, XUIManager::SP().GetUIControl(EUIPanel::eVipUI) != nullptr);
    if (m_key)
        m_key->SetText(XStringManager::SP().Format(keyText, "", 1));
    // Prizes are made here and not in Show, since MakePrize adds a new slot at each call.
    CreateAllItem();
    UITools::SetLabels(root, {{"bar/Label", 11467},
                              {"ItemCell/Label", 11468},
                              {"chargeButton/Label", 11469},
                              {"lefttitle/topContent1", 11470},
                              {"lefttitle/topContent2", 11471},
                              {"scoreexchange-btn/Label", 11475},
                              {"treasurebag-btn/Label", 11476}});
}

void XTreasurePageUI::Show() {
    const XTreasureManager& hunt = XTreasureManager::SP();
    bool hasFinds = hunt.HasSomeItemInTreasureBag(), canBuy = !hunt.hasShowScoreTips;
    SetShown(treasureTips, hasFinds);
    SetShown(scoreTips, canBuy);
    // One flag for both dots: it is on if there are finds in the bag or the tip for the points
    // shop has not been shown.
    XLogicWorld::SP().GetTreasureTipsStaus = hasFinds || canBuy;
    UpdateHuntMap();
    ShowPrices();
    if (title)
        m_TitleEffect.SetShown(true, *title);
    XUIBase::Show();
    UpdateNews();
}

void XTreasurePageUI::UpdateHuntMap() {
    if (huntMapCountLabel)
        huntMapCountLabel->SetText(XStringManager::SP().Format(mapsText, XTreasureManager::SP().GetHuntMapCount()));
}

void XTreasurePageUI::ShowHuntMapTip(bool isShown) {
    SetShown(HuntMapTip, isShown);
}

void XTreasurePageUI::ShowWayToShop(bool isShown) {
    SetShown(m_score, isShown);
}

// --- Prizes ---

const XCfgHuntShow* XTreasurePageUI::SelectLib() {
    return PrizesOfDay(GlobalData::OpenDay(), GlobalData::CombineDays());
}

void XTreasurePageUI::CreateAllItem() {
    const XCfgHuntShow* library = SelectLib();
    if (!library || !m_item || !m_ItemRoot)
        return;
    TableList<int32_t> items = library->itemIDList(), stars = library->starLevel();
    // The two lists run side by side. If there are 20 items and 18 star levels, places 18 and 19
    // get 0 stars.
    for (size_t i = 0; i < items.size(); ++i)
        MakePrize(static_cast<int>(i), items[i], i < stars.size() ? stars[i] : 0);
}

void XTreasurePageUI::MakePrize(int place, int itemId, int stars) {
    // Add appends a slot, and the next line takes it back by its place. So places must come in
    // order from 0 without gaps, as CreateAllItem gives them.
    m_prizes.Add(m_item.Get(), m_ItemRoot.Get());
    XShowActionIcon& slot = m_prizes[static_cast<size_t>(place)];
    SceneObject& object = slot.GetActionIcon()->Owner();
    object.SetName("Item_" + std::to_string(place));
    object.SetLocalPosition(PlaceOfPrize(place));
    slot.SetLogicData(ActionIcon_Type::ActionIcon_Show, itemId);
    slot.item = ItemFunc::MakeItem(static_cast<uint32_t>(itemId));
    // An item without a row in the table keeps its slot and its place in the frame, but gets no
    // picture, stars or effect.
    const XCfgItem* row = slot.item ? slot.item->CfgItem() : nullptr;
    if (!row)
        return;
    slot.item->starLevel = static_cast<uint8_t>(stars);
    slot.SetSprite(XActionIcon::Look::Of(*row, 1));
    slot.SetUserItem(slot.item);
    slot.SetStarLevel(stars);
    // The quality is an index into NewEffectId, so it is checked against the size first. Prizes in
    // the frame get no effect.
    if (place < featured && row->QualityLevel() < GlobalData::NewEffectId.size())
        slot.EnableEffect(GlobalData::NewEffectId[row->QualityLevel()], false, true);
}

// --- Hunts ---

void XTreasurePageUI::BtnItem::Create(SceneObject* button, int index) {
    m_index = index;
    if (!button)
        return;
    // Takes the type of component from the Ref it is given. If the child is missing, the Ref stays
    // empty, which SetBtnLabel checks for.
    auto find = [button]<class T>(Ref<T>& part, const char* name) {
        if (const SceneObject* child = button->Find(name))
            part = child->GetComponent<T>();
    };
    find(m_btnLabel, "Label");
    find(m_NeedLabel, "Label2");
    find(m_btnGemIcon, "sprite");
    // The index is copied into the handler, so a tap needs nothing from this BtnItem.
    OnTap(button, [index] { PressHunt(index); });
}

void XTreasurePageUI::BtnItem::SetBtnLabel() {
    const XCfgHuntType* row = XCfgHuntTypeMgr::SP().GetConfig(m_index);
    if (!m_btnLabel || !m_NeedLabel)
        return;
    m_btnLabel->SetText(row ? XStringManager::SP().Format(huntText, row->times()) : "");
    // The price is emptied before the row is checked, so a kind without a row shows neither a name
    // nor an old price.
    m_NeedLabel->SetText("");
    if (!row)
        return;
    XMainPlayer* player = XMainPlayer::Get();
    int made = player ? player->DynGet(EPD::PROP_ACTOR_HUNT_COUNT1) : 0;
    // Only the single hunt can be free, as long as fewer were made than the row allows. With
    // free() at 1, a count of 0 shows the free text and a count of 1 shows the cost. Without a
    // player the count is taken as 0.
    bool isFree = m_index == XTreasureManager::Single && made < row->free();
    m_NeedLabel->SetText(isFree ? ask::text(freeText) : UITools::Sum(static_cast<uint64_t>(row->cost())));
    if (!m_btnGemIcon)
        return;
    // The icon belongs to the price, so it goes away when the free text stands there.
    m_btnGemIcon->Owner().SetActive(!isFree);
    m_btnGemIcon->SetPictureName("masonry_icon");
}

void XTreasurePageUI::ShowPrices() {
    for (BtnItem& button : m_btnItem)
        button.SetBtnLabel();
}

// --- News ---

void XTreasurePageUI::UpdateNews() {
    constexpr int visible = 270; // of the label's height
    const XTreasureManager::News& news = XTreasureManager::SP().GetHuntTreasureNews();
    SetLog(m_newsLabel.Get(), news, foundText);
    // SetLog has just set an empty text for an empty list. The line that says there is no news
    // must therefore come after it.
    if (m_newsLabel && news.empty())
        m_newsLabel->SetText(ask::text(noNewsText));
    // The height is read after the text was set, so it is that of the new list.
    if (m_NewsView && m_newsLabel && m_newsLabel->Height() > visible)
        m_NewsView->ResetPosition();
}

void XTreasurePageUI::SetLog(Label* label, const XTreasureManager::News& news, int action) {
    if (!label)
        return;
    std::string did = ask::text(action), text;
    for (const XTreasureManager::logData& entry : news) {
        // If there is no zero character, find gives npos and substr keeps the whole name.
        std::string_view name = std::string_view(entry.name).substr(0, entry.name.find('\0')); // names may be padded
        const XCfgItem* item = XCfgItemMgr::SP().GetConfig(entry.id);
        // An item that is not in the table still gets its line, with the colour of quality 0 and
        // an empty name.
        size_t quality = item ? item->QualityLevel() : 0;
        text += "[ff9900]" + AsPlainText(name) + "[-][f8f0e2]" + did + "[-][u]" + XGameColorDefine::OfQuality(quality) +
                std::string(item ? item->Name() : "") + "[-][/u]\n";
    }
    constexpr int inFront = 700;
    label->SetText(text);
    label->SetDepth(inFront);
    auto height = static_cast<float>(label->Height());
    SceneObject* list = label->Owner().Parent();
    // An empty label has nothing to scroll, and without a parent there is no list to set up. The
    // text and depth are already set by then.
    if (height == 0 || !list)
        return;
    if (auto* collider = label->GetComponent<BoxCollider>()) {
        collider->SetSize({collider->Size().x, height, 0});
        // The area for touches follows the text, which hangs down from its top. With a height of
        // 300 the centre is at -150, so it reaches from 0 to -300.
        collider->SetCenter({collider->Center().x, -height / 2, 0});
    }
    auto* panel = list->GetComponent<Panel>();
    if (!panel)
        return;
    // The offset of the clip and the position of the list, set below, go back to fixed values
    // together. Otherwise the new text would keep the scrolled place of the old one.
    panel->SetClipOffset(Vector2(0));
    // Scrolling is on only if the text is taller than the part that is visible.
    if (auto* view = list->GetComponent<ScrollView>())
        view->SetEnabled(height > panel->ClipSize().y);
    list->SetLocalPosition({101, -59, 0});
}

// --- Ways to other pages ---

void XTreasurePageUI::OnStore(SceneObject*) {
    XTreasureManager& hunt = XTreasureManager::SP();
    // The flag is set before the check, so that the check already runs with it on.
    hunt.hasShowTips = true;
    hunt.CheckShowIconTip();
    SendEvent(EEvent::TreasurePageChange, ETreasurePage::BagPage);
    hunt.DoTidyBag();
}

void XTreasurePageUI::OnScore(SceneObject*) {
    SendEvent(EEvent::TreasurePageChange, ETreasurePage::ScorePage);
}

void XTreasurePageUI::OnCharge(SceneObject*) {
    // This window is closed first, then the VIP window is asked for, and VipCharge follows once
    // that request is out.
    SendEvent(EEvent::UI_Destory, EUIPanel::eTreasureUI);
    SendEvent(EEvent::UI_Show, EUIPanel::eVipUI);
    SendEvent(EEvent::VipCharge, 0);
}

DESCRIBE(XTreasurePageUI) {
    CHILD(m_single).At("hunt-btn-1").Optional();
    CHILD(m_multiple).At("hunt-btn-2").Optional();
    CHILD(HuntMapTip).At("hunt-btn-1/IconTip");
    CHILD(m_store).At("treasurebag-btn").Optional();
    CHILD(treasureTips).At("treasurebag-btn/tips").Optional();
    CHILD(m_score).At("scoreexchange-btn").Optional();
    CHILD(scoreTips).At("scoreexchange-btn/tips").Optional();
    CHILD(m_charge).At("chargeButton").Optional();
    CHILD(huntMapCountLabel).At("ItemCell/countLab").Optional();
    CHILD(m_ItemRoot).At("ItemRoot").Optional();
    // The pattern from which MakePrize makes its slots. It lies under the same root that receives
    // them.
    CHILD(m_item).At("ItemRoot/item").Optional();
    CHILD(m_NewsView).At("treasurenews/log").Optional();
    CHILD(m_newsLabel).At("treasurenews/log/label").Optional();
    CHILD(m_key).At("Key/Label").Optional();
    CHILD(title).Optional();
}

} // namespace client
