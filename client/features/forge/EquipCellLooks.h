// How the cells beside the forge's pages look on each of them.
#pragma once

#include "client/features/forge/ForgePages.h"
#include "client/features/forge/XUIStrengthenEquipPanel.h"

namespace client {

// The texts and marks of a cell with a piece, but for its slot.
void ShowGear(XEquipItemCell& cell, const XUserItem& item, int pageNumber);
// Something could be done with it on that page.
bool HasTask(const XItemManager::Item& item, int pageNumber, XUTStrengthenPageBase& page);

// The parts that he doesn't wear, as the cells behind his gear name them.
std::vector<int> MissingParts(int pageNumber, const XItemManager::Items& worn);
void ShowMissingPart(XEquipItemCell& cell, int part, int pageNumber);

} // namespace client
