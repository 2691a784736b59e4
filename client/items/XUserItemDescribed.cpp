// What scripts see of a thing.
#include "client/items/ScriptRows.h"
#include "client/items/XUserItem.h"
#include "tables/XCfgStrengthen.h"

namespace client {

std::shared_ptr<XLuaRow> BaseUserItem::ScriptCfgItem() const {
    return MakeScriptRow(XCfgItemMgr::SP(), CfgItem());
}
// Takes only the row's "Index" and writes it to wItemId; other changes a script made to the row
// are not carried over. A row for which RowOf finds nothing leaves wItemId as it was. The index
// has to fit 16 bits, since the cast keeps no more.
void BaseUserItem::SetScriptCfgItem(const std::shared_ptr<XLuaRow>& row) {
    if (const XCfgItem* kind = RowOf(XCfgItemMgr::SP(), row, "Index"))
        wItemId = static_cast<uint16_t>(kind->Index());
}
// The level is the one GetItemStrongLevel gives, so a script gets the row of the capped level and
// not that of the raw btStrong.
XUserItem::ScriptRow XUserItem::ScriptStrengthenCfg() const {
    return MakeScriptRow(XCfgStrengthenMgr::SP(), GetStrengthenCfg());
}

DESCRIBE(BaseUserItem) {
    FIELD(IntValueBase);
    FIELD(series);
    // A second script name for the member bound on the line above: both names reach the same
    // value, so a change of its type touches both.
    self.Field<&BaseUserItem::series>("GUID");
    self.Property<&BaseUserItem::LuaGUID>("LuaGUID");
    FIELD(wItemId);
    FIELD(ItemIndex);
    PROPERTY(CfgItem, ScriptCfgItem, SetScriptCfgItem);
    // Scripts may use either name, CfgItem or mCfgItem. Both go through the same getter and
    // setter, so a write through one shows through the other.
    PROPERTY(mCfgItem, ScriptCfgItem, SetScriptCfgItem);
}

DESCRIBE(XUserItem) {
    self.Constructor<>();
    // A script can make an item empty or from a 16-bit number, and the number's type picks the
    // constructor.
    self.Constructor<uint16_t>();

    // --- The record ---
    FIELD(btQuality);
    FIELD(btStrong);
    FIELD(starLevel);
    FIELD(suitLevel);
    FIELD(wDura);
    FIELD(wDuraMax);
    FIELD(time);
    FIELD(wHoles);
    FIELD(smithAttrs);
    FIELD(legendAttrs);
    FIELD(locksmith);
    FIELD(initAttrs);
    FIELD(btCount);
    FIELD(btFlag);
    FIELD(btLuck);
    FIELD(btSmithCount);
    FIELD(btDeportId);
    FIELD(btHandPos);
    FIELD(btSharp);
    FIELD(btReserve);
    FIELD(btStrongExp);
    FIELD(btBless);
    FIELD(wStrongTimes);
    FIELD(godequiplv);
    FIELD(diamonlv);
    FIELD(messieurlv);
    FIELD(tyrantlv);
    FIELD(extpamar1);
    FIELD(extpamar2);
    FIELD(extpamar3);
    FIELD(extpamar4);
    FIELD(IsNewItem);
    // An alias of IsNewItem. Keep both names as long as scripts use them, since a script's names
    // are looked up by this text.
    self.Field<&XUserItem::IsNewItem>("bIsNewItem");
    FIELD(CDEndTick);
    FIELD(ReclaimFlag);
    // The script name differs from the C++ one: "Init" leads to ScriptInit, so overloads of Init
    // in C++ are not reached from here.
    self.Method<&XUserItem::ScriptInit>("Init");
    METHOD(GetData);
    METHOD(GetDataStr);
    METHOD(InitByStr);
    METHOD(CopyData);
    METHOD(Clone);
    METHOD(Reset);

    // --- What is shown ---
    self.Property<&XUserItem::Name>("Name");
    self.Property<&XUserItem::Color>("Color");
    self.Property<&XUserItem::IsBinding>("IsBinding");
    self.Property<&XUserItem::IsVocation>("IsVocation");
    // Unlike the properties around it, this one names a setter too, so a script's write to
    // ItemCount runs SetItemCount.
    PROPERTY(ItemCount, ItemCount, SetItemCount);
    self.Property<&XUserItem::MaxPileCount>("MaxPileCount");

    // --- Kinds ---
    METHOD(isEquipment);
    METHOD(isBaseEquipment);
    METHOD(isPlayerEquip);
    METHOD(isTeShuEquip);
    METHOD(isDiamond);
    METHOD(IsSoulEquip);
    METHOD(isRadeEquip);
    METHOD(isAlmirah);
    METHOD(isAchieveXunZhang);
    METHOD(isMine);
    METHOD(isDiamondFragment);
    METHOD(isMedicament);
    METHOD(IsExpJade);

    // --- Sockets ---
    METHOD(GemID);
    METHOD(GetGemID);
    METHOD(GetGemNum);
    METHOD(AddGem);
    METHOD(RemoveGem);
    METHOD(RemoveGemAll);
    METHOD(IsInlayGem);

    // --- What it can do, and its attributes ---
    METHOD(GetItemMaxStrongLevel);
    METHOD(GetItemStrongLevel);
    self.Method<&XUserItem::ScriptStrengthenCfg>("GetStrengthenCfg");
    METHOD(CanSell);
    METHOD(IsWorked);
    METHOD(IsCanStrengthen);
    METHOD(IsCanDecompose);
    METHOD(IsCanUse);
    METHOD(GetAttrID);
    // Three C++ functions share this script name, so each is picked by its full signature. The
    // first reads packed words, the other two search the item's table row by type. A changed
    // signature in the class must be changed here too.
    OVERLOAD(GetAttrValue, uint32_t(XUserItem::*)(const AttrWords&, int) const);
    OVERLOAD(GetAttrValue, bool(XUserItem::*)(int, float&) const);
    OVERLOAD(GetAttrValue, float(XUserItem::*)(int) const);
    METHOD(GetAttrFloatValue);
    METHOD(GetAttrFloatValueByType);
    METHOD(GetLegendAttrValue);
    METHOD(GetWashfineAttrValue);
    METHOD(GetStoneAttrValue);
    // The same pair as above for strengthening: one form reports success and fills a float, the
    // other returns the value itself, with -1 when the type is not found.
    OVERLOAD(GetStrongAttrValue, bool(XUserItem::*)(int, const ScriptRow&, uint8_t, float&) const);
    OVERLOAD(GetStrongAttrValue, float(XUserItem::*)(int, const ScriptRow&, uint8_t) const);

    // --- Power ---
    self.Method<&ScriptAttrFight>("GetAttrFight");
    METHOD(GetBasicFightPower);
    METHOD(GetStrongFightPower);
    METHOD(GetLengueFightPower);
    METHOD(GetSmithFightPower);
    METHOD(GetHolesFightPower);
    METHOD(GetFightPower);
    METHOD(getPowerValue);
}

DESCRIBE_ENUM(EItem_Quality) {
    MEMBER(EITEM_QUALITY_INVALID);
    MEMBER(EITEM_QUALITY_WHITE);
    MEMBER(EITEM_QUALITY_BLUE);
    MEMBER(EITEM_QUALITY_PURPLE);
    MEMBER(EITEM_QUALITY_ORANGE);
    MEMBER(EITEM_QUALITY_RED);
    MEMBER(EITEM_QUALITY_PINK);
    MEMBER(EITEM_QUALITY_NUM);
}

} // namespace client
