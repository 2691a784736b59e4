// Encouragement can be bought once in each dungeon, and lasts to its end, also beyond the player's own.
#include <algorithm>

#include "protocol/FuBen.h"
#include "sandbox/systems/activities/Dungeon.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/world/Calendar.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgFightEncourge.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int interval = 2; // seconds

bool IsFor(const XCfgFightEncourge& offer, int dungeon) {
    return std::ranges::any_of(offer.fubenId(), [dungeon](int id) { return id == dungeon; });
}

// The visit keeps the index of each offer and not its effect, so two offers with the same effect
// are still bought separately.
bool IsBought(const DungeonVisit& visit, const XCfgFightEncourge& offer) {
    return std::ranges::find(visit.shouts, offer.index()) != visit.shouts.end();
}

bool PayFor(Session& session, const XCfgFightEncourge& offer) {
    constexpr int yuanbao = 3;
    if (offer.costType() != yuanbao)
        return Pay(session, eMoneyType::mtCoin, offer.cost());
    // Bound yuanbao goes first, and the other kind is touched only if that fails. Each call asks
    // for the whole cost, so it isn't split between the two.
    return Pay(session, eMoneyType::mtBindYuanbao, offer.cost()) || Pay(session, eMoneyType::mtYuanbao, offer.cost());
}

void Encourage(World& world, Player& player, const DungeonVisit& visit, const XCfgFightEncourge& offer) {
    // Lasts as long as the visit: 200 seconds if bought with 200 left, and 80 if given again with
    // 80 left. At least one second, in case the time is already over.
    world.AddBuff(player, offer.buffId(), static_cast<double>(std::max<int64_t>(visit.SecondsLeft(), 1)));
}

const Request<CFuBenFightEncourgeReq> g_buy([](Session& session, const CFuBenFightEncourgeReq& request) {
    DungeonVisit& visit = VisitOf(*session.player);
    const XCfgFightEncourge* offer = XCfgFightEncourgeMgr::SP().GetConfig(request.index);
    // All of this is checked before he pays, so a second request for the same offer costs him
    // nothing.
    if (!offer || !IsFor(*offer, visit.dungeon) || IsBought(visit, *offer))
        return;
    if (!PayFor(session, *offer))
        return session.IsTold("You can't afford that.");
    // Noted once it is paid for and before the list goes out again, so that the list shows it as
    // bought.
    visit.shouts.push_back(offer->index());
    Encourage(session.world, *session.player, visit, *offer);
    OfferEncouragement(session, visit);
});

// Death takes all effects away, but not what he has paid for.
const Joins g_again(when::step, [](World& world) {
    if (!IsTimeFor(world, interval))
        return;
    world.ForPlayed([&](const Place&, Player& player) {
        const DungeonVisit& visit = VisitOf(player);
        for (int index : visit.shouts) {
            const XCfgFightEncourge* offer = XCfgFightEncourgeMgr::SP().GetConfig(index);
            // Given again only when the effect is missing; one that still runs is left alone. An
            // offer that the table no longer has is passed over.
            if (visit.dungeon && offer &&
                std::ranges::find(player.buffs, offer->buffId(), &Buff::id) == player.buffs.end())
                Encourage(world, player, visit, *offer);
        }
    });
});

} // namespace

// What he has already bought stays in the list, marked by isTop.
void OfferEncouragement(Session& session, const DungeonVisit& visit) {
    std::vector<SFuBenFightEncourgeOpenResq::data_t> offers;
    for (const XCfgFightEncourge& offer : XCfgFightEncourgeMgr::SP().Rows()) {
        if (IsFor(offer, visit.dungeon))
            offers.push_back({.index = offer.index(), .isTop = IsBought(visit, offer)});
    }
    session.Send(SFuBenFightEncourgeOpenResq{.data = offers});
}

// Has to run while the visit still names what was bought. The effects aren't removed here: their
// end is set to now, a moment on the world's clock like the one that TellDungeon passes.
void EndEncouragement(Player& player, const DungeonVisit& visit, double now) {
    for (int index : visit.shouts) {
        const XCfgFightEncourge* offer = XCfgFightEncourgeMgr::SP().GetConfig(index);
        for (Buff& buff : player.buffs) {
            if (offer && buff.id == offer->buffId())
                buff.end = now;
        }
    }
}

} // namespace sandbox
