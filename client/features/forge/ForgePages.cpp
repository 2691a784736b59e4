#include "client/features/forge/ForgePages.h"

#include <algorithm>

#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/items/OwnThings.h"
#include "tables/ItemType.h"

namespace client {

std::vector<ForgePageEntry>& ForgePageEntry::All() {
    static std::vector<ForgePageEntry> all;
    return all;
}

const ForgePageEntry* ForgePageEntry::Of(int page) {
    auto entry = std::ranges::find(All(), static_cast<ForgePageType>(page), &ForgePageEntry::page);
    return entry == All().end() ? nullptr : &*entry;
}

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

void XUTStrengthenPageBase::ShowView(XForgePageView& view, const PageRequest::Template& from) {
    if (view.IsMade()) {
        view.Show();
        return OnViewShown();
    }
    auto made = [this, &view] {
        view.SetShow(IsViewShow);
        if (IsViewShow)
            OnViewShown();
    };
    m_request.Make(view, from, ParentRoot.Get(), {this, made});
}

DESCRIBE(XForgePageView) {}

DESCRIBE(XUTStrengthenPageBase) {
    FIELD(CurrItemType);
    FIELD(CurrItemIndex);
}

} // namespace client
