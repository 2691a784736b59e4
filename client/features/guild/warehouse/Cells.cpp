/*
 * Fills a line of slots by copying its first cell, and either puts an item with its look and
 * cooldown into a slot or empties it.
 */
#include "client/features/guild/warehouse/Cells.h"

#include "client/slots/ItemFunc.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgItem.h"

namespace client {

void FillFirstLine(const SceneObject* list) {
    SceneObject* line = list ? list->Find("List0") : nullptr;
    const SceneObject* first = line ? line->Find("cell0") : nullptr;
    // With slotsInLine at 5 this adds cell1 to cell4 beside cell0; a second call would add them
    // again.
    for (int column = 1; first && column < slotsInLine; ++column)
        Copy(*first, line)->SetName("cell" + std::to_string(column));
}

void ShowThing(XBaseActionIcon& slot, const XBaseActionIcon::Item& item, ActionIcon_Type box, int place) {
    const XActionIcon* icon = slot.GetActionIcon();
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    slot.IsCanPopMenu = row != nullptr;
    // A slot that keeps its item is only refreshed, not reset.
    if (!row || (icon && icon->GetUserItem() != item))
        slot.ResetUIAndLogic();
    if (!row)
        return;
    slot.SetLogicData(box, place);
    XActionIcon::Look look = XActionIcon::Look::Of(*item);
    look.strengthenLevel = item->GetItemStrongLevel();
    look.state = ItemFunc::CompareEquip(item);
    look.canUse = item->IsVocation();
    slot.SetSprite(look);
    // An end at 100 and a time of 97 leave 3; a full cooldown of 5000 is passed as 5.
    if (double left = item->CDEndTick - Frame::Time(); left > 0)
        slot.setCoolTime(static_cast<float>(row->CDTime()) / 1000, static_cast<float>(left));
    slot.SetUserItem(item);
    slot.SetSpecLevel(row);
}

} // namespace client
