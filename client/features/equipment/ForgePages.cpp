/*
 * Gives the forge's pages their common ground: the list of page entries, the gear that the player
 * wears, and a base that makes a page's view when it is first shown. Gear is looked up anew at
 * each call, and without an item manager the lookups give null or nothing.
 */
#include "client/features/equipment/ForgePages.h"

#include <algorithm>

#include "client/features/equipment/XUTStrengthenEquipPanel.h"
#include "client/hud/items/XActionIconManager.h"
#include "client/script/LuaCalls.h"
#include "tables/ItemType.h"

namespace client {

// A local static is made at the first call, so globals elsewhere can add to it whatever the order
// they are constructed in.
std::vector<ForgePageEntry>& ForgePageEntry::All() {
    static std::vector<ForgePageEntry> all;
    return all;
}

// Null for a page without an entry. The pointer holds only until All() grows.
const ForgePageEntry* ForgePageEntry::Of(int page) {
    auto entry = std::ranges::find(All(), static_cast<ForgePageType>(page), &ForgePageEntry::page);
    return entry == All().end() ? nullptr : &*entry;
}

// Parts without gear are left out, so an index here doesn't tell the part.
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
    // Fills up with nulls at the end: with four pieces worn, six nulls follow. GetEquips keeps its
    // nulls in the place of their part instead.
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

void XUTStrengthenPageBase::ShowView(XForgePageView& view, const Template& from) {
    if (view.IsMade()) {
        view.Show();
        return OnViewShown();
    }
    // The callback holds the token, so a second call while the page is being made asks for
    // nothing. Once the callback is gone, the token expires and one can ask again.
    if (!m_request.expired())
        return;
    auto request = std::make_shared<char>();
    m_request = request;
    auto begin = [this, &view, from, request](SceneObject* page) {
        lua::UIManager::PrepareInitUI(from.script, page);
        view.OnCreate(page);
        // Read now, not when asked: the page may have been left in the meantime.
        view.SetShow(IsViewShow);
        if (IsViewShow)
            OnViewShown();
    };
    XActionIconManager::MakeOf(from.number, ParentRoot.Get(), from.object, Callback<void(SceneObject*)>(this, begin));
}

DESCRIBE(XForgePageView) {}

DESCRIBE(XUTStrengthenPageBase) {
    FIELD(CurrItemType);
    FIELD(CurrItemIndex);
}

} // namespace client
