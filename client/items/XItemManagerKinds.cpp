// Things by what they are, and which is better.
#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "client/items/FightPower.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/toolbox/XUtil.h"
#include "core/EPD.h"
#include "tables/ItemType.h"
#include "tables/XCfgBuff.h"
#include "tables/XCfgStrongAttr.h"

namespace client {

namespace {

using Item = XItemManager::Item;

// The parts that can be strengthened, as the forge lists them.
constexpr int strongParts[] = {
    ItemType::itWeapon, ItemType::itSecondWeapon, ItemType::itDress,    ItemType::itHelmet,     ItemType::itGirdle,
    ItemType::itShoes,  ItemType::itRing,         ItemType::itNecklace, ItemType::itDecoration, ItemType::itEarring};

// These tests take a thing by reference and don't ask whether a place is empty: First, All and
// CountOf skip empty places before they call them.
auto OfKind(uint32_t itemID) {
    return [itemID](const XUserItem& item) { return item.wItemId == itemID; };
}
auto OfType(uint32_t itemType) {
    return [itemType](const XUserItem& item) {
        // A thing without a table row is of no type, not even of type 0.
        const XCfgItem* row = item.CfgItem();
        return row && row->ItemType() == itemType;
    };
}

template <class Accepts>
Item First(std::span<const Item> places, Accepts accepts) {
    auto found = std::ranges::find_if(places, [&](const Item& item) { return item && accepts(*item); });
    return found == places.end() ? nullptr : *found;
}

template <class Accepts>
XItemManager::Items All(std::span<const Item> places, Accepts accepts) {
    XItemManager::Items found;
    std::ranges::copy_if(places, std::back_inserter(found), [&](const Item& item) { return item && accepts(*item); });
    return found;
}

// Adds up the stacks, not the places: stacks of 99, 99 and 5 give 203. A stack of 0 adds nothing,
// though First and All still find it.
template <class Accepts>
int CountOf(std::span<const Item> places, Accepts accepts) {
    int count = 0;
    for (const Item& item : places)
        count += item && accepts(*item) ? item->btCount : 0;
    return count;
}

// The member pointer chooses which level is added up. Parts that he doesn't wear are missing from
// the list and so count as 0.
int SumOfStrongEquips(uint8_t XUserItem::*level) {
    int sum = 0;
    for (const Item& item : XItemManager::GetStrongEquips())
        sum += (*item).*level;
    return sum;
}

// Of what the levels of all gear bring together.
float PowerOfStrength(int levels) {
    int vocation = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    // The last row that fits wins, so the rows of a vocation must stand in rising order of level.
    // With rows for 10, 20 and 30, a sum of 25 gives the power of row 20 alone, without that of
    // row 10; a sum below 10 gives 0.
    const XCfgStrongAttr* reached = nullptr;
    for (const XCfgStrongAttr* tier : XCfgStrongAttrMgr::SP().Where<&XCfgStrongAttr::Vocation>(vocation))
        reached = static_cast<int>(tier->StrengthenLevel()) <= levels ? tier : reached;
    return reached ? FightPowerOf(vocation, reached->AttrTypes(), reached->AttrValues(),
                                  "StrongAttr lacks a value for vocation ", vocation)
                   : 0;
}

} // namespace

int XItemManager::GetItemCountByDataID(uint32_t itemID) const {
    return CountOf(In(Bag), OfKind(itemID));
}
int XItemManager::GetItemCountByType(uint16_t itemType) const {
    return CountOf(In(Bag), OfType(itemType));
}

Item XItemManager::GetItemByID(int boxType, uint32_t itemID) const {
    return First(In(boxType), OfKind(itemID));
}
// Goes by real slots, so a thing in the bag is found before one that he wears, and that before one
// in the bank.
Item XItemManager::SearchItemByID(uint32_t itemID) const {
    return First(AllItemBox, OfKind(itemID));
}
Item XItemManager::GetItemBySpec(const Callback<bool(uint16_t itemID)>& accepts) const {
    return First(In(Bag), [&accepts](const XUserItem& item) { return accepts(item.wItemId); });
}
XItemManager::Items XItemManager::GetItemListByID(uint32_t itemID) const {
    return All(In(Bag), OfKind(itemID));
}
XItemManager::Items XItemManager::GetItemListByType(uint32_t itemType) const {
    return All(In(Bag), OfType(itemType));
}
XItemManager::Items XItemManager::getBagAllEquip() const {
    return All(In(Bag), [](const XUserItem& item) { return item.isBaseEquipment(); });
}
bool XItemManager::IsNewItemInPack() const {
    // Stops at the first new thing, since only its existence matters.
    return First(In(Bag), [](const XUserItem& item) { return item.IsNewItem; }) != nullptr;
}
// Asks the main player's things, because a static method has no boxes of its own to look into.
bool XItemManager::IsItemExistCheckItemId(int itemID) {
    return OwnItems().GetItemByID(static_cast<uint32_t>(itemID)) != nullptr;
}

// --- Worn ---

XItemManager::Items XItemManager::GetEquips() const {
    // Accepts everything, as All leaves out the empty places itself.
    return All(In(Equip), [](const XUserItem&) { return true; });
}

Item XItemManager::GetEquipByType(uint32_t itemType) const {
    return First(In(Equip), OfType(itemType));
}

int XItemManager::GetEquipPosByType(int itemType) const {
    Item item = GetEquipByType(static_cast<uint32_t>(itemType));
    // ItemIndex counts within the box, so it has to be turned into a real slot: Wear puts type 5
    // at place 4, which is slot 104.
    return item ? GetItemIndex(Equip, item->ItemIndex) : -1;
}

Item XItemManager::GetSameItemInPlayer(const XUserItem& item) const {
    // The type is read only once both tests have passed.
    return item.isEquipment() && item.IsVocation() ? GetEquipByType(item.CfgItem()->ItemType()) : nullptr;
}

// Keeps the order of strongParts and leaves out what he doesn't wear, so an index in the result
// doesn't tell the part.
XItemManager::Items XItemManager::GetStrongEquips() {
    Items worn;
    for (int type : strongParts) {
        if (Item item = OwnItems().GetEquipByType(static_cast<uint32_t>(type)))
            worn.push_back(item);
    }
    return worn;
}

int XItemManager::GetMainPlayerStrongLv() {
    return SumOfStrongEquips(&XUserItem::btStrong);
}
int XItemManager::GetMainPlayerStarCount() {
    return SumOfStrongEquips(&XUserItem::starLevel);
}

int XItemManager::GetMeetStrongLevCount(int nStrongLev) const {
    return static_cast<int>(std::ranges::count_if(strongParts, [&](int type) {
        int slot = GetEquipPosByType(type);
        Item item = slot >= 0 ? OwnItems().GetItem(static_cast<uint32_t>(slot)) : nullptr;
        // Higher levels count too: a part at 7 is included when 5 is asked for.
        return item && item->isBaseEquipment() && item->btStrong >= nStrongLev;
    }));
}

// --- What the tables say ---

bool XItemManager::HasSpecBuff(int itemId, uint16_t buffId) {
    constexpr int buffAttribute = 0; // its value is a buff's id
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(itemId);
    if (!row) {
        Helper::LogWarningFormat("get item config error,ID:{0}", itemId);
        return false;
    }
    // Types and values are two lists side by side: the value at i belongs to the type at i.
    for (size_t i = 0; i < row->AttrTypes().size(); ++i) {
        if (row->AttrTypes()[i] != buffAttribute)
            continue;
        const XCfgBuff* buff = XCfgBuffMgr::SP().GetConfig(static_cast<int>(row->AttrValues()[i]));
        // What is compared with buffId is each type of the buff, not the id by which its row was
        // found. A buff without a row gives an empty list, and the search goes on with the next
        // attribute.
        for (uint16_t type : buff ? buff->Type() : TableList<uint16_t>()) {
            if (type == buffId)
                return true;
        }
    }
    return false;
}

std::string XItemManager::GetItemCareerName(uint32_t itemID) {
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(static_cast<int>(itemID));
    return row ? XUtil::GetVocationName(row->UseVocation()) : "";
}

// --- Which is better ---

float XItemManager::GetFightPower(const XUserItem& item) {
    return item.isEquipment() && !item.isDiamond() ? FightPowerOf(*item.CfgItem()) : 0;
}

float XItemManager::GetBasicFightPowerById(uint16_t itemID, int job) {
    // Builds a thing from the id just for this sum, so nothing that the forge did to a real one
    // goes into it.
    return XUserItem(itemID).GetBasicFightPower(job);
}

bool XItemManager::CheckIsHigherThanMyEquip(const XUserItem& item) const {
    Item worn = item.IsVocation() ? OwnItems().GetEquipByType(item.CfgItem()->ItemType()) : nullptr;
    // Equal power isn't higher, and an empty place gives false; IsOfUseToMe covers that case
    // itself.
    return worn && GetFightPower(*worn) < GetFightPower(item);
}

bool XItemManager::IsOfUseToMe(const XUserItem& item) const {
    // The class is tested first: a free place is no reason to keep a thing that he can't wear.
    bool isPlaceFree = item.IsVocation() && !OwnItems().GetEquipByType(item.CfgItem()->ItemType());
    return isPlaceFree || CheckIsHigherThanMyEquip(item);
}

bool XItemManager::KeepsPower(const XUserItem& item) const {
    const XCfgItem* row = item.CfgItem();
    Item worn = row ? GetEquipByType(row->ItemType()) : nullptr;
    // With nothing in that place there is no power to lose, so any thing with a table row will do.
    if (!worn)
        return row != nullptr;
    // What a suit and refining bring depends on all that he wears: he gives that up himself, if he wants to.
    if (worn->suitLevel > item.suitLevel || worn->godequiplv > item.godequiplv || worn->diamonlv > item.diamonlv)
        return false;
    // The sum of all levels brings power of its own, so the swap is reckoned on both sides: with
    // 60 in all, a worn part at 8 and a new one at 5, the new side gets the power of 57 and the
    // old one that of 60. Equal power counts as kept.
    int levels = GetMainPlayerStrongLv();
    return static_cast<float>(item.GetFightPower()) + PowerOfStrength(levels - worn->btStrong + item.btStrong) >=
           static_cast<float>(worn->GetFightPower()) + PowerOfStrength(levels);
}

bool XItemManager::IsCanFindDiamondBetter(const Item& gem) const {
    const XCfgItem* row = gem ? gem->CfgItem() : nullptr;
    if (!row)
        return false;
    // Pairs compare their first part first: quality 3 with id 100 beats quality 2 with id 900, and
    // the id decides only between equal qualities. The comparison below is strict, so the same
    // kind at the same quality isn't better.
    auto rank = [](const XUserItem& item) { return std::pair(item.btQuality, item.wItemId); };
    return First(In(Bag), [&, isSameType = OfType(row->ItemType())](const XUserItem& item) {
               return isSameType(item) && rank(item) > rank(*gem);
           }) != nullptr;
}

} // namespace client
