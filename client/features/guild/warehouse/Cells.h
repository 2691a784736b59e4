// The slots of both lists on the warehouse's page.
#pragma once

#include "client/slots/lines/SlotLines.h"

namespace client {

inline constexpr int slotsInLine = 5;

// Copies the first cell of the list's first line until that is full.
void FillFirstLine(const SceneObject* list);

template <class Slot>
std::unique_ptr<Slot> MakeSlot(SceneObject& cell) {
    cell.SetActive(true);
    auto* icon = cell.AddComponent<XActionIcon>();
    icon->SetIsUseDefaultBoardBg(false, "itembg_gray", "itembg_normal");
    icon->BindParts();
    auto slot = std::make_unique<Slot>();
    slot->SetUIIcon(icon);
    return slot;
}

// None empties the slot, which then hears no taps.
void ShowThing(XBaseActionIcon& slot, const XBaseActionIcon::Item& item, ActionIcon_Type box, int place);

} // namespace client
