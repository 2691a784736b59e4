#include "client/features/forge/ForgePages.h"

#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/items/OwnThings.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "engine/base/TextParts.h"
#include "tables/ItemType.h"

namespace client {

std::vector<int> PartsInOrder() {
    constexpr auto& parts = XUTStrengthenEquipPanel::ItemTypeIndex;
    return {parts.begin(), parts.end()};
}

XItemManager::Items GearInOrder() {
    XItemManager::Items worn;
    for (int type : XUTStrengthenEquipPanel::ItemTypeIndex) {
        if (auto item = OwnItems().GetEquipByType(static_cast<uint32_t>(type)))
            worn.push_back(std::move(item));
    }
    return worn;
}

XItemManager::Items GearForList() {
    XItemManager::Items worn = GearInOrder();
    worn.resize(XUTStrengthenEquipPanel::ItemTypeIndex.size());
    return worn;
}

XItemManager::Item WornPiece(uint64_t guid) {
    return OwnItems().GetEquipByGUID(guid);
}

// --- A page ---

XUTStrengthenPageBase::Item XUTStrengthenPageBase::CurrItem() const {
    return OwnItems().GetItem(CurrItemType, CurrItemIndex);
}

void XUTStrengthenPageBase::OnUpdateSeleItem(int BoxType, int nIndex) {
    CurrItemType = BoxType;
    CurrItemIndex = nIndex;
}

// An entry for each part.
XUTStrengthenPageBase::Items XUTStrengthenPageBase::GetEquips() {
    Items parts;
    for (int type : XUTStrengthenEquipPanel::ItemTypeIndex)
        parts.push_back(OwnItems().GetEquipByType(static_cast<uint32_t>(type)));
    return parts;
}

// --- Cells of the list ---

void XUTStrengthenPageBase::ShowPiece(XEquipItemCell& cell, const XUserItem& item) {
    SetShown(cell.Root(), true);
    SetShown(cell.NameLab, true);
    SetShown(cell.suitShowObj, false);
    cell.NameLab->SetText(item.Name());
    cell.SetSecondLine("", {1, 1, 1, 1}, false);
}

std::vector<int> XUTStrengthenPageBase::OrderOfMissing(bool wearsAny) {
    return wearsAny ? std::vector{1, 2, 3, 8, 4, 5, 6, 7, 9, 10} : std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
}

void XUTStrengthenPageBase::ShowMissing(XEquipItemCell& cell, int part) {
    constexpr int partNames = 13035;
    cell.ShowMissing(NameOfPart(partNames, part));
}

std::string PlusLevel(int level) {
    return level > 0 ? "+" + std::to_string(level) : "";
}

std::string NameOfPart(int text, int part) {
    std::vector<std::string_view> names = SplitAt(XStringManager::SP().GetString(text), ",");
    return std::string(names[static_cast<size_t>(part) < names.size() ? static_cast<size_t>(part) : 0]);
}

void ShowCondition(XEquipItemCell& cell, bool isMet, const std::string& text) {
    cell.SetSecondLine(isMet ? "" : text, {1, 0, 0, 1}, !isMet);
}

DESCRIBE(XUTStrengthenPageBase) {
    FIELD(CurrItemType);
    FIELD(CurrItemIndex);
}

} // namespace client
