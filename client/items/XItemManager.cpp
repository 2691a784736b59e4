#include "client/items/XItemManager.h"

#include <algorithm>

#include "client/core/GameText.h"
#include "client/core/XEventManager.h"
#include "client/ui/services/Hints.h"
#include "core/EPD.h"
#include "engine/objects/Frame.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

struct Box {
    size_t first = 0, size = 0;
};
constexpr Box boxes[] = {{0, 100}, {100, 24}, {124, 120}};

constexpr int firstGem = 22, lastGem = 61; // locations
constexpr int wings = 12;                  // of ItemType
constexpr int takenOffText = 4038;

Box BoxOf(int boxType) {
    auto box = static_cast<size_t>(boxType);
    return box < std::size(boxes) ? boxes[box] : Box();
}

void SendIfWings(const XCfgItem* row) {
    if (row && row->ItemType() == wings)
        XEventManager::SP().SendEvent(EEvent::Item_Updata_ZhuanGu);
}

} // namespace

std::span<const XItemManager::Item> XItemManager::In(int boxType) const {
    Box box = BoxOf(boxType);
    return std::span(m_items).subspan(box.first, box.size);
}

void XItemManager::ClearAllData() {
    m_items.fill(nullptr);
}

void XItemManager::ClearAllItemData(int boxType) {
    Box box = BoxOf(boxType);
    std::fill_n(m_items.begin() + static_cast<ptrdiff_t>(box.first), box.size, nullptr);
}

// --- Places ---

bool XItemManager::IsPosValid(int boxType, int pos) {
    return pos >= 0 && static_cast<size_t>(pos) < BoxOf(boxType).size;
}

XItemManager::Item XItemManager::GetItem(int boxType, int pos) const {
    return IsPosValid(boxType, pos) ? In(boxType)[static_cast<size_t>(pos)] : nullptr;
}

void XItemManager::SetItem(int boxType, int pos, const Item& item) {
    if (!IsPosValid(boxType, pos))
        return;
    if (item)
        item->ItemIndex = static_cast<uint16_t>(pos);
    m_items[BoxOf(boxType).first + static_cast<size_t>(pos)] = item;
}

void XItemManager::DelItem(uint32_t slot) {
    if (slot < m_items.size())
        m_items[slot] = nullptr;
}

std::span<const XItemManager::Item> XItemManager::OpenPlaces(int boxType) const {
    std::span<const Item> places = In(boxType);
    if (boxType != Bag)
        return places;
    int open = std::clamp(ask::ownAttribute(EPD::PROP_ACTOR_BAG_GRID_COUNT), 0, static_cast<int>(places.size()));
    return places.first(static_cast<size_t>(open));
}

int XItemManager::GetEmptyPosNoPile(int boxType) const {
    std::span<const Item> places = OpenPlaces(boxType);
    auto free = std::ranges::find(places, nullptr);
    return free == places.end() ? -1 : static_cast<int>(free - places.begin());
}

int XItemManager::GetEmptyPosNum(int boxType) const {
    return static_cast<int>(std::ranges::count(OpenPlaces(boxType), nullptr));
}

bool XItemManager::IsBagFull() const {
    return GetEmptyPosNum(Bag) < 1;
}

// --- By its own number ---

uint32_t XItemManager::Find(int boxType, uint64_t guid) const {
    std::span<const Item> places = In(boxType);
    auto found = std::ranges::find_if(places, [guid](const Item& item) { return item && item->series == guid; });
    return found == places.end() ? UINT32_MAX : static_cast<uint32_t>(&*found - m_items.data());
}

int XItemManager::DelItemByGUID(uint64_t guid) {
    uint32_t slot = Find(Bag, guid);
    DelItem(slot);
    return static_cast<int>(slot);
}

void XItemManager::UpdateItemData(const Item& item) {
    for (int box : {Bag, Equip}) {
        Item before = GetItem(Find(box, item->series));
        if (!before)
            continue;
        int pos = before->ItemIndex;
        SetItem(box, pos, item);
        XEventManager::SP().SendEvent(EEvent::Item_ItemDataChange, box, pos, item);
        if (box == Equip)
            SendIfWings(before->CfgItem());
        return;
    }
}

// --- By its kind ---

int XItemManager::GetItemCountByDataID(uint32_t itemID) const {
    int count = 0;
    for (const Item& item : In(Bag))
        count += item && item->wItemId == itemID ? item->btCount : 0;
    return count;
}

XItemManager::Item XItemManager::GetItemByID(uint32_t itemID) const {
    std::span<const Item> bag = In(Bag);
    auto found = std::ranges::find_if(bag, [itemID](const Item& item) { return item && item->wItemId == itemID; });
    return found == bag.end() ? nullptr : *found;
}

XItemManager::Item XItemManager::GetSameItemInPlayer(const XUserItem& item) const {
    const XCfgItem* row = item.isEquipment() ? item.CfgItem() : nullptr;
    bool canWear =
        row && (row->UseVocation() == 0 || row->UseVocation() == ask::ownAttribute(EPD::PROP_ACTOR_VOCATION));
    return canWear ? GetItem(Equip, row->ItemType() - 1) : nullptr;
}

// --- What the server has done with them ---

bool XItemManager::IsGemLocation(int location) {
    return location >= firstGem && location <= lastGem;
}

void XItemManager::TakeOnEquip(uint64_t guid, int location) {
    uint32_t slot = Find(Bag, guid);
    Item item = GetItem(slot);
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!row)
        return;
    DelItem(slot);
    XEventManager::SP().SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, 0, static_cast<uint16_t>(slot), item);
    if (IsGemLocation(location)) {
        ask::wearGem(location, item);
        return;
    }
    SetItem(Equip, row->ItemType() - 1, item);
    XEventManager::SP().SendEvent(EEvent::Equip_TakeOn, item);
    SendIfWings(row);
}

void XItemManager::TakeOffEquip(uint64_t guid) {
    uint32_t slot = Find(Equip, guid);
    Item item = GetItem(slot);
    if (!item)
        return;
    DelItem(slot);
    XEventManager::SP().SendEvent(EEvent::Equip_TakeOff, item);
    if (const XCfgItem* row = item->CfgItem())
        ShowNotice(takenOffText, *row);
}

void XItemManager::doCoolItems(uint8_t groupID, int nTime) {
    for (size_t i = 0; i < In(Bag).size(); ++i) {
        Item item = In(Bag)[i]; // whoever hears of one may change the bag
        const XCfgItem* row = item ? item->CfgItem() : nullptr;
        if (!row || row->ColGroup() != groupID)
            continue;
        item->CDEndTick = Frame::Time() + nTime / 1000.0;
        XEventManager::SP().SendEvent(EEvent::Bag_ItemCool, item->ItemIndex);
    }
}

bool XItemManager::CheckHasGiftItem() const {
    for (const Item& item : In(Bag)) {
        if (!item || !item->IsTimedGift())
            continue;
        XEventManager::SP().SendEvent(EEvent::GiftStatusInfoShow, 1, item->series);
        return true;
    }
    return false;
}

void XItemManager::ShowNotice(int textId, const XCfgItem& thing) {
    std::string text = ask::text(textId);
    if (size_t place = text.find("%s"); place != text.npos)
        text.replace(place, 2, thing.Name());
    ask::showNotice(ENotice_Type::ENoitce_Type_CenterTip, text);
}

DESCRIBE(XItemManager) {
    FIELD(IsInitBankData);
    FIELD(StrengthenUpdateCostItem);
    FIELD(WindGoodId);
    METHOD(ClearAllData);
    METHOD(ClearAllItemData);
    METHOD(IsPosValid);
    OVERLOAD(GetItem, Item(XItemManager::*)(uint32_t) const);
    OVERLOAD(GetItem, Item(XItemManager::*)(int, int) const);
    METHOD(SetItem);
    METHOD(DelItem);
    METHOD(GetEmptyPosNoPile);
    METHOD(GetEmptyPosNum);
    METHOD(IsBagFull);
    METHOD(GetItemByGUID);
    METHOD(GetEquipByGUID);
    METHOD(GetItemByBinkGUID);
    OVERLOAD(getItemIndexByGUID, int(XItemManager::*)(int, uint64_t) const);
    OVERLOAD(getItemIndexByGUID, int(XItemManager::*)(uint64_t) const);
    METHOD(DelItemByGUID);
    METHOD(UpdateItemData);
    METHOD(GetItemCountByDataID);
    METHOD(GetItemByID);
    METHOD(GetSameItemInPlayer);
    METHOD(TakeOnEquip);
    METHOD(TakeOffEquip);
    METHOD(doCoolItems);
    METHOD(CheckHasGiftItem);
}

} // namespace client
