// Whether the player may use or wear a thing, and whether that would be better.
#include <algorithm>

#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/items/FightPower.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/TextParts.h"
#include "tables/ItemType.h"
#include "tables/XCfgBuff.h"
#include "tables/XCfgItemUpgrade.h"

namespace client {

namespace {

using Item = ItemFunc::Item;

constexpr int needsVocationText = 4021, needsLevelText = 4022, needsCircleText = 4023;
constexpr int upToLevelText = 4043, upToCircleText = 4044;
constexpr int needsEquipCircleText = 11383, circleWord = 404;
constexpr int circleNames = 13202; // and the vocation
constexpr std::string_view between = "、";
// Stands for a missing upper limit. Here 0 is a real limit, unlike in UseLevel, where 0 means that
// no level is needed.
constexpr int noLimit = -1;

// Why not, one reason behind the other. Nothing is written when nobody will read it.
class Refusal {
public:
    explicit Refusal(bool isTold) : m_isTold(isTold) {}

    bool IsGiven() const { return m_isGiven; }
    void Add(int text, std::string_view value) {
        // Set before the early return, so the verdict is right even when no words are collected.
        m_isGiven = true;
        if (!m_isTold)
            return;
        constexpr std::string_view place = "$VALUE$";
        // Format has filled {0} where a text has it. The other texts still hold $VALUE$, whose
        // first occurrence is replaced below.
        std::string reason = XStringManager::SP().Format(text, value); // some texts have {0} instead
        if (size_t found = reason.find(place); found != reason.npos)
            reason.replace(found, place.size(), value);
        if (!m_words.empty())
            m_words += between;
        m_words += reason;
    }
    void Add(int text, int value) { Add(text, m_isTold ? std::to_string(value) : std::string()); }
    void Tell() const {
        // The words are empty both when nothing was refused and when nobody is to be told, so
        // callers needn't ask before calling this. The free function needs its namespace, because
        // this method hides its name.
        if (!m_words.empty())
            client::Tell(ENotice_Type::ENoitce_Type_CenterRight, m_words);
    }

private:
    bool m_isTold;
    bool m_isGiven = false;
    std::string m_words;
};

int OwnVocation() {
    return ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
}
int OwnCircle() {
    return ask::ownAttribute(EPD::PROP_ACTOR_CIRCLE);
}
int OwnLevel() {
    return ask::ownAttribute(EPD::PROP_CREATURE_LEVEL);
}

bool IsForHim(const XCfgItem& row) {
    // A vocation of 0 means that the thing is for all classes.
    return row.UseVocation() == 0 || row.UseVocation() == OwnVocation();
}

void CheckUpperLimits(const XCfgItem& row, int circle, int level, Refusal& refusal) {
    int maxCircle = row.MaxUseCircle(), maxLevel = row.MaxUseLevel();
    // With both limits, circle and level form one rank in which the circle counts first. For
    // circle 2 and level 80, circle 1 at level 200 and circle 2 at level 80 pass; circle 2 at
    // level 81 and circle 3 at level 1 are refused, with both limits told.
    if (maxCircle != noLimit && maxLevel != noLimit) {
        if (circle < maxCircle || (circle == maxCircle && level <= maxLevel))
            return;
        refusal.Add(upToCircleText, maxCircle);
        refusal.Add(upToLevelText, maxLevel);
    } else if (maxLevel != noLimit && (circle > 0 || level > maxLevel)) {
        // With a level limit alone, any circle above 0 is already beyond it: a limit of 80 refuses
        // circle 1 at level 10.
        refusal.Add(upToLevelText, maxLevel);
    } else if (maxCircle != noLimit && circle > maxCircle) {
        refusal.Add(upToCircleText, maxCircle);
    }
}

// "2 Circle Warlord", as his class calls it when the thing is for all.
std::string CircleTitle(const XCfgItem& row) {
    const XStringManager& texts = XStringManager::SP();
    int circle = row.EquipCircle(), vocation = row.UseVocation() != 0 ? row.UseVocation() : OwnVocation();
    // Each class has its own text, at circleNames plus its vocation, with the names of its circles
    // between commas and the circle as index. Circle 2 takes the third name; a circle past the end
    // of the list gets the number and the word alone.
    std::vector<std::string_view> names = SplitAt(texts.GetString(circleNames + vocation), ",");
    std::string title = std::to_string(circle) + std::string(texts.GetString(circleWord));
    return static_cast<size_t>(circle) < names.size() ? title + std::string(names[static_cast<size_t>(circle)]) : title;
}

// A circle above the one that it takes makes up for any level.
bool CanWear(const XCfgItem& row, int circle, int level, bool isTold) {
    Refusal refusal(isTold);
    // Only the first failing check gives a reason. For circle 2 and level 80, circle 3 at level 1
    // may wear it, circle 2 at level 79 lacks the level, and circle 1 at level 200 lacks the
    // circle.
    if (!IsForHim(row)) {
        refusal.Add(needsVocationText, isTold ? XUtil::GetVocationName(row.UseVocation()) : std::string());
    } else if (circle < row.EquipCircle()) {
        refusal.Add(needsEquipCircleText, isTold ? CircleTitle(row) : std::string());
    } else if (circle == row.EquipCircle() && row.UseLevel() != 0 && level < row.UseLevel()) {
        refusal.Add(needsLevelText, row.UseLevel());
    }
    refusal.Tell();
    return !refusal.IsGiven();
}

// `key` tells of a buff's row what the potion and what he carries must share.
template <class Key>
bool CarriesBuffOf(uint32_t itemId, Key key) {
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(itemId);
    const XMainPlayer* player = XMainPlayer::Get();
    // Only for this type are the attribute values read as ids of buffs. Other types, unknown kinds
    // and a missing player answer false.
    if (!row || row->ItemType() != ItemType::itMedicaments || !player)
        return false;
    std::vector<int> given;
    // The table keeps the ids as floats, hence the cast before the lookup.
    for (float id : row->AttrValues()) {
        const XCfgBuff* buff = XCfgBuffMgr::SP().GetConfig(static_cast<int>(id));
        given.push_back(buff ? key(*buff) : 0);
    }
    return std::ranges::any_of(player->BuffOper().BuffList(), [&](const XBuffOper::Buff& carried) {
        const XCfgBuff* buff = carried->CfgBuff();
        return buff && std::ranges::find(given, key(*buff)) != given.end();
    });
}

} // namespace

// --- May he use it ---

bool ItemFunc::GetCanUseUseItem(const Item& item, bool bOutput) {
    return GetCanUseUseItem(item, OwnVocation(), OwnCircle(), OwnLevel(), bOutput);
}

bool ItemFunc::GetCanUseUseItem(const Item& item, int, int nCircle, int nLevel, bool bOutput) {
    // `Reason` is shared by all checks, so it is reset first, lest the result of an earlier one
    // remain.
    Reason = CanotEquipReason::Other;
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!row)
        return false;
    // Gear goes by its EquipCircle and hears one reason. Everything else goes by UseCircle and the
    // upper limits, and its reasons are gathered into one message.
    if (item->isEquipment())
        return CanWear(*row, nCircle, nLevel, bOutput);
    Refusal refusal(bOutput);
    if (nCircle < row->UseCircle())
        refusal.Add(needsCircleText, row->UseCircle());
    // Here a higher circle doesn't make up for the level, unlike in CanWear. For circle 2 and
    // level 80, a player of circle 1 and level 50 hears both reasons.
    if (row->UseLevel() != 0 && nLevel < row->UseLevel())
        refusal.Add(needsLevelText, row->UseLevel());
    CheckUpperLimits(*row, nCircle, nLevel, refusal);
    refusal.Tell();
    return !refusal.IsGiven();
}

bool ItemFunc::GetCanEquip(const Item& item, bool bOutput, int circle) {
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    // Only the circle can be given by the caller, with -1 for the player's own; vocation and level
    // are his in any case. Whether the thing is gear at all isn't asked.
    return row && CanWear(*row, circle == -1 ? OwnCircle() : circle, OwnLevel(), bOutput);
}

bool ItemFunc::CheckPlayerPropertyEnough(const Item& item) {
    // Four zeros are set before anything can return, so a null item leaves no shortfall of an
    // earlier thing behind.
    needData.assign(4, 0);
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!row)
        return false;
    // The order is that of `needData`, whose readers go by the index.
    const std::pair<int, uint32_t> needs[] = {{EPD::PROP_ACTOR_PHYSIC, row->EquipPhysic()},
                                              {EPD::PROP_ACTOR_BRAIN, row->EquipBrain()},
                                              {EPD::PROP_ACTOR_SPRIT, row->EquipSprit()},
                                              {EPD::PROP_ACTOR_QUICK, row->EquipQuick()}};
    // Counted in 64 bits, as the needs are unsigned and the difference may be negative: a need of
    // 100 against 80 gives 20, one of 50 against 80 gives -30 and so 0.
    for (size_t i = 0; i < std::size(needs); ++i)
        needData[i] = std::max<int64_t>(0, int64_t{needs[i].second} - ask::ownAttribute(needs[i].first));
    return std::ranges::any_of(needData, [](int64_t missing) { return missing > 0; });
}

bool ItemFunc::CanUseItem(const XCfgItem* row) {
    return row && CanUseItem(row->UseCircle(), row->UseLevel());
}

bool ItemFunc::CanUseItem(int circle, int level) {
    // Both have to suffice on their own, and upper limits and vocation aren't looked at, so this
    // is a coarser check than GetCanUseUseItem.
    return OwnCircle() >= circle && OwnLevel() >= level;
}

bool ItemFunc::HasItemBuff(uint32_t itemid) {
    return CarriesBuffOf(itemid, [](const XCfgBuff& buff) { return static_cast<int>(buff.Group()); });
}

bool ItemFunc::HasItemBuffId(uint32_t itemid) {
    return CarriesBuffOf(itemid, [](const XCfgBuff& buff) { return buff.Id(); });
}

// --- Which is better ---

int ItemFunc::CompareEquipPower(const Item& srcItem, const Item& tarItem) {
    // So 0 means equal, the very same thing, or nothing to compare.
    if (!srcItem || !tarItem || srcItem->series == tarItem->series)
        return 0;
    int source = srcItem->getPowerValue(), target = tarItem->getPowerValue();
    // Gives the sign without a subtraction of the powers: 300 against 200 is 1 - 0 = 1, 200
    // against 300 is 0 - 1 = -1.
    return (source > target) - (source < target);
}

int ItemFunc::CompareEquip(const Item& srcItem) {
    const XCfgItem* row = srcItem && srcItem->isEquipment() ? srcItem->CfgItem() : nullptr;
    if (!row || !IsForHim(*row))
        return 0;
    Item worn = OwnItems().GetEquipByType(row->ItemType());
    return worn ? CompareEquipPower(srcItem, worn) : 1;
}

bool ItemFunc::GetItemCanUpgrade(const Item& item) {
    if (!item || !item->CfgItem())
        return false;
    const XCfgItemUpgrade* upgrade = XCfgItemUpgradeMgr::SP().GetConfig(item->wItemId);
    if (!upgrade) {
        Helper::LogWarningFormat("get item upgrade config error,ID:{0}", item->wItemId);
        return false;
    }
    // It can't be its own material.
    bool isInBag = OwnItems().GetItemByGUID(item->series) != nullptr;
    auto has = [&](uint32_t material, int64_t count) {
        // The bool adds one when the thing itself would be counted: if 3 of its own kind are
        // needed, he must have 4.
        return OwnItems().GetItemCountByDataID(material) >= count + (isInBag && material == item->wItemId);
    };
    uint32_t first = upgrade->MaterialID(), second = upgrade->Material2ID();
    if (first != 0 && !has(first, upgrade->MaterialNum()))
        return false;
    // A material of 0 means that none is needed. When both are of one kind, their numbers are
    // added: 3 and 2 take 5 pieces, while separate checks would be content with 3. The sum is made
    // in 64 bits so that it can't wrap.
    return second == 0 ||
           has(second, int64_t{upgrade->Material2Num()} + (second == first ? upgrade->MaterialNum() : 0));
}

float ItemFunc::GetAttrFight(int job, const XCfgAttrID& cfgAttr, float attrValue) {
    return AttrFight(job, cfgAttr, attrValue);
}

float ItemFunc::GetBasicFightPower(uint32_t index, int job) {
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(index);
    // Goes by the row of the kind alone, so the stars or legend attributes of a particular thing
    // don't count. An unknown kind gives 0.
    return row ? FightPowerOf(job, row->AttrTypes(), row->AttrValues(),
                              "CfgItem getPowerValue Length Not Enough ItemId:", static_cast<int>(index))
               : 0;
}

} // namespace client
