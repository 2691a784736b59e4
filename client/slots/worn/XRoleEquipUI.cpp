/*
 * Makes the twelve cells for worn gear and gives the empty ones their pictures. OnCreate copies a
 * template into the grid for the first ten and looks up the last two in the window itself;
 * MakeCell then fits each with an icon. ReSetItemShow can run again after any change of gear,
 * since it leaves the background of filled cells alone.
 */
#include "client/slots/worn/XRoleEquipUI.h"

#include "client/core/XComponentUtil.h"
#include "engine/widgets/Layout.h"

namespace client {

namespace {

// The index is the cell, so the order has to follow that of the gear types in XUTRoleEquip.
constexpr const char* emptyPictures[XRoleEquipUI::PropEquipCount] = {"0", "1", "2", "3", "4",   "5",
                                                                     "6", "7", "8", "9", "102", "101"};

bool IsWeapon(int cell) {
    return cell == 0 || cell == 5;
}

} // namespace

void XRoleEquipUI::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    // Without the template or the grid no cell is made, and Icon gives null for each.
    if (!EquipCell || !Equipnode)
        return;
    for (int cell = 0; cell < PropGridCount; ++cell)
        MakeCell(cell, Copy(*EquipCell, Equipnode.Get()));
    // These are found as "EquipCell10" and "EquipCell11"; MakeCell renames them to their bare
    // numbers afterwards.
    for (int cell = PropGridCount; cell < PropEquipCount; ++cell)
        MakeCell(cell, root->Find("EquipCell" + std::to_string(cell)));
    if (auto* grid = Equipnode->GetComponent<Layout>()) {
        grid->SetEnabled(true);
        grid->Reposition();
    }
}

void XRoleEquipUI::MakeCell(int cell, SceneObject* object) {
    SceneObject* widget = XComponentUtil::Find(object, "ActionIcon");
    // Such a cell stays without an icon, which is why users of Icon have to check for null.
    if (!widget)
        return;
    object->SetName(std::to_string(cell));
    object->SetActive(true);
    XEquipCell& made = EquipCells[static_cast<size_t>(cell)];
    made.ActionIcon = widget->AddComponent<XActionIcon>();
    made.ActionIcon->SetIsUseDefaultBoardBg(false, "itembg_gray", "itembg_normal");
    made.ActionIcon->BindParts();
    if (const SceneObject* light = object->Find("cellBg"))
        made.CellBg = light->GetComponentBelow<Sprite>(true);
    // The cells outside the grid keep their light as the window has it.
    if (made.CellBg && cell < PropGridCount)
        made.CellBg->Owner().SetActive(IsWeapon(cell));
}

void XRoleEquipUI::Show() {
    XUIBase::Show();
    ReSetItemShow();
}

void XRoleEquipUI::ReSetItemShow() {
    for (int cell = 0; cell < PropEquipCount; ++cell) {
        XActionIcon* icon = Icon(cell);
        if (!icon)
            continue;
        icon->Owner().SetActive(true);
        // With an item in it, the background belongs to the item's look.
        if (!icon->IconBK || icon->GetUserItem())
            continue;
        icon->IconBK->SetPictureName(emptyPictures[cell]);
        icon->IconBK->TakeOwnSize();
    }
}

DESCRIBE(XRoleEquipUI) {
    CHILD(EquipCell);
    CHILD(Equipnode).At("equipnode");
}

} // namespace client
