// What scripts see of the things that a character has.
#include "client/items/ScriptRows.h"
#include "client/items/XItemManager.h"

namespace client {

namespace {

// They ask for these, too, though there is nothing to tell.
template <auto answer, class... P>
auto Answer(P...) {
    // The value comes from the template argument and also sets the return type: false gives a
    // bool, 0 an int. The parameters only shape the signature and are ignored.
    return answer;
}

} // namespace

DESCRIBE(XItemManager) {
    using Self = XItemManager;
    // These three are static, so a change holds for every character's things, while IsInitBankData
    // and AllItemBox belong to one object.
    FIELD(PromptBagFullCount);
    FIELD(StrengthenUpdateCostItem);
    FIELD(WindGoodId);
    FIELD(IsInitBankData);
    FIELD(AllItemBox);
    METHOD(ClearAllData);
    METHOD(ClearAllItemData);
    METHOD(ClearBagData);

    // --- Places ---
    METHOD(IsPosValid);
    // The name alone would be ambiguous for an overloaded method, so the exact member type picks
    // the one that is meant, const included. A changed signature in the class has to be changed
    // here too.
    OVERLOAD(GetItem, Item(Self::*)(uint32_t) const);
    OVERLOAD(GetItem, Item(Self::*)(int, int) const);
    METHOD(SetItem);
    OVERLOAD(DelItem, void(Self::*)(uint32_t));
    OVERLOAD(DelItem, void(Self::*)(uint32_t, uint32_t));
    METHOD(GetEmptyPosNoPile);
    METHOD(GetEmptyPosNum);
    METHOD(GetFullSpaceCount);
    METHOD(GetCurItemSpaceCount);
    METHOD(IsBagFull);
    METHOD(GetBeginIndex);
    METHOD(GetEndIndex);
    METHOD(GetItemIndex);
    // Gives nothing back by return; box and place come through its two reference parameters.
    METHOD(GetContainerType);

    // --- By number ---
    METHOD(GetItemByGUID);
    METHOD(GetEquipByGUID);
    METHOD(GetItemByBinkGUID);
    // The double carries the 64 bits of the number unchanged. It isn't a numeric value, so
    // calculating with it or rounding it would name another thing.
    METHOD(GetItemByLuaGUID);
    METHOD(GetEquipByLuaGUID);
    OVERLOAD(getItemIndexByGUID, int(Self::*)(int, uint64_t) const);
    // Without a box, the search is in the bag only.
    OVERLOAD(getItemIndexByGUID, int(Self::*)(uint64_t) const);
    METHOD(getEquipIndexByGUID);
    // Gives the real slot, which for the bag is the place as well, since the bag begins at slot 0.
    METHOD(GetBagPosByItem);
    METHOD(DelItemByGUID);
    METHOD(UpdateItemData);
    METHOD(GetItemBoxIndex);

    // --- By kind ---
    METHOD(GetItemCountByDataID);
    METHOD(GetItemCountByType);
    OVERLOAD(GetItemByID, Item(Self::*)(uint32_t) const);
    OVERLOAD(GetItemByID, Item(Self::*)(int, uint32_t) const);
    METHOD(SearchItemByID);
    METHOD(GetItemBySpec);
    METHOD(GetItemListByID);
    METHOD(GetItemListByType);
    METHOD(getBagAllEquip);
    METHOD(IsNewItemInPack);
    METHOD(IsItemExistCheckItemId);
    METHOD(GetEquips);
    METHOD(GetEquipByItemID);
    METHOD(GetEquipByType);
    METHOD(GetEquipPosByType);
    METHOD(GetSameItemInPlayer);
    // This and the next two are static and tell of the main player, whichever object they are
    // asked on.
    METHOD(GetStrongEquips);
    METHOD(GetMainPlayerStrongLv);
    METHOD(GetMainPlayerStarCount);
    METHOD(GetMeetStrongLevCount);
    METHOD(HasSpecBuff);
    METHOD(GetItemCareerName);

    // --- What is done with them ---
    OVERLOAD(TakeOnEquip, void(Self::*)(uint64_t, uint8_t, int));
    METHOD(TakeOffEquip);
    METHOD(doCoolItems);
    METHOD(doTidyBag);
    METHOD(Comparison);
    METHOD(IsCanPile);
    METHOD(IsCanSwapItem);
    METHOD(SwapItem);
    METHOD(CharSwapItem);
    METHOD(CanSellItem);
    METHOD(AutoSellBagItem);
    METHOD(SetLevelRecalaimSele);
    METHOD(SetCircleRecalaimSele);
    METHOD(SetMineRecalaimSele);
    METHOD(ChangeRecalaimSele);
    METHOD(DoRecalaimHandle);
    METHOD(GetSelectRecalaimVaule);

    // --- Which is better ---
    METHOD(GetFightPower);
    METHOD(GetBasicFightPowerById);
    // A free function with a name of its own, so the name for scripts is written out.
    self.Method<&ScriptAttrFight>("GetAttrFight");
    METHOD(CheckIsHigherThanMyEquip);
    METHOD(IsOfUseToMe);
    METHOD(KeepsPower);
    METHOD(IsCanFindDiamondBetter);
    METHOD(CheckHasGiftItem);

    // After the answer come the parameter types that a script passes, so the calls are accepted
    // with their usual arguments and give the same false or 0 each time.
    self.Method<&Answer<false, uint64_t>>("IsCanStrengthen");
    self.Method<&Answer<false, uint32_t, int>>("IsCanEquipByCareer");
    self.Method<&Answer<0, Value, int>>("GetRealItemIndex");
    self.Method<&Answer<0, uint32_t, uint32_t, uint32_t, uint32_t, uint32_t>>("GetClothesModelID");
    self.Method<&Answer<0, uint32_t, uint32_t, uint32_t, uint32_t, uint32_t>>("GetWeaponModelID");
    self.Method<&Answer<0, int>>("GetFakeItemID");
}

// Scripts know both by their own names.
using EItemBoxType = XItemManager::EItemBoxType;
using ESWAP_ERROR = XItemManager::ESWAP_ERROR;

DESCRIBE_ENUM(EItemBoxType) {
    MEMBER(BoxType_Invaid);
    // Begin and Bag are both 0, so the value alone doesn't tell which name was meant.
    MEMBER(Begin);
    MEMBER(Bag);
    MEMBER(Equip);
    MEMBER(Bank);
    MEMBER(PetEquip);
    MEMBER(End);
}

// The values count up from 0, so ESWAP_ERROR_Pet is 7. A new member in the middle would shift
// those after it for scripts that compare numbers.
DESCRIBE_ENUM(ESWAP_ERROR) {
    MEMBER(ESWAP_ERROR_OK);
    MEMBER(ESWAP_ERROR_OTHER);
    MEMBER(ESWAP_ERROR_SRC_EMPTY);
    MEMBER(ESWAP_ERROR_SRC_IS_NOT_EQUIP);
    MEMBER(ESWAP_ERROR_SLOT);
    MEMBER(ESWAP_ERROR_CAREER);
    MEMBER(ESWAP_ERROR_LEVEL);
    MEMBER(ESWAP_ERROR_Pet);
}

} // namespace client
