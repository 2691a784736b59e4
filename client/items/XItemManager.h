// The things of one character, in three boxes: his bag, what he wears, and his bank. What the server says fills it;
// windows and scripts look into it.
//
// A place counts within its box. All boxes lie one behind the other in the real slots, by which scripts know a thing.
#pragma once

#include <bit>
#include <memory>
#include <set>

#include "client/items/XUserItem.h"
#include "engine/objects/Callback.h"

namespace client {

class XItemManager;

class XItemManager : public Object {
    DESCRIBED(XItemManager, Object)

public:
    using Item = std::shared_ptr<XUserItem>;
    using Items = std::vector<Item>;

    enum EItemBoxType { BoxType_Invaid = -1, Begin = 0, Bag = 0, Equip = 1, Bank = 2, PetEquip = 3, End = 4 };
    // Things whose number others watch.
    static inline int StrengthenUpdateCostItem = 10078;
    static inline int WindGoodId = 10059;
    static inline int PromptBagFullCount = 0; // so many free cells or fewer are worth a warning

    bool IsInitBankData = false; // the bank is known

    void ClearAllData();
    void ClearAllItemData(int boxType);
    void ClearBagData() { ClearAllItemData(Bag); }

    // --- Places. Those outside a box hold nothing. ---
    static bool IsPosValid(int boxType, int pos);
    Item GetItem(uint32_t slot) const { return slot < AllItemBox.size() ? AllItemBox[slot] : nullptr; }
    Item GetItem(int boxType, int pos) const;
    // Replaces what lies there; none empties the place.
    void SetItem(int boxType, int pos, const Item& item);
    void DelItem(uint32_t slot);
    void DelItem(uint32_t slot, uint32_t num); // so many of the stack, if it has them; the last leaves a stack of 0
    // The first that is free, in the bag among the open cells; -1 is none.
    int GetEmptyPosNoPile(int boxType) const;
    int GetEmptyPosNum(int boxType) const;       // how many open cells of bag or bank are
    int GetFullSpaceCount(int boxType) const;    // cells that are open, in bag and bank
    int GetCurItemSpaceCount(int boxType) const; // that hold something
    bool IsBagFull() const;

    // Real slots: the first and the last of a box, and that of a place.
    static uint16_t GetBeginIndex(int boxType);
    static uint16_t GetEndIndex(int boxType);
    static uint16_t GetItemIndex(int boxType, uint16_t pos);
    static void GetContainerType(uint16_t slot, int& boxType, uint16_t& pos);

    // --- By its own number ---
    Item GetItemByGUID(uint64_t guid) const { return GetItem(Find(Bag, guid)); }
    Item GetEquipByGUID(uint64_t guid) const { return GetItem(Find(Equip, guid)); }
    Item GetItemByBinkGUID(uint64_t guid) const { return GetItem(Find(Bank, guid)); }
    // As scripts know it, see XUserItem::LuaGUID.
    Item GetItemByLuaGUID(double guid) const { return GetItemByGUID(std::bit_cast<uint64_t>(guid)); }
    Item GetEquipByLuaGUID(double guid) const { return GetEquipByGUID(std::bit_cast<uint64_t>(guid)); }
    // The real slot, or -1.
    int getItemIndexByGUID(int boxType, uint64_t guid) const { return static_cast<int>(Find(boxType, guid)); }
    int getItemIndexByGUID(uint64_t guid) const { return getItemIndexByGUID(Bag, guid); }
    int getEquipIndexByGUID(uint64_t guid) const { return getItemIndexByGUID(Equip, guid); }
    int GetBagPosByItem(uint64_t guid) const { return getItemIndexByGUID(Bag, guid); }
    // Out of the bag. Gives the slot, or -1.
    int DelItemByGUID(uint64_t guid);
    // Puts a new record where the old one lay, in the bag or on him.
    void UpdateItemData(const Item& item);

    // Wherever it lies; false, and -1 for both, when he hasn't got it.
    bool GetItemBoxIndex(uint64_t guid, int& box, int& index) const;

    // --- By its kind: XItemManagerKinds.cpp. The first one, or all in the order of their places. ---
    int GetItemCountByDataID(uint32_t itemID) const; // in the bag
    int GetItemCountByType(uint16_t itemType) const;
    Item GetItemByID(uint32_t itemID) const { return GetItemByID(Bag, itemID); }
    Item GetItemByID(int boxType, uint32_t itemID) const;
    Item SearchItemByID(uint32_t itemID) const; // in all boxes
    Item GetItemBySpec(const Callback<bool(uint16_t itemID)>& accepts) const;
    Items GetItemListByID(uint32_t itemID) const;
    Items GetItemListByType(uint32_t itemType) const;
    Items getBagAllEquip() const; // of the ten parts that can be strengthened
    bool IsNewItemInPack() const;
    static bool IsItemExistCheckItemId(int itemID); // in the main player's bag
    Items GetEquips() const;                        // all that he wears
    Item GetEquipByItemID(uint32_t itemID) const { return GetItemByID(Equip, itemID); }
    Item GetEquipByType(uint32_t itemType) const; // that he wears
    int GetEquipPosByType(int itemType) const;    // its real slot, or -1
    // What he wears in the place of that thing, if the main player's class can wear it.
    Item GetSameItemInPlayer(const XUserItem& item) const;
    // The main player's ten parts as far as he wears them, and what they add up to.
    static Items GetStrongEquips();
    static int GetMainPlayerStrongLv();
    static int GetMainPlayerStarCount();
    int GetMeetStrongLevCount(int nStrongLev) const; // how many have that level
    static bool HasSpecBuff(int itemId, uint16_t buffId);
    static std::string GetItemCareerName(uint32_t itemID);

    // --- What the server has done with them ---
    // Puts it on him. False, and an error in the log, when things of its type have no place there.
    bool Wear(const Item& item);
    void TakeOnEquip(uint64_t guid, int location);
    void TakeOnEquip(uint64_t guid, uint8_t, int location) { TakeOnEquip(guid, location); }
    void TakeOffEquip(uint64_t guid);
    static bool IsGemLocation(int location); // outside the boxes
    // For so many milliseconds, nothing of that group in the bag can be used.
    void doCoolItems(uint8_t groupID, int nTime);

    // --- Order: XItemManagerOrder.cpp ---
    // Sorts a box and asks the server to merge what fits together.
    void doTidyBag(int boxType);
    // The server has taken that thing out of the box. If it joined another one there, the others close its gap.
    void CloseGapOf(int boxType, uint64_t guid);
    // Below 0: x comes first.
    static int Comparison(const XUserItem& x, const XUserItem& y);
    enum ESWAP_ERROR {
        ESWAP_ERROR_OK,
        ESWAP_ERROR_OTHER,
        ESWAP_ERROR_SRC_EMPTY,
        ESWAP_ERROR_SRC_IS_NOT_EQUIP,
        ESWAP_ERROR_SLOT,
        ESWAP_ERROR_CAREER,
        ESWAP_ERROR_LEVEL,
        ESWAP_ERROR_Pet
    };
    bool IsCanPile(uint16_t srcSlot, uint16_t targetSlot, uint16_t itemCount) const;
    ESWAP_ERROR IsCanSwapItem(int srcType, uint16_t srcIndex, int targetType, uint16_t targetIndex) const;
    // Puts one stack of the bag onto another one, if they fit.
    bool SwapItem(int srcType, uint16_t srcIndex, int targetType, uint16_t targetIndex);
    // Of one stack dropped on another one in the main player's boxes; the server merges them.
    static void CharSwapItem(int srcType, int srcIndex, int targetType, int targetIndex);

    // --- Selling: XItemManagerSale.cpp ---
    bool CanSellItem(int boxType, int pos) const;
    static bool IsSoldByItself(const XUserItem& item); // plain gear, if he has set it so
    void AutoSellBagItem();
    // Marks what is of no use to him, or takes the marks back.
    void SetLevelRecalaimSele(int nLeastLevel, int nMaxLevel, bool bFlag); // the upper bound is left out
    void SetCircleRecalaimSele(int nCircle, bool bFlag);
    void SetMineRecalaimSele(bool bFlag);
    void ChangeRecalaimSele(int slot); // marks it for the sale, or no longer
    void DoRecalaimHandle();           // sells what is marked
    // What that yields of each kind of money, and last what his VIP level adds to the first. Ores count for the third.
    std::vector<int> GetSelectRecalaimVaule(const std::vector<uint8_t>& TypeArray) const;

    // --- Which is better ---
    static float GetFightPower(const XUserItem& item); // by its kind alone; 0 for gems
    static float GetBasicFightPowerById(uint16_t itemID, int job);
    bool CheckIsHigherThanMyEquip(const XUserItem& item) const; // than what the main player wears in its place
    bool IsCanFindDiamondBetter(const Item& gem) const;         // in the bag
    bool IsOfUseToMe(const XUserItem& item) const; // better than his own, or for a place where he wears nothing
    // With all that the forge has done: his power doesn't fall when he puts it on.
    bool KeepsPower(const XUserItem& item) const;

    // Offers the first gift of the bag that has to be opened in time.
    bool CheckHasGiftItem() const;

    // In the middle of the screen. "%s" in the text stands for the thing's name.
    static void ShowNotice(int textId, const XCfgItem& thing);

    SharedList<Item> AllItemBox{244}; // by real slots

private:
    std::span<const Item> In(int boxType) const;
    std::span<const Item> Usable(int boxType) const; // the cells of bag and bank that are open
    uint32_t Find(int boxType, uint64_t guid) const; // beyond all slots when it isn't there
    Items Present(int boxType) const;
    void Refill(int boxType, const Items& items); // from the first place on
    void MergeStacks(const Items& items);
    template <class Chosen>
    void Mark(bool isMarked, Chosen chosen);

    std::set<uint64_t> m_joining; // stacks that the server was asked to put onto others
};

} // namespace client
