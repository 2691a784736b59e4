// Ranks: each step up takes things out of the bag, needs some fight power, and adds what its row of XCfgTouxian says.
#include "protocol/Touxian.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/items/Belongings.h"
#include "tables/XCfgTouxian.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int firstRank = 1; // is free

// None when the table has no row for the rank that the player keeps; the code below treats that as
// having no rank yet.
const XCfgTouxian* RankOf(const Player& player) {
    return XCfgTouxianMgr::SP().GetConfig(player.Kept().rank);
}

// The rank shows in his looks and counts in his strength, so storing it, marking the looks as
// changed and recounting belong together.
void SetRank(Session& session, int rank) {
    session.player->Kept().rank = rank;
    session.player->changes |= Fighter::Looks;
    session.world.Recount(*session.player);
}

// The checks that cost nothing come first. SpendKinds stands last because it takes the things
// away, and after it nothing may refuse the step any more.
const Request<CTouxianUpTouxian> g_rise([](Session& session, const CTouxianUpTouxian&) {
    const XCfgTouxian* rank = RankOf(*session.player);
    if (!rank)
        return SetRank(session, firstRank);
    // The highest rank is the one whose next id has no row.
    if (!XCfgTouxianMgr::SP().GetConfig(rank->NextId()))
        return session.IsTold("There is no higher rank.");
    if (session.player->strength.Power() < rank->NeedFight())
        return session.IsTold("You are too weak for the next rank.");
    if (!SpendKinds(session, rank->CostItemId(), rank->CostItemCount()))
        return session.IsTold("You lack some of what the next rank takes.");
    SetRank(session, rank->NextId());
});

const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    if (const XCfgTouxian* rank = player.watcher ? RankOf(player) : nullptr) // bots only wear the sign
        bonuses.Add(rank->AttrTypes(), rank->AttrValues());
});

std::string GiveRank(Session& session, const Command::Words& words) {
    // 0 skips the look into the table, since it stands for no rank. Any other unknown number
    // throws before the player is touched.
    int rank = ReadNumber<int>(words, 0);
    if (rank != 0 && !XCfgTouxianMgr::SP().GetConfig(rank))
        throw std::invalid_argument("there is no such rank");
    SetRank(session, rank);
    return "";
}

const PlayerCommand g_rank("rank", "[WHO] RANK", "give a player another rank, or none with 0", GiveRank);

} // namespace

} // namespace sandbox
