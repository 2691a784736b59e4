#include "client/features/forge/ForgePages.h"

#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/items/OwnThings.h"
#include "tables/ItemType.h"

namespace client {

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

DESCRIBE(XUTStrengthenPageBase) {
    FIELD(CurrItemType);
    FIELD(CurrItemIndex);
}

} // namespace client
