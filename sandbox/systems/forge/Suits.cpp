// Worn gear that is forged into suits, and what a suit gives to those who wear enough of it.
#include "protocol/Equip.h"
#include "sandbox/systems/forge/Forge.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgSuit.h"
#include "tables/XCfgSuitUpCost.h"

namespace sandbox {

namespace {

using namespace client;

// Reads the suit level that a worn piece carries and turns it into bonuses, and raises that level
// on request. The forge request takes a piece one level up for goods, and the bonus pass looks up
// by level which suit the piece belongs to and counts the pieces of each. A recount follows each
// level gained, so that the new count can tell.
constexpr int ofLegend = 2, leastQuality = 3;

const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    std::map<int, int> pieces; // by suits
    for (const Item& piece : WornBy(player)) {
        const XCfgSuitUpCost* row = piece.suit > 0 ? XCfgSuitUpCostMgr::SP().GetConfig(piece.id) : nullptr;
        // A piece counts for one suit: that of legend at 2, that of history at any other level
        // above 0.
        if (row)
            ++pieces[piece.suit == ofLegend ? row->LegendId() : row->HistoryId()];
    }
    for (const auto& [id, count] : pieces) {
        const XCfgSuit* suit = XCfgSuitMgr::SP().GetConfig(id);
        for (size_t i = 0; suit && i < suit->AttrType().size(); ++i) {
            // Each attribute has a need of its own. With needs of 2, 4 and 6, five pieces give the
            // first two.
            if (count >= suit->SuitNeedNum()[i])
                bonuses.Add(suit->AttrType()[i], suit->AttrValue()[i]);
        }
    }
});

const Request<CEquipequipForge> g_forge([](Session& session, const CEquipequipForge& request) {
    Item* piece = FindWorn(*session.player, request.itemGuid);
    const XCfgSuitUpCost* row = piece ? XCfgSuitUpCostMgr::SP().GetConfig(piece->id) : nullptr;
    if (!row || TakeRefusal(*session.player))
        return;
    bool isLast = piece->suit + 1 == ofLegend;
    // Stars must exceed the present level: the first step needs one star, the second two. Nothing
    // has been spent yet.
    if (piece->suit >= ofLegend || piece->stars <= piece->suit ||
        Needed<XCfgItemMgr>(piece->id).QualityLevel() < leastQuality)
        return session.IsTold("That piece can't be forged.");
    if (!SpendKinds(session, isLast ? row->LegendCostGoods() : row->HistoryCostGoods(),
                    isLast ? row->LegendCostNum() : row->HistoryCostNum()))
        return session.IsTold("You lack something for that.");
    ++piece->suit;
    session.Send(SEquipequipForgeBack{.itemGuid = piece->series, .suitLevel = static_cast<uint32_t>(piece->suit)});
    session.world.Recount(*session.player);
});

} // namespace

} // namespace sandbox
