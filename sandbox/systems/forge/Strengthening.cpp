// Worn gear that is strengthened for coins: each step brings experience, and enough of it a level.
#include "protocol/Bag.h"
#include "protocol/Equip.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/forge/Forge.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgStrengthenConsume.h"
#include "tables/XCfgStrongAttr.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int strengthens = 0; // a kind of SBagEquipEnhanceRes

// What all levels together give.
const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    uint32_t sum = 0;
    for (const Item& piece : WornBy(player))
        sum += static_cast<uint32_t>(piece.strength);
    const XCfgStrongAttr* reached = nullptr;
    for (const XCfgStrongAttr* tier :
         XCfgStrongAttrMgr::SP().Where<&XCfgStrongAttr::Vocation>(player.Kept().vocation)) {
        if (tier->StrengthenLevel() <= sum)
            reached = tier;
    }
    if (reached)
        bonuses.Add(reached->AttrTypes(), reached->AttrValues());
});

// What the first entries of a list add up to.
int SumOf(const TableList<int32_t>& list, size_t count) {
    int sum = 0;
    for (size_t i = 0; i < std::min(count, list.size()); ++i)
        sum += list[i];
    return sum;
}

int HighestLevel(const XCfgItem& row, const XCfgStrengthenConsume& step) {
    return row.MaxStrongLevel() != 0 ? static_cast<int>(row.MaxStrongLevel())
                                     : SumOf(step.EquipLevel(), row.EquipLevel()) +
                                           SumOf(step.QualityLevel(), row.QualityLevel() + size_t{1});
}

// False, and nothing changed, when it can't be.
bool Strengthen(Session& session, Item& piece) {
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(piece.id);
    const XCfgStrengthenConsume* step = XCfgStrengthenConsumeMgr::SP().GetConfig(piece.strength);
    if (!row || !step || piece.strength >= HighestLevel(*row, *step) || TakeRefusal(*session.player) ||
        !Pay(session, eMoneyType::mtCoin, step->NeedGold()))
        return false;
    session.Changes(*session.player, Fighter::Money); // at once: his next request may depend on it
    piece.strengthExperience += static_cast<int>(session.world.chance.Whole(step->AddExpMin(), step->AddExpMax()));
    if (auto needed = static_cast<int>(step->NeedExp()); piece.strengthExperience >= needed) {
        piece.strengthExperience -= needed;
        ++piece.strength;
    }
    TellChanged(session, piece);
    return true;
}

const Request<CEquipEquipOneKeyStrong> g_strengthen([](Session& session, const CEquipEquipOneKeyStrong& request) {
    Item* worn = FindWorn(*session.player, request.userGuid);
    Item* piece = worn ? worn : session.player->Kept().Find(request.userGuid);
    bool isDone = piece && Strengthen(session, *piece);
    if (isDone)
        Count(*session.player, Deed::Strengthening);
    session.Send(SBagEquipEnhanceRes{.type = strengthens, .nFlag = isDone});
    session.Send(SEquipStrengthenResp{});
});

} // namespace

} // namespace sandbox
