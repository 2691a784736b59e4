/*
 * Works out what an item can do, what its attributes are worth and how much fighting power it
 * adds. Most answers start from the item's table row and fall back to 0, false or null when there
 * is none. The strengthening level is capped first, and that capped level picks the row behind the
 * strengthening power. Attributes come in two forms: paired lists of types and values in table
 * rows, and packed words on the item itself. The partial powers stay floats and are cut to an int
 * only when the total is made.
 */
#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/items/FightPower.h"
#include "client/items/XStrengthenManager.h"
#include "client/tables/XLuaRow.h"
#include "core/EPD.h"
#include "tables/XCfgStrengthen.h"
#include "tables/XCfgStrengthenConsume.h"

namespace client {

namespace {

// The sum of a list's first entries.
int SumOf(const TableList<int32_t>& list, size_t count) {
    // A count beyond the list's end adds the whole list: with {3, 2, 4}, a count of 2 gives 5 and
    // a count of 9 gives 9.
    int sum = 0;
    for (size_t i = 0; i < std::min(count, list.size()); ++i)
        sum += list[i];
    return sum;
}

// Finds a type in paired lists.
template <class Row>
bool FindAttr(const Row* row, int attrID, float& value) {
    // The value is set to 0 before the search, so a caller reads 0 and not an old number when the
    // row is null or lacks the type. The first match wins if a type is listed twice. Each type
    // needs a value at the same place in the other list.
    value = 0;
    for (size_t i = 0; row && i < row->AttrTypes().size(); ++i) {
        if (row->AttrTypes()[i] != attrID)
            continue;
        value = row->AttrValues()[i];
        return true;
    }
    return false;
}

const XCfgStrengthen* StrengtheningOf(const XUserItem::ScriptRow& cfgItem, int level) {
    uint32_t line = cfgItem ? cfgItem->op_luaIndex("StrengthenID").To<uint32_t>().value_or(0) : 0;
    return XStrengthenManager::SP().GetStrengthenCfg(0, line, static_cast<uint32_t>(level));
}

int OwnJob() {
    return ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
}

// Without its fraction. The server's attributes can add up to more than an int holds.
int Whole(float power) {
    // An int ends at 2147483647, and converting a larger float is undefined. This bound lies below
    // that and is exact as a float. The cast cuts towards zero, so 1234.5 becomes 1234 and -1.5
    // becomes -1.
    constexpr float most = 2'000'000'000;
    return static_cast<int>(std::clamp(power, -most, most));
}

} // namespace

// --- What it can do ---

int XUserItem::GetItemMaxStrongLevel() const {
    const XCfgItem* row = CfgItem();
    // A level written in the item's row wins. Only a 0 there leads on to the sum below.
    if (!row || row->MaxStrongLevel() != 0)
        return row ? row->MaxStrongLevel() : 0;
    const XCfgStrengthenConsume* step = XCfgStrengthenConsumeMgr::SP().GetConfig(btStrong);
    if (!step)
        return 0;
    // The item's level takes that many entries, its quality one more, so quality 0 still counts
    // the first entry. With item level 2 and quality 1, two entries of each list are added up.
    return SumOf(step->EquipLevel(), row->EquipLevel()) + SumOf(step->QualityLevel(), row->QualityLevel() + size_t{1});
}

int XUserItem::GetItemStrongLevel() const {
    // Strengthening above the cap doesn't count: 12 with a cap of 9 gives 9.
    return std::min(int{btStrong}, GetItemMaxStrongLevel());
}

const XCfgStrengthen* XUserItem::GetStrengthenCfg() const {
    const XCfgItem* row = CfgItem();
    if (!row)
        return nullptr;
    return XStrengthenManager::SP().GetStrengthenCfg(0, row->StrengthenID(),
                                                     static_cast<uint32_t>(GetItemStrongLevel()));
}

bool XUserItem::CanSell() const {
    const XCfgItem* row = CfgItem();
    return row && row->DenySell() == 0;
}

// The two arguments play no part; only the own character's level is compared, and an equal level
// is enough.
bool XUserItem::IsCanUse(int, int) const {
    const XCfgItem* row = CfgItem();
    return row && ask::ownAttribute(EPD::PROP_CREATURE_LEVEL) >= row->UseLevel();
}

// --- Attributes ---

uint16_t XUserItem::GetAttrID(const AttrWords& words, int index) const {
    // A word holds the type in its lowest 8 bits and the value in the 24 above. 0x00012C05 is type
    // 5 with the value 300.
    return static_cast<uint8_t>(words.At(index));
}

uint32_t XUserItem::GetAttrValue(const AttrWords& words, int index) const {
    // The cast to unsigned comes before the shift, so a word with its top bit set doesn't drag
    // sign bits into the value.
    return static_cast<uint32_t>(words.At(index)) >> 8;
}

float XUserItem::GetAttrFloatValue(const AttrWords& words, int index) const {
    return GetAttrFloatValueByType(GetAttrID(words, index), static_cast<int>(GetAttrValue(words, index)));
}

float XUserItem::GetAttrFloatValueByType(int attrID, int value) const {
    const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(attrID);
    if (!attribute)
        return 0;
    // Types shown as a percentage are stored multiplied by IntValueBase, the others as they are.
    // The cast to float comes first, so the division keeps its fraction.
    return static_cast<float>(value) / (attribute->PercentShow() ? IntValueBase : 1);
}

bool XUserItem::GetAttrValue(int attrID, float& value) const {
    return FindAttr(CfgItem(), attrID, value);
}

float XUserItem::GetAttrValue(int attrID) const {
    float value = 0;
    GetAttrValue(attrID, value);
    return value;
}

bool XUserItem::GetStrongAttrValue(int attrID, const ScriptRow& cfgItem, uint8_t strong, float& value) const {
    return FindAttr(StrengtheningOf(cfgItem, strong), attrID, value);
}

float XUserItem::GetStrongAttrValue(int attrID, const ScriptRow& cfgItem, uint8_t) const {
    float value = 0;
    // -1 stands for a type that isn't there, which keeps it apart from a value of 0.
    return FindAttr(StrengtheningOf(cfgItem, GetItemStrongLevel()), attrID, value) ? value : -1;
}

// --- Power ---

float XUserItem::GetBasicFightPower(int job) const {
    const XCfgItem* row = CfgItem();
    return row ? FightPowerOf(job, row->AttrTypes(), row->AttrValues(),
                              "XUserItem getPowerValue Length Not Enough ItemId:", wItemId)
               : 0;
}

float XUserItem::GetStrongFightPower(int job) const {
    const XCfgStrengthen* row = GetStrengthenCfg();
    return row ? FightPowerOf(job, row->AttrTypes(), row->AttrValues(),
                              "XUserItem Strong getPowerValue Length Not Enough ItemId:", wItemId)
               : 0;
}

float XUserItem::GetHolesFightPower(int job) const {
    float power = 0;
    for (uint16_t hole : wHoles) {
        // A socket with 0 is empty and is passed over, as is a gem without a table row. The power
        // comes from the gem's own lists.
        if (const XCfgItem* gem = hole ? XCfgItemMgr::SP().GetConfig(hole) : nullptr)
            power += FightPowerOf(job, gem->AttrTypes(), gem->AttrValues(),
                                  "XUserItem wHoles getPowerValue Length Not Enough ItemId:", wItemId);
    }
    return power;
}

float XUserItem::PowerOf(const AttrWords& words, int job) const {
    float power = 0;
    for (int i = 0; i < static_cast<int>(words.size()); ++i) {
        // A word whose type isn't in the attribute table adds nothing, so unused words do no harm
        // to the sum.
        if (const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(GetAttrID(words, i)))
            power += AttrFight(job, *attribute, GetAttrFloatValue(words, i));
    }
    return power;
}

int XUserItem::GetFightPower() const {
    int job = OwnJob();
    // The parts are added before the fraction is cut: 10.5 and 20.5 give 31, where cutting each
    // would give 30.
    return Whole(GetBasicFightPower(job) + GetStrongFightPower(job) + GetLengueFightPower(job) +
                 GetSmithFightPower(job) + GetHolesFightPower(job));
}

int XUserItem::getPowerValue() const {
    int job = OwnJob();
    // Only what the item has by itself counts here; strengthening, smithing and gems are left out.
    return Whole(GetBasicFightPower(job) + GetLengueFightPower(job));
}

} // namespace client
