// Worn gear that is refined in two ways: the piece itself, and the setting of its gems, which then give more.
#include "protocol/Equip.h"
#include "sandbox/systems/forge/Forge.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgJingLiang.h"

namespace sandbox {

namespace {

using namespace client;

enum Way : uint8_t { OfPiece = 1, OfGems = 2 };
// Sent to the client as a number: 0 for a failure, 1 for a success.
enum Result : uint8_t { Failed, Succeeded };

// How a way is told in the table. Each list has an entry for each level.
struct Rules {
    TableList<float> gains;
    TableList<uint32_t> materials;
    TableList<int32_t> counts, chances, addedByLuck, luckCounts; // chances in percent
    TableList<uint32_t> lucks;                                   // what one may add for a better chance
};

// The lists are matched to the fields of Rules by their position alone. Four of them share one
// type, so a swapped pair would still compile and mix up counts with chances.
Rules RulesOf(const XCfgJingLiang& row, Way way) {
    if (way == OfPiece)
        return {row.ShenBingValue(),           row.ShenBingNeedGoods(),    row.ShenBingNeedGoodsCount(),
                row.ShenBingSuccessValuePro(), row.ShenBingSuccessValue(), row.ShenBingSuccessDiamon(),
                row.ShenBingSuccessGoods()};
    return {row.BaoShiValue(),           row.BaoShiNeedGoods(),    row.BaoShiNeedGoodsCount(),
            row.BaoShiSuccessValuePro(), row.BaoShiSuccessValue(), row.BaoShiSuccessDiamon(),
            row.BaoShiSuccessGoods()};
}

// None for what can't be refined.
const XCfgJingLiang* RowOf(const Item& piece) {
    const XCfgItem* kind = XCfgItemMgr::SP().GetConfig(piece.id);
    const XCfgJingLiang* row = kind ? XCfgJingLiangMgr::SP().GetConfig(kind->ItemType()) : nullptr;
    // A piece of too low a grade is treated like one of a type that has no row.
    return row && kind->EquipLevel() >= row->NeedCircle() ? row : nullptr;
}

// What all gems that he wears give of one attribute.
float GemsGive(const Player& player, int attribute) {
    float sum = 0;
    for (const Item& piece : WornBy(player)) {
        for (int gem : piece.gems) {
            const XCfgItem* row = XCfgItemMgr::SP().GetConfig(gem);
            // Types and values are parallel lists. A gem without a row ends the loop at once,
            // because the row is tested before its size is asked for.
            for (size_t i = 0; row && i < row->AttrTypes().size(); ++i)
                sum += row->AttrTypes()[i] == attribute ? row->AttrValues()[i] : 0;
        }
    }
    return sum;
}

const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    for (const Item& piece : WornBy(player)) {
        // Pieces refined in neither way are passed over before the tables are asked.
        const XCfgJingLiang* row = piece.edge + piece.setting > 0 ? RowOf(piece) : nullptr;
        if (!row)
            continue;
        // The level is the index, so a piece refined in one way only still adds entry 0 of the
        // other. The setting multiplies what the gems of all worn pieces give, not just those in
        // this one: a gain of 0.1 with gems that give 200 adds 20.
        bonuses.Add(static_cast<size_t>(row->ShenBingType()), row->ShenBingValue()[static_cast<size_t>(piece.edge)]);
        bonuses.Add(static_cast<size_t>(row->BaoShiType()),
                    row->BaoShiValue()[static_cast<size_t>(piece.setting)] * GemsGive(player, row->BaoShiType()));
    }
});

const Request<CEquipEquipJingLiang> g_refine([](Session& session, const CEquipEquipJingLiang& request) {
    Player& player = *session.player;
    Item* piece = FindWorn(player, request.GUID);
    const XCfgJingLiang* row = piece ? RowOf(*piece) : nullptr;
    // The way is checked before it is cast below. The refusal comes last, so that only a request
    // which could go on uses it up.
    if (!row || (request.type != OfPiece && request.type != OfGems) || TakeRefusal(player))
        return;
    Rules rules = RulesOf(*row, static_cast<Way>(request.type));
    // A reference into the piece, so raising it below changes the worn piece itself.
    int& level = request.type == OfPiece ? piece->edge : piece->setting;
    auto at = static_cast<size_t>(level);
    // The lists start at level 0. With four gains the highest level is 3, and there 3 + 1 >= 4
    // ends the request.
    if (at + 1 >= rules.gains.size())
        return session.IsTold("That piece can't become any finer.");
    const Character& kept = player.Kept();
    // Luck counts only if the player wants it and this level takes any; otherwise the wish is
    // ignored and costs nothing.
    bool hasLuck = request.isUseMoney && rules.luckCounts[at] > 0;
    auto material = static_cast<int>(rules.materials[at]), luck = static_cast<int>(rules.lucks[at]);
    // Both stocks are checked before either is touched, so missing luck doesn't cost him the
    // material.
    if (kept.CountOf(material) < rules.counts[at] || (hasLuck && kept.CountOf(luck) < rules.luckCounts[at]))
        return session.IsTold("You lack something for that.");
    SpendKind(session, material, rules.counts[at]);
    if (hasLuck)
        SpendKind(session, luck, rules.luckCounts[at]);
    // A chance of 40 with 15 added by luck makes 55 percent, which is passed on as 0.55. The
    // materials are gone by now, whatever the outcome.
    int percent = rules.chances[at] + (hasLuck ? rules.addedByLuck[at] : 0);
    Result result = session.world.chance.Happens(static_cast<float>(percent) / 100) ? Succeeded : Failed;
    // A failure leaves the level as it is; it never falls.
    level += result == Succeeded ? 1 : 0;
    session.Send(SEquipEquipJingliangResult{.GUID = piece->series,
                                            .Resutl = result,
                                            .godequiplv = static_cast<uint8_t>(piece->edge),
                                            .diamonlv = static_cast<uint8_t>(piece->setting)});
    session.world.Recount(player);
});

} // namespace

} // namespace sandbox
