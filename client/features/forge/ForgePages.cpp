#include "client/features/forge/ForgePages.h"

#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/items/OwnThings.h"
#include "tables/ItemType.h"

namespace client {

XItemManager::Items GearInOrder() {
    XItemManager::Items worn;
    const XItemManager* own = ask::ownItems();
    for (int type : XUTStrengthenEquipPanel::ItemTypeIndex) {
        if (auto item = own ? own->GetEquipByType(static_cast<uint32_t>(type)) : nullptr)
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
    const XItemManager* own = ask::ownItems();
    return own ? own->GetEquipByGUID(guid) : nullptr;
}

// --- A page ---

XUTStrengthenPageBase::Item XUTStrengthenPageBase::CurrItem() const {
    const XItemManager* own = ask::ownItems();
    return own ? own->GetItem(CurrItemType, CurrItemIndex) : nullptr;
}

void XUTStrengthenPageBase::OnUpdateSeleItem(int BoxType, int nIndex) {
    CurrItemType = BoxType;
    CurrItemIndex = nIndex;
}

// An entry for each part.
XUTStrengthenPageBase::Items XUTStrengthenPageBase::GetEquips() {
    Items parts;
    const XItemManager* own = ask::ownItems();
    for (int type : XUTStrengthenEquipPanel::ItemTypeIndex)
        parts.push_back(own ? own->GetEquipByType(static_cast<uint32_t>(type)) : nullptr);
    return parts;
}

DESCRIBE(XUTStrengthenPageBase) {
    FIELD(CurrItemType);
    FIELD(CurrItemIndex);
}

} // namespace client
