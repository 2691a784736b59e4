// The things of one character, in three boxes: his bag, what he wears, and his bank. What the server says fills it;
// windows and scripts look into it.
//
// A place counts within its box. All boxes lie one behind the other in the real slots, by which scripts know a thing.
#pragma once

#include <array>
#include <memory>

#include "client/core/Question.h"
#include "client/items/XUserItem.h"

namespace client {

class XItemManager;

namespace ask {
// The main player's; none before the world is made.
inline constinit Question<XItemManager*()> ownItems{"ownItems"};
// Of the main player.
inline constinit Question<int(int id)> ownAttribute{"ownAttribute"};
// Gems are worn in places of their own, outside the boxes.
inline constinit Question<void(int location, const std::shared_ptr<XUserItem>& gem)> wearGem{"wearGem"};
inline constinit Question<void(uint64_t guid)> takeOffGem{"takeOffGem"};
// The player has got so many, or lost them: shows what is new, and offers what he can use.
inline constinit Question<void(const std::shared_ptr<XUserItem>& item, bool isGain, int count)> promptItem{
    "promptItem"};
// He has just taken it off himself, so it isn't new in his bag.
inline constinit Question<bool(uint64_t guid)> hasTakenOff{"hasTakenOff"};
// The treasure's red dot goes by what is in the bag.
inline constinit Question<void()> markTreasure{"markTreasure"};
} // namespace ask

class XItemManager : public Object {
    DESCRIBED(XItemManager, Object)

public:
    using Item = std::shared_ptr<XUserItem>;

    enum EItemBoxType { Bag = 0, Equip = 1, Bank = 2 };
    // Things whose number others watch.
    static constexpr int StrengthenUpdateCostItem = 10078;
    static constexpr int WindGoodId = 10059;
    static inline int PromptBagFullCount = 0; // so many free cells or fewer are worth a warning

    bool IsInitBankData = false; // the bank is known

    void ClearAllData();
    void ClearAllItemData(int boxType);

    // --- Places. Those outside a box hold nothing. ---
    static bool IsPosValid(int boxType, int pos);
    Item GetItem(uint32_t slot) const { return slot < m_items.size() ? m_items[slot] : nullptr; }
    Item GetItem(int boxType, int pos) const;
    // Replaces what lies there; none empties the place.
    void SetItem(int boxType, int pos, const Item& item);
    void DelItem(uint32_t slot);
    // The first that is free, in the bag among the open cells; -1 is none.
    int GetEmptyPosNoPile(int boxType) const;
    int GetEmptyPosNum(int boxType) const;       // how many are
    int GetFullSpaceCount(int boxType) const;    // cells that are open, in bag and bank
    int GetCurItemSpaceCount(int boxType) const; // that hold something
    bool IsBagFull() const;

    // --- By its own number ---
    Item GetItemByGUID(uint64_t guid) const { return GetItem(Find(Bag, guid)); }
    Item GetEquipByGUID(uint64_t guid) const { return GetItem(Find(Equip, guid)); }
    Item GetItemByBinkGUID(uint64_t guid) const { return GetItem(Find(Bank, guid)); }
    // The real slot, or -1.
    int getItemIndexByGUID(int boxType, uint64_t guid) const { return static_cast<int>(Find(boxType, guid)); }
    int getItemIndexByGUID(uint64_t guid) const { return getItemIndexByGUID(Bag, guid); }
    // Out of the bag. Gives the slot, or -1.
    int DelItemByGUID(uint64_t guid);
    // Puts a new record where the old one lay, in the bag or on him.
    void UpdateItemData(const Item& item);

    // Wherever it lies; false, and -1 for both, when he hasn't got it.
    bool GetItemBoxIndex(uint64_t guid, int& box, int& index) const;

    // --- By its kind ---
    int GetItemCountByDataID(uint32_t itemID) const; // in the bag
    Item GetItemByID(uint32_t itemID) const;         // the first one there
    Item GetEquipByType(uint32_t itemType) const;    // that he wears
    int GetEquipPosByType(int itemType) const;       // its real slot, or -1
    // What he wears in the place of that thing, if the main player's class can wear it.
    Item GetSameItemInPlayer(const XUserItem& item) const;

    // --- What the server has done with them ---
    void TakeOnEquip(uint64_t guid, int location);
    void TakeOffEquip(uint64_t guid);
    static bool IsGemLocation(int location); // outside the boxes
    // For so many milliseconds, nothing of that group in the bag can be used.
    void doCoolItems(uint8_t groupID, int nTime);
    // --- Order: XItemManagerOrder.cpp ---
    // Sorts a box and asks the server to merge what fits together.
    void doTidyBag(int boxType);
    // Of one stack dropped on another one in the main player's boxes; the server merges them.
    static void CharSwapItem(int srcType, int srcIndex, int targetType, int targetIndex);

    // --- Selling: XItemManagerSale.cpp ---
    bool CanSellItem(int boxType, int pos) const;
    void AutoSellBagItem();
    void ChangeRecalaimSele(int slot); // marks it for the sale, or no longer
    void DoRecalaimHandle();           // sells what is marked

    // Offers the first gift of the bag that has to be opened in time.
    bool CheckHasGiftItem() const;

    // In the middle of the screen. "%s" in the text stands for the thing's name.
    static void ShowNotice(int textId, const XCfgItem& thing);

private:
    std::span<const Item> In(int boxType) const;
    std::span<const Item> OpenPlaces(int boxType) const;
    uint32_t Find(int boxType, uint64_t guid) const; // beyond all slots when it isn't there

    std::array<Item, 244> m_items;
};

} // namespace client
