/*
 * Lists the looks of one kind at a time, keeps which one is tried on for each kind, and sends the
 * wish to wear it or not. Opening a tab leads through InitScroll, which fits the entries to the
 * rows, to ShowChoice, which derives the highlight and the button's meaning. A tap on an entry
 * changes m_chosen, then runs ShowChoice and redraws the figure. The choice is kept as a key and
 * not as an entry, because entries are reused for other rows. After a request, RefreshMirachList
 * brings the list up to date.
 */
#include "client/features/wardrobe/FashionListPanel.h"

#include <algorithm>

#include "client/core/ask/Notices.h"
#include "client/items/OwnThings.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/XItemTip.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/physics/BoxCollider.h"

namespace client {

namespace {

// The order of the tabs, which differs from the enum's. The names below are indexed by the kind,
// so they stand as Weapon, Clothes, SecondWeapon.
constexpr int tabOrder[] = {Looks::Clothes, Looks::Weapon, Looks::SecondWeapon};
constexpr int names[Looks::KindCount] = {13297, 13299, 13298};

enum Text { wear = 11626, takeOff = 11697, plain = 11701, tellMore = 13388, notOwned = 13427, noneChosen = 13434 };

std::string Plain(int text) {
    return XStringManager::SP().Format(plain, XStringManager::SP().GetString(text));
}

} // namespace

void FashionListPanel::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    fashionShowList.clear();
    OnTap(m_closeBtn, {this, &FashionListPanel::OnClickClose});
    OnTap(m_lookUpBtn, {this, &FashionListPanel::OnClickLookUpBtn});
    Write(m_lookUpLabel, std::string(XStringManager::SP().GetString(tellMore)));
    OnTap(m_saveBtn, {this, &FashionListPanel::OnClickSaveBtn});
    if (ModelPanel)
        m_preview.ListenTo(*ModelPanel);
    SetFashionListItemType();
}

void FashionListPanel::Show() {
    XUIBase::Show();
    // Comes after the base's Show, since Begin ends in UpdateUIModel, which draws nothing unless
    // IsOpen is true.
    Begin();
}

void FashionListPanel::Hide() {
    XUIBase::Hide();
    End();
}

void FashionListPanel::Begin() {
    // Clears the choices of all kinds; OnClickEquipItem would clear just that of the tab it opens.
    m_chosen = {};
    isClickTakeOff = false;
    OnClickEquipItem(tabOrder[0]);
}

// --- Kinds ---

void FashionListPanel::SetFashionListItemType() {
    m_tabs.clear();
    if (!m_fashionTypeCell || !m_fashiontypeItemGrid)
        return;
    for (int kind : tabOrder) {
        SceneObject* cell = Copy(*m_fashionTypeCell, m_fashiontypeItemGrid.Get());
        cell->SetName(std::to_string(kind));
        cell->SetActive(true);
        // The picture goes by the tab's place, and m_tabs doesn't hold this one yet: Clothes gets
        // "0", Weapon "1", SecondWeapon "2".
        if (const SceneObject* picture = cell->Find("TypeSprite"))
            picture->GetComponent<Sprite>()->SetPictureName(std::to_string(m_tabs.size()));
        Write(cell, "Label", Plain(names[kind]));
        OnTap(cell, {this, [this, kind] { OnClickEquipItem(kind); }});
        m_tabs.push_back({kind, cell, cell->Find("Selected"), cell->Find("RedPoint")});
    }
    Reposition(m_fashiontypeItemGrid);
}

bool FashionListPanel::CheckRed() {
    bool hasAny = false;
    for (const Tab& tab : m_tabs) {
        bool isUseful = !Looks::UsefulItems(tab.kind).empty();
        SetShown(tab.redPoint, isUseful);
        // There is no early exit at the first hit, as the dots of the later tabs have to be set
        // too.
        hasAny |= isUseful;
    }
    return hasAny;
}

void FashionListPanel::OnClickEquipItem(int kind) {
    m_isSelectType = kind;
    // Opening a tab drops the choice of its own kind, even when it was open already. Those of the
    // other kinds stay, so the figure can try on a weapon together with clothes.
    m_chosen[static_cast<size_t>(kind)] = 0;
    for (const Tab& tab : m_tabs)
        SetShown(tab.selected, tab.kind == kind);
    Write(m_myFashionLabel, Plain(names[kind]));
    InitScroll();
    SetSaveBtnState(false);
    if (m_scroll)
        m_scroll->ResetPosition();
    UpdateUIModel(0, 0, 0);
}

// --- The list ---

void FashionListPanel::InitScroll() {
    std::vector<const XCfgAlmirah*> rows = Looks::ForPlayer(m_isSelectType);
    Looks::Items useful = Looks::UsefulItems(m_isSelectType);
    MatchCount(rows.size());
    // Goes by the entries and not by the rows: without a cell or a grid MatchCount can't add any,
    // and there may be fewer entries than rows.
    for (size_t i = 0; i < fashionShowList.size(); ++i)
        fashionShowList[i]->SetLook(*rows[i], useful);
    Reposition(m_equipGrid);
    // The entries may hold other rows now, so the highlight and the button are worked out again
    // from the key.
    ShowChoice();
}

void FashionListPanel::MatchCount(size_t count) {
    for (; fashionShowList.size() > count; fashionShowList.pop_back()) {
        fashionShowList.back()->Hide(); // the list counts it no more
        fashionShowList.back()->Destroy();
    }
    while (m_equipCell && m_equipGrid && fashionShowList.size() < count) {
        SceneObject* object = Copy(*m_equipCell, m_equipGrid.Get());
        object->SetName(std::to_string(fashionShowList.size()));
        object->SetActive(true);
        auto item = std::make_unique<FashionListItem>();
        item->OnCreate(object);
        item->onClick = {this, &FashionListPanel::OnClickItem};
        fashionShowList.push_back(std::move(item));
    }
}

void FashionListPanel::RefreshMirachList() {
    // Reads and clears the flag in one step, so one take-off drops the choice once; other
    // refreshes keep what is tried on. This comes before InitScroll, which shows the choice.
    if (std::exchange(isClickTakeOff, false)) {
        m_chosen[static_cast<size_t>(m_isSelectType)] = 0;
        UpdateUIModel(0, 0, 0); // the world may have shown him without it before
    }
    InitScroll();
}

// --- The chosen look ---

void FashionListPanel::OnClickItem(FashionListItem* item) {
    uint32_t& chosen = m_chosen[static_cast<size_t>(m_isSelectType)];
    // A second tap on the chosen entry gives it up. Each kind has one choice at most.
    chosen = chosen == item->Key() ? 0 : item->Key();
    ShowChoice();
    SetSaveBtnState(chosen != 0);
    UpdateUIModel(0, 0, 0);
}

FashionListItem* FashionListPanel::ChosenItem() const {
    uint32_t chosen = m_chosen[static_cast<size_t>(m_isSelectType)];
    // Key reads the entry's row, so each entry must have had its SetLook. The result is null when
    // no entry has the key, for example after its row has left the list.
    auto item = std::ranges::find_if(fashionShowList, [=](const auto& one) { return one->Key() == chosen; });
    return item == fashionShowList.end() ? nullptr : item->get();
}

void FashionListPanel::ShowChoice() {
    const FashionListItem* chosen = ChosenItem();
    for (const auto& item : fashionShowList)
        item->SetChosen(item.get() == chosen);
    SetUsable(m_lookUpBtn, chosen != nullptr);
    Looks::Node node = chosen ? Looks::Find(m_isSelectType, chosen->Key()) : nullptr;
    // A look that he doesn't own counts as one to put on, so the button reads the same as for an
    // owned one that he isn't wearing. OnClickSaveBtn asks again whether he owns it before it
    // sends anything.
    m_isSaveItem = !node || node->btTakeOn == 0;
    Write(m_saveLabel, Plain(m_isSaveItem ? wear : takeOff));
}

void FashionListPanel::SetSaveBtnState(bool isOn) {
    if (!m_saveBtn)
        return;
    m_saveBtn->SetPictureName(isOn ? "button4" : "button3_gray");
    if (auto* box = m_saveBtn->Owner().GetComponent<BoxCollider>())
        box->SetEnabled(isOn);
}

void FashionListPanel::OnClickSaveBtn(SceneObject*) {
    const FashionListItem* chosen = ChosenItem();
    if (!chosen)
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, noneChosen);
    if (!Looks::Find(m_isSelectType, chosen->Key()))
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, notOwned);
    if (m_isSaveItem)
        return Looks::TakeOn(m_isSelectType, chosen->Key());
    // Set before the request goes out, so that the refresh that follows finds it. The choice
    // itself stays until then.
    isClickTakeOff = true;
    Looks::TakeOff(m_isSelectType, chosen->Key());
}

void FashionListPanel::OnClickLookUpBtn(SceneObject*) {
    constexpr int plainTip = -1, tipWithButtons = 2;
    const FashionListItem* chosen = ChosenItem();
    int itemId = chosen ? chosen->Row().itemid() : 0;
    if (itemId == 0)
        return;
    Looks::Node node = Looks::Find(m_isSelectType, chosen->Key());
    // A look that he doesn't own is described by the table's item with a count of 0; an owned one
    // by the node's own item and count.
    if (!node)
        return XItemTip::ShowFashionEquipTip(itemId, 0, plainTip, false, {});
    // The bag may not hold the thing of an owned look. The tip then has no buttons and gets an
    // empty Value.
    XItemManager::Item item = OwnItems().GetItemByID(node->nItemId);
    XItemTip::ShowFashionEquipTip(static_cast<int>(node->nItemId), static_cast<int>(node->nCount),
                                  item ? tipWithButtons : plainTip, node->btTakeOn == 1, item ? Value(item) : Value());
}

// --- The figure ---

void FashionListPanel::UpdateUIModel(uint32_t modelId, uint32_t weaponId, uint32_t secondweaponId) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player || !IsOpen())
        return;
    Write(RoleName, player->Name());
    // The arguments stand as clothes, weapon, second weapon, unlike the enum. With (0, 7, 0) the
    // figure holds weapon 7 and keeps the chosen clothes and second weapon.
    m_preview.Show(RolePreview::Gear::TriedOn(modelId ? modelId : m_chosen[Looks::Clothes],
                                              weaponId ? weaponId : m_chosen[Looks::Weapon],
                                              secondweaponId ? secondweaponId : m_chosen[Looks::SecondWeapon]),
                   ModelTexture.Get(), nullptr);
}

DESCRIBE(FashionListPanel) {
    CHILD(m_closeBtn).At("CloseBtn");
    CHILD(m_fashionTypeCell).At("AllFashionTypeHandle/FashionEquipCell");
    CHILD(m_fashiontypeItemGrid).At("AllFashionTypeHandle/Grid");
    CHILD(m_scroll).At("Scroll View");
    CHILD(m_equipCell).At("Scroll View/EquipCell");
    CHILD(m_equipGrid).At("Scroll View/Grid");
    CHILD(ModelPanel).At("RoleModelPanel");
    CHILD(RoleName).At("RoleModelPanel/name");
    CHILD(ModelTexture).At("RoleModelPanel/RoleModel");
    CHILD(m_lookUpBtn).At("lookup").Optional();
    CHILD(m_lookUpLabel).At("lookup/Label").Optional();
    CHILD(m_saveBtn).At("save").Optional();
    CHILD(m_saveLabel).At("save/Label").Optional();
    CHILD(m_myFashionLabel).At("my-fashion/Label").Optional();
}

} // namespace client
