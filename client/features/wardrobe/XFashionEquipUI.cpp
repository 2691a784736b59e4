/*
 * Fills the wardrobe's page and ties it to its list and its panel for deposits. OnCreate makes the
 * cells and both of those once; Show sets everything from the current data and starts to listen,
 * and Hide ends that. In between, events drive the page: MirachListRefresh renews the dots, the
 * list and the worn looks, Main_PropNumber the level, and UpdateAlmarchShow goes straight to the
 * list's figure. What is worn and owned is asked from Looks each time; the page itself remembers
 * just the level it showed last.
 */
#include "client/features/wardrobe/XFashionEquipUI.h"

#include <algorithm>

#include "client/core/ask/Notices.h"
#include "client/core/XComponentUtil.h"
#include "client/script/RunningBar.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XItemTip.h"
#include "client/world/entities/AttributeChanges.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/Layout.h"
#include "protocol/AlmirahSystem.h"
#include "tables/XCfgConsume.h"

namespace client {

namespace {

constexpr const char* emptyPictures[Looks::KindCount] = {"0", "2", "5"}; // as on the page of what he wears
constexpr int lanterns = 2005;                                           // a picture

enum Text { wardrobe = 11580, storeOf = 11647, pointsOfLevel = 11690, nothingToStore = 13426 };

float ValuationOf(const XCfgAttrID& attribute, int vocation) {
    switch (vocation) {
    case 1:
        return attribute.Valuation1();
    case 2:
        return attribute.Valuation2();
    case 3:
        return attribute.Valuation3();
    // For any other vocation an attribute is worth nothing, so SetFightPower comes to 0.
    default:
        return 0;
    }
}

std::string AttributeLine(const XCfgAttrID& attribute, float value) {
    return UICommonTool::colorRGBtoHx16(255, 210, 0) + std::string(attribute.bufftype()) + "：" +
           UICommonTool::colorRGBtoHx16(240, 230, 220) + XItemTip::GetAttrValue(&attribute, value);
}

} // namespace

void XFashionEquipUI::OnCreate(SceneObject* root) {
    XRolePage::OnCreate(root);
    UITools::SetLabels(root, {{"MainUI/Bg/top/Label", 11582},
                              {"MainUI/Bg/mid/Label", 13385},
                              {"MainUI/Bg/down/Label", 13386},
                              {"MainUI/IsShow/Label1", 11691},
                              {"MainUI/FashionListBtn/Label", 13392}});
    const XStringManager& texts = XStringManager::SP();
    Write(m_putinbtn, "Label", texts.Format(storeOf, texts.GetString(wardrobe)));
    UITools::SetUITexture(m_legendSprite.Get(), lanterns, false);
    for (int i = 0; i < LabelArraySize; ++i)
        m_LabelArray[static_cast<size_t>(i)] =
            XComponentUtil::FindChildComponent<Label>(root, "MainUI/attr_" + std::to_string(i));
    MakeWornCells();
    OnTap(m_putinbtn, {this, &XFashionEquipUI::OnClickPutIn});
    OnTap(m_fashionListBtn, {this, &XFashionEquipUI::OnClickFashionListBtn});
    if (m_isShowCheck)
        m_isShowCheck->onChange.Set({this, &XFashionEquipUI::OnCheckStateChange});
    if (FashionListPanelRoot)
        m_list.OnCreate(FashionListPanelRoot.Get());
    if (m_storeRoot)
        m_fashionStoreUI.OnCreate(m_storeRoot.Get());
}

void XFashionEquipUI::Show() {
    // Show may come again without a Hide; ending first keeps the handlers from being added twice.
    m_listening.End();
    XRolePage::Show();
    if (m_isShowCheck)
        m_isShowCheck->SetOn(XEquipManager::SP().GetShowState() == 1);
    // Forgets the level, so that one gained while the page was away isn't played as a run of the
    // bar.
    OldLelevel.reset();
    // Hide leaves the list's panel as it is, so it may still be open. Begin puts it back to the
    // clothes with nothing chosen.
    m_list.Begin();
    SetFashionCabinetShow();
    RefreshEquipShow();
    CheckRed();
    m_listening.Add({this, &XFashionEquipUI::OnMoneyChange}, {EEvent::Main_PropNumber});
    m_listening.Add(Unpacked(this, &XFashionEquipUI::RefreshMirachList), {EEvent::MirachListRefresh});
    m_listening.Add(Unpacked(&m_list, &FashionListPanel::UpdateUIModel), {EEvent::UpdateAlmarchShow});
}

void XFashionEquipUI::Hide() {
    XRolePage::Hide();
    m_listening.End();
    m_list.End();
    m_fashionStoreUI.Hide(); // what it offers may be gone by the next time
}

void XFashionEquipUI::ShowMove() {
    constexpr float way = 500, duration = 0.3f;
    XRolePage::ShowMove();
    if (!m_root)
        return;
    // Starts 500 to the right of its place and slides back. Both ends are reckoned from startPos
    // and not from where the page is now, so a call in the middle of a run doesn't shift it.
    m_root->SetLocalPosition(startPos + Vector3(way, 0, 0));
    UITools::BeginTweenPosition(m_root.Get(), duration, startPos);
}

void XFashionEquipUI::RefreshMirachList() {
    CheckRed();
    m_list.RefreshMirachList();
    RefreshEquipShow();
}

// The controller keeps the dot that leads here.
void XFashionEquipUI::CheckRed() {
    // One call does two things: it sets the dots on the list's tabs and tells whether the button
    // that opens the list gets one.
    SetShown(m_fashionListRedPoint, m_list.CheckRed());
    SetShown(m_putinbtnRedPoint, Looks::HasDeposit());
}

// --- What he wears ---

void XFashionEquipUI::MakeWornCells() {
    if (!m_fashionEquipCell || !m_preputinItemGrid)
        return;
    for (int kind = 0; kind < Looks::KindCount; ++kind) {
        SceneObject* cell = Copy(*m_fashionEquipCell, m_preputinItemGrid.Get());
        cell->SetName(std::to_string(kind));
        cell->SetActive(true);
        SceneObject* widget = cell->Find("ActionIcon");
        if (!widget)
            continue;
        auto* icon = widget->AddComponent<XActionIcon>();
        icon->BindParts();
        icon->OriginalBKName = emptyPictures[kind];
        // Stored by the kind. A cell without the widget leaves its place empty, and
        // RefreshEquipShow passes over it.
        FashionEquipCells[static_cast<size_t>(kind)] = icon;
        OnTap(widget, {this, [this, kind] { OnClickMainUIFashionItem(kind); }});
    }
    if (auto* layout = m_preputinItemGrid->GetComponent<Layout>())
        layout->Reposition();
}

void XFashionEquipUI::RefreshEquipShow() {
    for (int kind = 0; kind < Looks::KindCount; ++kind) {
        XActionIcon* icon = FashionEquipCells[static_cast<size_t>(kind)].Get();
        if (!icon)
            continue;
        // Clears the icon first, so that a look he has taken off doesn't stay in its cell.
        icon->Reset();
        if (Looks::Node worn = Looks::Worn(kind))
            icon->SetSpriteByID(worn->nItemId);
        // Done last, so the background is that of the kind whether or not the cell has a look in
        // it.
        if (icon->IconBK)
            icon->IconBK->SetPictureName(emptyPictures[kind]);
    }
}

void XFashionEquipUI::OnClickMainUIFashionItem(int kind) {
    if (Looks::Node worn = Looks::Worn(kind))
        XItemTip::ShowFashionEquipTip(static_cast<int>(worn->nItemId), static_cast<int>(worn->nCount), 0,
                                      worn->btTakeOn == 1, {});
}

// Only what he changes himself is news to the server.
void XFashionEquipUI::OnCheckStateChange(Toggle*, bool isShown) {
    XEquipManager& gear = XEquipManager::SP();
    if ((gear.GetShowState() == 1) == isShown)
        return;
    // Kept at once, without waiting for an answer, so that a repeated change to the same value
    // stops at the test above.
    gear.SetShowState(isShown);
    AlmirahSystemFunction::SetShowStateReq(isShown);
}

// --- The level of his wardrobe ---

int XFashionEquipUI::GetAlmirahLevel(int kind) {
    XMainPlayer* player = XMainPlayer::Get();
    // One number holds several levels of eight bits each: from 0x030201 kind 0 gets 1, kind 1 gets
    // 2 and kind 2 gets 3. Without a player the level is 0.
    return player ? player->DynGet(EPD::PROP_ACTOR_ALMIRAH_LV) >> (8 * kind) & 0xFF : 0;
}

void XFashionEquipUI::OnMoneyChange(int, Arguments args) {
    constexpr int watched[] = {EPD::PROP_ACTOR_ALMIRAH_LV, EPD::PROP_ACTOR_GORGEOUS_DEGREE,
                               EPD::PROP_ACTOR_WEAPONEXTEND_DEGREE};
    auto* changes = ChangesIn(args);
    // The event also tells of other properties, and the page is written anew just for these three.
    // Arguments that carry no changes are passed over.
    if (changes && std::ranges::any_of(watched, [changes](int attribute) { return changes->Has(attribute); }))
        SetFashionCabinetShow();
}

void XFashionEquipUI::SetFashionCabinetShow() {
    int level = GetAlmirahLevel(0);
    const XCfgConsume* row = XCfgConsumeMgr::SP().GetConfig(level);
    XMainPlayer* player = XMainPlayer::Get();
    // Returns before OldLelevel is touched, so levels gained meanwhile still count at the next
    // call that gets through.
    if (!row || !player)
        return;
    int points = player->DynGet(EPD::PROP_ACTOR_GORGEOUS_DEGREE);
    Write(m_titleLabel, "LV." + std::to_string(row->level()));
    Write(m_progressLabel, XStringManager::SP().Format(pointsOfLevel, points, row->cost()));
    // The first call after Show has no old level and so gains 0. Later, going from level 3 to 5
    // gains 2.
    int gained = level - OldLelevel.value_or(level);
    OldLelevel = level;
    if (m_sliderProgress) {
        constexpr int steps = 20;
        // With 30 points of 120 the bar stands at 0.25. A row without a cost gets a full bar,
        // which also avoids dividing by zero.
        float share = row->cost() > 0 ? static_cast<float>(points) / static_cast<float>(row->cost()) : 1;
        if (gained == 0)
            m_sliderProgress->SetValue(share); // at once; what follows only ends an earlier run
        PlaySlider(*m_sliderProgress, share, 1, gained, steps);
    }
    for (size_t i = 0; i < m_LabelArray.size(); ++i) {
        // A level may have fewer attributes than there are labels; the labels left over are
        // emptied, so that no line of another level stays. Types and values belong together by
        // index, so a row needs a value for each type.
        const XCfgAttrID* attribute =
            i < row->attrTypes().size() ? XCfgAttrIDMgr::SP().GetConfig(row->attrTypes()[i]) : nullptr;
        Write(m_LabelArray[i], attribute ? AttributeLine(*attribute, row->attrValues()[i]) : "");
    }
}

void XFashionEquipUI::SetFightPower(const std::string&, const std::vector<int>& types,
                                    const std::vector<float>& values) {
    XMainPlayer* player = XMainPlayer::Get();
    int vocation = player ? player->DynGet(EPD::PROP_ACTOR_VOCATION) : 0;
    float power = 0;
    // Each value is weighed by what its attribute is worth to the class: values 10 and 30 at 2 and
    // 0.5 make 20 + 15 = 35. Entries without a partner in the other list, and types that the table
    // doesn't know, add nothing.
    for (size_t i = 0; i < std::min(types.size(), values.size()); ++i) {
        if (const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(types[i]))
            power += ValuationOf(*attribute, vocation) * values[i];
    }
    // The cast cuts the fraction off, so 35.9 is written as 35.
    Write(m_fightPowerLabel, std::to_string(static_cast<int64_t>(power)));
}

// --- What opens from here ---

void XFashionEquipUI::OnClickFashionListBtn(SceneObject*) {
    // The same button opens and closes the panel.
    m_list.SetShow(!m_list.IsOpen());
}

void XFashionEquipUI::OnClickPutIn(SceneObject*) {
    // Asked anew at the tap, since the dot shows how things stood at the last CheckRed.
    if (Looks::HasDeposit())
        return m_fashionStoreUI.Show();
    Tell(ENotice_Type::ENoitce_Type_CenterTip, nothingToStore);
}

DESCRIBE(XFashionEquipUI) {
    CHILD(m_fashionEquipCell).At("MainUI/PrePutInItem/FashionEquipCell");
    CHILD(m_preputinItemGrid).At("MainUI/PrePutInItem/Grid");
    CHILD(m_legendSprite).At("MainUI/Sprite").Optional();
    CHILD(m_putinbtn).At("MainUI/putinbtn");
    CHILD(m_putinbtnRedPoint).At("MainUI/putinbtn/RedPoint");
    CHILD(m_fashionListBtn).At("MainUI/FashionListBtn");
    CHILD(m_fashionListRedPoint).At("MainUI/FashionListBtn/RedPoint");
    CHILD(m_titleLabel).At("MainUI/titleLabel");
    CHILD(m_sliderProgress).At("MainUI/progress");
    CHILD(m_progressLabel).At("MainUI/progress/Label");
    CHILD(m_fightPowerLabel).At("MainUI/fightPower").Optional();
    CHILD(m_isShowCheck).At("MainUI/IsShow").Optional();
    CHILD(FashionListPanelRoot).At("FashionListPanel");
    CHILD(m_storeRoot).At("store-bg");
    METHOD(SetFightPower);
}

} // namespace client
