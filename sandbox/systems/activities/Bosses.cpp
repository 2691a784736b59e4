// When the bosses of the table Boss return. Their clients count on from there.
#include "sandbox/systems/activities/Bosses.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "protocol/Boss.h"
#include "sandbox/systems/activities/Dungeon.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/world/Calendar.h"
#include "tables/XCfgBoss.h"
#include "tables/XCfgRefreshMonster.h"

namespace sandbox {

namespace {

using namespace client;

// Kept once for the whole world, since Of<Slayers>() is asked without a player's number. Everybody
// is therefore told the same name.
struct Slayers {
    std::map<int, std::string> names; // by boss, of the last one
    static void Describe(engine::ClassBuilder<Slayers>& self);
};

DESCRIBE(Slayers) {
    FIELD(names);
}

// The row of RefreshMonster with both the boss's EntityID and its scene, or null. Callers compare
// the pointer itself with a monster's spawn, so it stands for the identity of the boss in its
// place.
const XCfgRefreshMonster* SpawnOf(const XCfgBoss& boss) {
    auto rows = XCfgRefreshMonsterMgr::SP().Where<&XCfgRefreshMonster::EntityId>(static_cast<int>(boss.EntityID()));
    auto row = std::ranges::find(rows, boss.SceneId(), &XCfgRefreshMonster::SceneId);
    return row == rows.end() ? nullptr : *row;
}

// By the world's clock; for one who is there, when he came.
double ReturnOf(const World& world, const XCfgBoss& boss) {
    const Place* place = world.Standing(boss.SceneId());
    if (!place)
        return 0; // since the world began
    const XCfgRefreshMonster* spawn = SpawnOf(boss);
    // One who waits to return goes before one who stands there. At world time 1000, an entry for
    // 1300 gives 1300 and later a countdown of 300; one who came at 900 gives 900, and so -100.
    for (auto [time, row] : place->returning) {
        if (row == spawn)
            return time;
    }
    for (const Monster* monster : place->monsters) {
        if (monster->spawn == spawn && !monster->isGone)
            return monster->cameAt;
    }
    return 0;
}

// One beyond his level is away until the end of his visit to a dungeon (Dungeon.cpp).
bool StaysAwayFrom(const Player& player, const XCfgBoss& boss, int64_t returnsAt) {
    // Needs a boss for whom SpawnOf finds a row, which callers check beforehand. If the visit ends
    // at 5000, a boss of level 60 due at 5000 is away for a player of level 50, but one due at
    // 4990 is only slain and counts down as usual.
    const DungeonVisit& visit = VisitOf(player);
    return visit.dungeon != 0 && player.place == boss.SceneId() && SpawnOf(boss)->EntityLevel() > player.level &&
           returnsAt >= visit.ends;
}

// Both say the same moment on two clocks: seconds comes from the world's time, and time adds it to
// Now().
struct Return {
    int seconds;   // from now on; below 0 for one who is there
    uint64_t time; // since 1970
};
Return NextFor(const Player& player, const World& world, const XCfgBoss& boss) {
    // As a uint64_t this is the largest value there is. It replaces the time alone; seconds still
    // holds the real number.
    constexpr uint64_t withoutCountdown = -1;
    // Rounded up, so that the time told isn't before the real return: 299.2 becomes 300.
    // StaysAwayFrom relies on this when it compares with the end of the visit.
    auto seconds = static_cast<int>(std::ceil(ReturnOf(world, boss) - world.Time()));
    int64_t time = Now() + seconds;
    return {seconds, StaysAwayFrom(player, boss, time) ? withoutCountdown : static_cast<uint64_t>(time)};
}

// Empty when nobody has slain him yet. The view points into the map's own string, so use it before
// that entry changes.
std::string_view SlayerOf(const Player& asks, const XCfgBoss& boss) {
    const auto& names = asks.state->Of<Slayers>().names;
    auto slayer = names.find(boss.BossId());
    return slayer == names.end() ? std::string_view() : slayer->second;
}

const Request<CBossRequestBossInfo> g_ask([](Session& session, const CBossRequestBossInfo&) { SendBosses(session); });
const Joins g_returned(when::returned, [](World&, Player& player) { SendBosses(*Session::Of(player)); });

// Worked out anew for each player, because the countdown depends on his level and on his visit to
// a dungeon.
void TellAll(World& world, const XCfgBoss& boss) {
    world.ForPlayed([&](const Place&, const Player& player) {
        Return next = NextFor(player, world, boss);
        Session::Of(player)->Send(SBosssSendBossStateChange{.nBossId = boss.BossId(),
                                                            .nMonsterId = static_cast<int32_t>(boss.EntityID()),
                                                            .nFlushTime = next.seconds,
                                                            .killerName = SlayerOf(player, boss),
                                                            .nFlushLongTime = next.time});
    });
}

const Joins g_falls(when::killed, [](World& world, Player& player, const Monster& monster) {
    if (!monster.spawn)
        return;
    // A place can have several bosses, so the spawn decides which of them fell. The name is noted
    // before TellAll, which reads it for its message.
    for (const XCfgBoss* boss : XCfgBossMgr::SP().Where<&XCfgBoss::SceneId>(monster.place)) {
        if (SpawnOf(*boss) != monster.spawn)
            continue;
        player.state->Of<Slayers>().names[boss->BossId()] = player.name;
        TellAll(world, *boss);
    }
});

// Without a fight.
std::string Respawn(GameServer& server, const Command::Words& words) {
    const XCfgBoss* boss = XCfgBossMgr::SP().GetConfig(ReadNumber<int>(words, 0));
    const XCfgRefreshMonster* spawn = boss ? SpawnOf(*boss) : nullptr;
    // This catches both an unknown number and a boss without a spawn in his scene, either of which
    // would break the calls below.
    if (!spawn)
        throw std::invalid_argument("there is no such boss");
    World& world = server.Part<Sessions>().world;
    world.LetReturn(boss->SceneId(), *spawn, ReadNumber<int>(words, 1));
    TellAll(world, *boss);
    return "";
}

const Command g_respawn("respawn", "BOSS SECONDS", "send a boss away for so long; below 0 he came so long ago",
                        Respawn);

} // namespace

// Looks only among those who wait to return, so a boss who still stands there gives false.
bool HurryBoss(World& world, int place, int monster, double seconds) {
    auto bosses = XCfgBossMgr::SP().Where<&XCfgBoss::SceneId>(place);
    auto boss = std::ranges::find(bosses, static_cast<uint32_t>(monster), &XCfgBoss::EntityID);
    const XCfgRefreshMonster* spawn = boss == bosses.end() ? nullptr : SpawnOf(**boss);
    if (!spawn)
        return false;
    // At world time 1000 with 60 seconds, the latest is 1060: an entry for 1300 is moved to 1060,
    // one for 1050 stays and the answer is false.
    double latest = world.Time() + seconds;
    // Taken by reference, as the new time has to be written into the place's own list. TellAll
    // comes after that, since it reads the list again.
    for (auto& [time, row] : world.FindPlace(place)->returning) {
        if (row != spawn || time <= latest)
            continue;
        time = latest;
        TellAll(world, **boss);
        return true;
    }
    return false;
}

void SendBosses(Session& session) {
    std::vector<SBossSendBossInfo::BossesInfo_t> bosses;
    for (const XCfgBoss& boss : XCfgBossMgr::SP().Rows()) {
        // NextFor may look into the spawn's row, so bosses without one are left out here.
        if (!SpawnOf(boss))
            continue;
        Return next = NextFor(*session.player, session.world, boss);
        bosses.push_back({.nId = static_cast<int16_t>(boss.BossId()),
                          .leftSecondFlush = static_cast<int16_t>(next.seconds),
                          .BossId = boss.BossId(),
                          .killerName = SlayerOf(*session.player, boss),
                          .nFlushLongtime = next.time});
    }
    session.Send(SBossSendBossInfo{.BossesInfo = bosses});
}

} // namespace sandbox
