/*
 * Ties the player's worn gear to the cells of the view while they are shown. OnShow starts
 * listening and makes the slots through Init, fills them from his things, shows the view and asks
 * for his fight values. From then on events change one cell or refresh all, until OnHide ends the
 * listening and drops the slots. A cell has the same index in the types, the view and
 * EquipActionIcon.
 */
#include "client/slots/worn/XUTRoleEquip.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "protocol/Misc2.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

// The view lights cells 0 and 5 as weapons and has its empty pictures in this order, so a change
// here has to be made there too.
constexpr int types[XRoleEquipUI::PropEquipCount] = {
    ItemType::itWeapon, ItemType::itHelmet,       ItemType::itDress,      ItemType::itGirdle,
    ItemType::itShoes,  ItemType::itSecondWeapon, ItemType::itDecoration, ItemType::itNecklace,
    ItemType::itRing,   ItemType::itEarring,      ItemType::itMeterial,   ItemType::itSwing};

int TypeOf(const XUserItem& item) {
    const XCfgItem* row = item.CfgItem();
    return row ? row->ItemType() : 0;
}

} // namespace

int XUTRoleEquip::GetItemTypeByIndex(int cell) {
    return cell >= 0 && cell < XRoleEquipUI::PropEquipCount ? types[cell] : 0;
}

int XUTRoleEquip::GetIndexByItemType(int type) {
    auto found = std::ranges::find(types, type);
    return found == std::end(types) ? -1 : static_cast<int>(found - types);
}

void XUTRoleEquip::Init() {
    m_listening.Add(Unpacked(this, &XUTRoleEquip::UpdateEquips), {EEvent::Equip_UpdateEquip});
    m_listening.Add({this, &XUTRoleEquip::OnTakeOnEquip}, {EEvent::Equip_TakeOn});
    m_listening.Add({this, &XUTRoleEquip::OnTakeOffEquip}, {EEvent::Equip_TakeOff});
    EquipActionIcon.reset();
    if (!LogicUI)
        return;
    EquipActionIcon.emplace();
    for (int cell = 0; cell < XRoleEquipUI::PropEquipCount; ++cell) {
        // A cell that the view lacks keeps a slot without an icon, so later steps check
        // GetActionIcon.
        if (XActionIcon* icon = LogicUI->Icon(cell))
            (*EquipActionIcon)[static_cast<size_t>(cell)].SetUIIcon(icon);
    }
}

// Without the slots, ResetCell and SetCellDate return at once, so calling them while hidden does
// nothing.
void XUTRoleEquip::Reset() {
    m_listening.End();
    EquipActionIcon.reset();
}

void XUTRoleEquip::OnShow() {
    Init();
    if (!LogicUI)
        return;
    // The cells are filled before the view shows itself, as it then gives empty pictures to those
    // without an item.
    UpdateEquips();
    LogicUI->Show();
    Misc2Function::GetFightProp();
}

void XUTRoleEquip::OnHide() {
    Reset();
    if (LogicUI)
        LogicUI->Hide();
}

// --- The cells ---

void XUTRoleEquip::UpdateEquips() {
    for (int cell = 0; cell < XRoleEquipUI::PropEquipCount; ++cell) {
        // Clearing comes first, so that a piece taken off while this was hidden doesn't stay in
        // its cell.
        ResetCell(cell);
        Item item = OwnItems().GetEquipByType(static_cast<uint32_t>(types[cell]));
        if (item && item->CfgItem())
            SetCellDate(cell, item, 0);
    }
    if (LogicUI)
        LogicUI->ReSetItemShow();
}

void XUTRoleEquip::ResetCell(int cell) {
    // The type also serves as the range check: it is 0 for a cell outside the twelve, such as the
    // -1 of an unknown kind.
    if (!EquipActionIcon || !GetItemTypeByIndex(cell))
        return;
    XRoleActionIcon& slot = (*EquipActionIcon)[static_cast<size_t>(cell)];
    slot.ResetUIAndLogic();
    // The background carries the picture of an empty cell, so it has to be on after the reset.
    if (XActionIcon* icon = slot.GetActionIcon(); icon && icon->IconBK)
        icon->IconBK->Owner().SetActive(true);
}

void XUTRoleEquip::SetCellDate(int cell, const Item& item, int objectIndex) {
    if (!EquipActionIcon || !GetItemTypeByIndex(cell))
        return;
    XRoleActionIcon& slot = (*EquipActionIcon)[static_cast<size_t>(cell)];
    slot.SetLogicData(ActionIcon_Type::ActionIcon_Equip, item->ItemIndex, objectIndex);
    slot.SetSpriteByXUserItem(item, ActionIcon_Type::ActionIcon_Equip, true, false);
    if (XActionIcon* icon = slot.GetActionIcon())
        icon->SetNewItemShow(false); // that is for the bag
}

void XUTRoleEquip::OnTakeOnEquip(int, Arguments args) {
    Item item = args.empty() ? nullptr : args[0].As<Item>();
    // Gear without a known row or of a kind that has no cell changes nothing.
    int cell = item ? GetIndexByItemType(TypeOf(*item)) : -1;
    if (cell >= 0)
        SetCellDate(cell, item, 0);
}

void XUTRoleEquip::OnTakeOffEquip(int, Arguments args) {
    if (Item item = args.empty() ? nullptr : args[0].As<Item>()) {
        int type = TypeOf(*item);
        // In a swap the new piece may already be worn when this event comes, and clearing the cell
        // would wipe it.
        if (OwnItems().GetEquipByType(static_cast<uint32_t>(type)))
            return; // another piece has taken its place
        ResetCell(GetIndexByItemType(type));
    }
    // The emptied cell needs its picture back. This runs even when the event brings no item.
    if (LogicUI)
        LogicUI->ReSetItemShow();
}

DESCRIBE(XUTRoleEquip) {}

} // namespace client
