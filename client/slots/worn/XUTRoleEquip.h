// Keeps the cells of worn gear as the player is dressed, and lets fingers reach what he wears. It belongs to the window
// that shows him, which shows and hides it with its pages; while it is hidden, it hears nothing.
#pragma once

#include <array>
#include <optional>

#include "client/core/Listening.h"
#include "client/slots/BagSlots.h"
#include "client/slots/worn/XRoleEquipUI.h"
#include "client/ui/XUICtrlTemplate.h"
#include "tables/ItemType.h"

namespace client {

class XUTRoleEquip : public XUICtrlTemplate {
    DESCRIBED(XUTRoleEquip, XUICtrlTemplate)

public:
    // The cells, and what kind of gear each is for.
    static int GetItemTypeByIndex(int cell); // 0 for another cell
    static int GetIndexByItemType(int type); // -1 for another kind

    void OnCreated(Object* view) override { LogicUI = dynamic_cast<XRoleEquipUI*>(view); }
    void Init() override;
    void Reset() override;
    void OnShow() override;
    void OnHide() override;

    void UpdateEquips();
    void ResetCell(int cell);
    void SetCellDate(int cell, const std::shared_ptr<XUserItem>& item, int objectIndex);

private:
    using Item = std::shared_ptr<XUserItem>;

    void OnTakeOnEquip(int, Arguments args);
    void OnTakeOffEquip(int, Arguments args);

    Listening m_listening;
    Ref<XRoleEquipUI> LogicUI;
    std::optional<std::array<XRoleActionIcon, XRoleEquipUI::PropEquipCount>> EquipActionIcon; // while it is shown
};

} // namespace client
