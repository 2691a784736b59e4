#include "client/features/bag/bank/XBankBagPanel.h"

#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/BagSlots.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

void XBankBagPanel::OnCreate(SceneObject* root) {
    XRolePage::OnCreate(root);
    UITools::SetLabels(root, {{"btnPanel/tidyBtn/label", 4073}, {"title", 4064}, {"hint", 620110}});
    OnTap(TidyBtn, [] { SendEvent(EEvent::Bank_Arrange); });
    SceneObject* firstLine = ItemList ? ItemList->Find("List0") : nullptr;
    const SceneObject* firstCell = firstLine ? firstLine->Find("cell0") : nullptr;
    if (!firstCell)
        return;
    for (int column = 1; column < RowCount; ++column)
        Copy(*firstCell, firstLine)->SetName("cell" + std::to_string(column));

    auto make = [](SceneObject& line, int column) {
        SceneObject* cell = line.Find("cell" + std::to_string(column));
        cell->SetActive(true);
        auto* icon = cell->AddComponent<XActionIcon>();
        icon->SetIsUseDefaultBoardBg(false, "itembg_gray", "itembg_normal");
        icon->BindParts();
        auto slot = std::make_unique<XBankActionIcon>();
        slot->SetUIIcon(icon);
        return slot;
    };
    m_lines.Create(ItemList.Get(), RowCount, make, [this](XBaseActionIcon& cell, int place) { FillCell(cell, place); });
}

void XBankBagPanel::Show() {
    XRolePage::Show();
    SendEvent(EEvent::Bank_ShowChange);
    m_lines.ResetScroll();
}

void XBankBagPanel::Hide() {
    XRolePage::Hide();
    SendEvent(EEvent::Bank_ShowChange);
}

void XBankBagPanel::FillCell(XBaseActionIcon& cell, int place) {
    XItemManager::Item item = OwnItems().GetItem(XItemManager::Bank, place);
    cell.SetLogicData(ActionIcon_Type::ActionIcon_Bank, place);
    cell.ShowStored(item, place < OwnItems().GetFullSpaceCount(XItemManager::Bank));
    cell.SetSpecLevel(item ? item->CfgItem() : nullptr);
}

DESCRIBE(XBankBagPanel) {
    CHILD(ItemList).At("ItemPanel/panel");
    CHILD(TidyBtn).At("btnPanel/tidyBtn");
}

} // namespace client
