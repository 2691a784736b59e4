/*
 * Finds, places and removes a character's things in one flat array of slots, and carries out what
 * the server reports about them. Calls by number go through Find, which gives a slot, and then to
 * GetItem or DelItem, which take a slot past the end for an empty one; a thing that isn't there
 * thus needs no check in between. A thing's ItemIndex is its place within the box, not the slot,
 * and SetItem writes it whenever it stores something. TakeOnEquip and TakeOffEquip empty the old
 * slot before they send their events, and keep the thing alive through their own pointer.
 */
#include "client/items/XItemManager.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/items/XStrengthenManager.h"
#include "core/EPD.h"
#include "engine/objects/Frame.h"
#include "tables/ItemType.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// The default is an empty box, which is what an unknown type gets.
struct Box {
    uint16_t first = 0, size = 0;
};
// Indexed by EItemBoxType, so the order must match it: slots 0 to 99 are the bag, 100 to 123 what
// he wears, 124 to 243 the bank, and PetEquip has no places. The sizes add up to 244, the size of
// AllItemBox; both have to change together.
constexpr Box boxes[] = {{0, 100}, {100, 24}, {124, 120}, {244, 0}};

constexpr int firstGem = 22, lastGem = 61; // locations
constexpr int takenOffText = 4038;

bool IsBox(int boxType) {
    return boxType >= 0 && static_cast<size_t>(boxType) < std::size(boxes);
}

Box BoxOf(int boxType) {
    return IsBox(boxType) ? boxes[boxType] : Box();
}

void SendIfWings(const XCfgItem* row) {
    if (row && row->ItemType() == ItemType::itSwing)
        SendEvent(EEvent::Item_Updata_ZhuanGu);
}

} // namespace

// A view into AllItemBox, not a copy, so changes to the slots show through it. An unknown type
// gives an empty view.
std::span<const XItemManager::Item> XItemManager::In(int boxType) const {
    Box box = BoxOf(boxType);
    return std::span(AllItemBox).subspan(box.first, box.size);
}

void XItemManager::ClearAllData() {
    std::ranges::fill(AllItemBox, nullptr);
}

void XItemManager::ClearAllItemData(int boxType) {
    // An unknown box has size 0 and the loop doesn't run; otherwise GetItemIndex would give 0 and
    // the first thing of the bag would go.
    for (uint16_t pos = 0; pos < BoxOf(boxType).size; ++pos)
        DelItem(uint32_t{GetItemIndex(boxType, pos)});
}

// --- Places ---

uint16_t XItemManager::GetBeginIndex(int boxType) {
    return BoxOf(boxType).first;
}

// The end belongs to the box: 100 + 24 - 1 = 123 for Equip. For PetEquip it is 243, one below its
// beginning, so no slot lies between them.
uint16_t XItemManager::GetEndIndex(int boxType) {
    Box box = BoxOf(boxType);
    return IsBox(boxType) ? static_cast<uint16_t>(box.first + box.size - 1) : uint16_t{0};
}

// The place isn't checked: 30 in Equip gives 130, a slot of the bank. SetItem therefore asks
// IsPosValid first.
uint16_t XItemManager::GetItemIndex(int boxType, uint16_t pos) {
    return IsBox(boxType) ? static_cast<uint16_t>(BoxOf(boxType).first + pos) : uint16_t{0};
}

// Slot 110 gives Equip and place 10. A slot beyond the boxes leaves 0 and 0, the same answer as
// for the first place of the bag.
void XItemManager::GetContainerType(uint16_t slot, int& boxType, uint16_t& pos) {
    boxType = pos = 0;
    for (int type : {Bag, Equip, Bank}) {
        if (slot < GetBeginIndex(type) || slot > GetEndIndex(type))
            continue;
        boxType = type;
        pos = static_cast<uint16_t>(slot - GetBeginIndex(type));
    }
}

bool XItemManager::IsPosValid(int boxType, int pos) {
    return pos >= 0 && pos < BoxOf(boxType).size;
}

XItemManager::Item XItemManager::GetItem(int boxType, int pos) const {
    return IsPosValid(boxType, pos) ? In(boxType)[static_cast<size_t>(pos)] : nullptr;
}

void XItemManager::SetItem(int boxType, int pos, const Item& item) {
    if (!IsPosValid(boxType, pos))
        return;
    // The thing has to know its new place, since UpdateItemData and GetItemBoxIndex read it from
    // there. Its former slot isn't emptied here.
    if (item)
        item->ItemIndex = static_cast<uint16_t>(pos);
    AllItemBox[GetItemIndex(boxType, static_cast<uint16_t>(pos))] = item;
}

void XItemManager::DelItem(uint32_t slot) {
    if (slot < AllItemBox.size())
        AllItemBox[slot] = nullptr;
}

void XItemManager::DelItem(uint32_t slot, uint32_t num) {
    Item item = GetItem(slot);
    if (item && item->btCount >= num)
        item->btCount = static_cast<uint16_t>(item->btCount - num);
}

int XItemManager::GetFullSpaceCount(int boxType) const {
    return boxType == Bag    ? ask::ownAttribute(EPD::PROP_ACTOR_BAG_GRID_COUNT)
           : boxType == Bank ? ask::ownAttribute(EPD::PROP_ACTOR_DEPORT_GRID_COUNT)
                             : 0;
}

std::span<const XItemManager::Item> XItemManager::Usable(int boxType) const {
    std::span<const Item> places = In(boxType);
    // The character's attribute may be larger than the box or below 0, and a span can't be cut
    // beyond its end: 120 open cells of the bag become 100.
    int open = std::clamp(GetFullSpaceCount(boxType), 0, static_cast<int>(places.size()));
    return places.first(static_cast<size_t>(open));
}

int XItemManager::GetEmptyPosNoPile(int boxType) const {
    // What he wears has no open cells, and Usable would give nothing for it. The bank is searched
    // here over all its 120 places, open or not.
    std::span<const Item> places = boxType == Bag ? Usable(Bag) : In(boxType);
    auto free = std::ranges::find(places, nullptr);
    return free == places.end() ? -1 : static_cast<int>(free - places.begin());
}

int XItemManager::GetEmptyPosNum(int boxType) const {
    return static_cast<int>(std::ranges::count(Usable(boxType), nullptr));
}

int XItemManager::GetCurItemSpaceCount(int boxType) const {
    std::span<const Item> places = In(boxType);
    return static_cast<int>(places.size()) - static_cast<int>(std::ranges::count(places, nullptr));
}

bool XItemManager::IsBagFull() const {
    // Things in cells that aren't open count as well, so the number can exceed the open cells.
    // With 0 open cells even an empty bag is full.
    return GetCurItemSpaceCount(Bag) >= GetFullSpaceCount(Bag);
}

// --- By its own number ---

uint32_t XItemManager::Find(int boxType, uint64_t guid) const {
    std::span<const Item> places = In(boxType);
    auto found = std::ranges::find_if(places, [guid](const Item& item) { return item && item->series == guid; });
    // The view points into AllItemBox, so the distance from its start is the real slot: the third
    // place of Equip gives 102. UINT32_MAX lies beyond all slots and turns into -1 when cast to
    // int.
    return found == places.end() ? UINT32_MAX : static_cast<uint32_t>(&*found - AllItemBox.begin());
}

int XItemManager::DelItemByGUID(uint64_t guid) {
    uint32_t slot = Find(Bag, guid);
    DelItem(slot);
    return static_cast<int>(slot);
}

bool XItemManager::GetItemBoxIndex(uint64_t guid, int& box, int& index) const {
    for (int type : {Bag, Equip, Bank}) {
        Item item = GetItem(Find(type, guid));
        if (!item)
            continue;
        box = type;
        index = item->ItemIndex;
        return true;
    }
    box = index = -1;
    return false;
}

void XItemManager::UpdateItemData(const Item& item) {
    if (!item)
        return;
    // This is sent even if the thing is then found neither in the bag nor on him.
    if (item->btStrong > item->GetItemMaxStrongLevel())
        SendEvent(EEvent::ItemStrongValueReplaceTip);
    for (int box : {Bag, Equip}) {
        Item before = GetItem(Find(box, item->series));
        if (!before)
            continue;
        // The place comes from the old record; SetItem then writes it into the new one, whatever
        // that held before.
        int pos = before->ItemIndex;
        SetItem(box, pos, item);
        SendEvent(EEvent::Item_ItemDataChange, box, pos, item);
        if (box == Equip)
            SendIfWings(before->CfgItem());
        return;
    }
}

// --- What the server has done with them ---

bool XItemManager::IsGemLocation(int location) {
    return location >= firstGem && location <= lastGem;
}

// The item must be there and have a table row. Types count from 1 and places from 0, so type 1
// goes to place 0 and type 24 to place 23, the last. Whatever lay there is replaced, and no event
// is sent.
bool XItemManager::Wear(const Item& item) {
    int type = item->CfgItem()->ItemType();
    if (!IsPosValid(Equip, type - 1)) {
        Helper::LogErrorFormat("item {0} of type {1} can't be worn", item->wItemId, type);
        return false;
    }
    SetItem(Equip, type - 1, item);
    return true;
}

void XItemManager::TakeOnEquip(uint64_t guid, int location) {
    uint32_t slot = Find(Bag, guid);
    Item item = GetItem(slot);
    // A thing without a table row stays in the bag; Wear relies on that row.
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!row)
        return;
    DelItem(slot);
    // The bag begins at slot 0, so here the real slot is also the place in the bag.
    SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, 0, static_cast<uint16_t>(slot), item);
    // Gems have no place among the boxes: XStrengthenManager takes them, and neither Wear nor
    // Equip_TakeOn follows.
    if (IsGemLocation(location)) {
        XStrengthenManager::SP().AddDiamondList(static_cast<uint8_t>(location), item);
        return;
    }
    if (!Wear(item))
        return;
    SendEvent(EEvent::Equip_TakeOn, item);
    SendIfWings(row);
}

// Only empties the place on him; the thing isn't put into the bag here.
void XItemManager::TakeOffEquip(uint64_t guid) {
    uint32_t slot = Find(Equip, guid);
    Item item = GetItem(slot);
    if (!item)
        return;
    DelItem(slot);
    SendEvent(EEvent::Equip_TakeOff, item);
    if (const XCfgItem* row = item->CfgItem())
        ShowNotice(takenOffText, *row);
}

void XItemManager::doCoolItems(uint8_t groupID, int nTime) {
    for (size_t i = 0; i < In(Bag).size(); ++i) {
        Item item = In(Bag)[i]; // whoever hears of one may change the bag
        const XCfgItem* row = item ? item->CfgItem() : nullptr;
        if (!row || row->ColGroup() != groupID)
            continue;
        // Milliseconds become seconds, and the divisor 1000.0 keeps the fraction: 1500 adds 1.5.
        item->CDEndTick = Frame::Time() + nTime / 1000.0;
        SendEvent(EEvent::Bag_ItemCool, item->ItemIndex);
    }
}

bool XItemManager::CheckHasGiftItem() const {
    for (const Item& item : In(Bag)) {
        if (!item || !item->IsTimedGift())
            continue;
        SendEvent(EEvent::GiftStatusInfoShow, 1, item->series);
        return true;
    }
    return false;
}

void XItemManager::ShowNotice(int textId, const XCfgItem& thing) {
    std::string text = ask::text(textId);
    // Only the first "%s" is replaced; a text without one is shown as it is.
    if (size_t place = text.find("%s"); place != text.npos)
        text.replace(place, 2, thing.Name());
    Tell(ENotice_Type::ENoitce_Type_CenterTip, text);
}

} // namespace client
