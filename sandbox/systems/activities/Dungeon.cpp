// Dungeons last for a while, and whoever slays a boss there has earned their reward. They are cleared group by group:
// automatic combat goes to the one that the server names.
#include "sandbox/systems/activities/Dungeon.h"

#include <algorithm>
#include <limits>
#include <set>

#include "engine/base/Log.h"
#include "protocol/Boss.h"
#include "protocol/FuBen.h"
#include "protocol/Misc.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/activities/Bosses.h"
#include "sandbox/systems/activities/Duels.h"
#include "sandbox/systems/activities/Prison.h"
#include "sandbox/world/Calendar.h"
#include "sandbox/world/GameData.h"
#include "tables/tagMonsterType.h"
#include "tables/XCfgBoss.h"
#include "tables/XCfgFuBen.h"
#include "tables/XCfgFubenConfig.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgRefreshMonster.h"
#include "tables/XCfgSceneConfig.h"

namespace sandbox {

using engine::Vector2;

namespace {

using namespace client;

constexpr int interval = 2;     // seconds; clients forget the group when their place has loaded
constexpr int nextAttempt = 10; // to hand over a reward for which there was no room

// By dungeon, in seconds.
struct OwnTimes {
    // A visit counts here only when it succeeds: NoteTime raises the number together with the best
    // time.
    std::map<int, int> best, visits;
    static void Describe(engine::ClassBuilder<OwnTimes>& self);
};
// One for all players. Both maps are filled together in NoteTime, so a dungeon that has a time
// also has the name that belongs to it.
struct Records {
    std::map<int, int> times;
    std::map<int, std::string> names;
    static void Describe(engine::ClassBuilder<Records>& self);
};

DESCRIBE(OwnTimes) {
    FIELD(best);
    FIELD(visits);
}
DESCRIBE(Records) {
    FIELD(times);
    FIELD(names);
}

// The table is searched by fubenId, and the first row that has it counts. Null if there is none,
// also for 0 when no row has that number.
const XCfgFuBen* RowOf(int dungeon) {
    auto rows = XCfgFuBenMgr::SP().Where<&XCfgFuBen::fubenId>(dungeon);
    return rows.empty() ? nullptr : rows.front();
}

// The type in the monsters' own table decides, not the table Boss. A monster without a row is no
// boss.
bool IsBoss(int monster) {
    const XCfgMonster* row = XCfgMonsterMgr::SP().GetConfig(monster);
    return row && row->MonsterType() == tagMonsterType::Boss;
}

// --- Who finds what there ---

bool IsFoughtFor(const Place& place, const Player& newcomer) {
    // The newcomer is left out because TellDungeon has already begun his visit before it asks.
    // Otherwise he would always seem to be joining a fight.
    return std::ranges::any_of(place.watched, [&](const Player* player) {
        return player != &newcomer && VisitOf(*player).state == DungeonVisit::Begun;
    });
}

// Bosses beyond his level, to whom automatic combat would lead him. The weakest is there for everybody.
std::vector<const XCfgRefreshMonster*> TooStrongFor(const Player& player) {
    // With bosses of levels 30, 40 and 60, a player of level 35 gets 40 and 60 back. So does one
    // of level 20: 30 is the weakest and is passed over.
    auto rows = XCfgRefreshMonsterMgr::SP().Where<&XCfgRefreshMonster::SceneId>(player.place);
    std::vector<const XCfgRefreshMonster*> bosses;
    std::ranges::copy_if(rows, std::back_inserter(bosses), [](const auto* row) { return IsBoss(row->EntityId()); });
    std::ranges::stable_sort(bosses, {}, &XCfgRefreshMonster::EntityLevel);
    // Adds 1 if there is a boss and 0 if there is none, so it doesn't step beyond the end of an
    // empty list. As the list is sorted by level, everything from the first one too strong is too
    // strong as well.
    auto weakest = bosses.begin() + !bosses.empty();
    return {std::find_if(weakest, bosses.end(), [&](const auto* row) { return row->EntityLevel() > player.level; }),
            bosses.end()};
}

// Where groups wait until they are called.
bool IsTower(int dungeon) {
    constexpr int tower = 2; // a fubenType
    const XCfgFuBen* row = RowOf(dungeon);
    return row && row->fubenType() == tower;
}
// No clock reaches it, and adding the present time leaves it infinite. That is how CallNextGroup
// can tell these groups by comparing for equality.
constexpr double untilCalled = std::numeric_limits<double>::infinity();

// Only the group that he has reached stands there, also when the server was away and all of them are back.
void LetGroupsWait(World& world, const Player& player, const DungeonVisit& visit) {
    // While he fights at group 2, group 1 is sent off for its usual time, group 3 waits to be
    // called, and group 2 stays. Once the fight is over, no group is beyond the largest int, so
    // all that stand there get their usual time.
    int reached = visit.state == DungeonVisit::Begun ? visit.group : std::numeric_limits<int>::max();
    for (const XCfgRefreshMonster* row :
         XCfgRefreshMonsterMgr::SP().Where<&XCfgRefreshMonster::SceneId>(player.place)) {
        bool isThere = std::ranges::any_of(world.Standing(player.place)->monsters, [&](const Monster* monster) {
            return monster->spawn == row && !monster->IsDead() && !monster->isGone;
        });
        if (isThere && row->Batch() != reached)
            world.LetReturn(player.place, *row, row->Batch() > reached ? untilCalled : row->Time());
    }
}

void CallNextGroup(World& world, int number) {
    // Sorted by group, so the first entry is the lowest number that waits. The set holds a row
    // once, even if several of its monsters are waiting, and so calls it once.
    std::map<int, std::set<const XCfgRefreshMonster*>> waiting;
    for (auto [time, row] : world.Standing(number)->returning) {
        if (time == untilCalled)
            waiting[row->Batch()].insert(row);
    }
    if (waiting.empty())
        return;
    for (const XCfgRefreshMonster* row : waiting.begin()->second)
        world.LetReturn(number, *row, 0);
}

// Whoever comes while others fight for their reward joins them; else all who fell are back.
void Prepare(World& world, const Player& player, const DungeonVisit& visit, bool isNew) {
    Place& place = *world.FindPlace(player.place);
    // For one who joins a fight the monsters stay as they are. Only he needs the list of bosses,
    // since nothing changed for the others.
    if (IsFoughtFor(place, player))
        return SendBosses(*Session::Of(player));
    // Only a new visit brings the fallen back; one who returns to his old visit finds them as they
    // are. It has to come before the steps below, which send some of them away again.
    if (isNew)
        world.BringBackAll(place);
    if (IsTower(visit.dungeon))
        LetGroupsWait(world, player, visit);
    for (const XCfgRefreshMonster* boss : TooStrongFor(player)) {
        // A boss whose target is in this place is in the middle of a fight, so he isn't taken away
        // from it.
        bool isFighting = std::ranges::any_of(place.monsters, [&](const Monster* monster) {
            const auto* prey = world.Find<Fighter>(monster->target);
            return monster->spawn == boss && prey && prey->place == player.place;
        });
        // He is due when the visit ends, and by that StaysAwayFrom in Bosses.cpp knows that he is
        // away and not slain. At least one second, also when the visit's time is already over.
        if (!isFighting)
            world.LetReturn(player.place, *boss, static_cast<double>(std::max<int64_t>(visit.SecondsLeft(), 1)));
    }
    // Comes last, because the list is made from the times that were just changed.
    for (const Player* other : place.watched)
        SendBosses(*Session::Of(*other));
}

// --- In and out ---

void SendHome(World& world, Player& player) {
    // Only moves him. The visit itself ends in TellDungeon, once he is in the other place. Without
    // a home he goes to the entrance of the first place.
    const DungeonVisit& visit = VisitOf(player);
    if (visit.home)
        world.Send(player, visit.home, {visit.homeX, visit.homeZ});
    else
        world.Send(player, World::firstPlace, GameData::EntranceOf(World::firstPlace));
}

const Request<CFuBenStartFuBen> g_enter([](Session& session, const CFuBenStartFuBen& request) {
    Player& player = *session.player;
    const XCfgFuBen* row = RowOf(request.fubenId);
    const XCfgFubenConfig* rules = XCfgFubenConfigMgr::SP().GetConfig(request.fubenId);
    // Both tables are needed: FuBen names the place, FubenConfig the level and how long a visit
    // lasts. The visit doesn't begin here but on arrival.
    if (!row || !rules || player.IsDead() || player.place == row->sceneId())
        return;
    if (player.level < rules->MinLevel())
        return session.IsTold("Come back at Lv.{}.", {std::to_string(rules->MinLevel())});
    session.world.Send(player, row->sceneId(), GameData::EntranceOf(row->sceneId()));
});

// Clients show the way out in the prison and where players duel, too.
const Request<CFuBenRequestQuitFuBen> g_leave([](Session& session, const CFuBenRequestQuitFuBen& request) {
    Player& player = *session.player;
    int dungeon = VisitOf(player).dungeon;
    // The number must be that of his own visit, 0 outside dungeons. With 0 the prison is asked
    // first, and if Release says yes, nothing more happens here.
    if (request.fubenId != dungeon || (!dungeon && Release(session)))
        return;
    if (dungeon || IsForDuels(player.place))
        SendHome(session.world, player);
});

// Some bosses have a place of their own, which is no dungeon.
const Request<CBossEnterGodBoss> g_enterBoss([](Session& session, const CBossEnterGodBoss& request) {
    const XCfgBoss* boss = XCfgBossMgr::SP().GetConfig(request.nBossId);
    const XCfgSceneConfig* place = boss ? XCfgSceneConfigMgr::SP().GetConfig(boss->SceneId()) : nullptr;
    if (place && !session.player->IsDead() && session.player->level >= place->MinLevel())
        session.world.Send(*session.player, boss->SceneId(), {boss->MoveX(), boss->MoveY()});
});
const Request<CBossExitGodBoss> g_leaveBoss([](Session& session, const CBossExitGodBoss&) {
    const Player& player = *session.player;
    // Bosses can stand in dungeons too. There this request does nothing, and the way out is that
    // of the dungeon.
    bool isBossPlace = !XCfgBossMgr::SP().Where<&XCfgBoss::SceneId>(player.place).empty();
    if (isBossPlace && VisitOf(player).dungeon == 0)
        SendHome(session.world, *session.player);
});

// --- How far he is ---

void SetState(Session& session, DungeonVisit& visit, int state) {
    // The visit and the client change together, so that they agree on the state.
    visit.state = state;
    session.Send(SFuBenSendFubenStateResp{.fubenId = visit.dungeon, .state = state});
}

// As much of it as he has room for; the rest waits.
void Reward(World& world, Player& player) {
    constexpr int item = 0; // kind of reward
    DungeonVisit& visit = VisitOf(player);
    const XCfgFuBen& row = *RowOf(visit.dungeon);
    // The counter moves on with i and is kept in the visit. If the second of three rewards has no
    // room, it stays at 1, and the next attempt begins there without giving the first one again.
    // Rewards of another kind are counted but not given.
    for (auto i = static_cast<size_t>(visit.rewards); i < row.reward().size(); ++i, ++visit.rewards) {
        if (row.rewardType()[i] == item && !world.Give(player, row.reward()[i], row.rewardnum()[i], row.isBind()[i]))
            return;
    }
    // Reached only when nothing is left over. Until then the state stays RewardWaits, and g_goesOn
    // tries again.
    SetState(*Session::Of(player), visit, DungeonVisit::Rewarded);
}

void NoteTime(const Player& player, int dungeon, int seconds) {
    auto& own = player.state->Of<OwnTimes>(player.id);
    auto& all = player.state->Of<Records>();
    ++own.visits[dungeon];
    // An entry that exists is left as it was. With a best of 90, a run of 120 seconds changes
    // nothing and one of 80 makes it 80; the first run of all is put in as it is.
    auto [best, isFirst] = own.best.emplace(dungeon, seconds);
    best->second = std::min(best->second, seconds);
    // Only a faster run takes the record, so with equal times the name of the earlier player
    // stays.
    if (auto record = all.times.find(dungeon); record == all.times.end() || seconds < record->second) {
        all.times[dungeon] = seconds;
        all.names[dungeon] = player.name;
    }
}

void Succeed(World& world, Player& player, DungeonVisit& visit) {
    constexpr int sunkenCrypt = 1;
    // Taken before anything else, while the visit still holds the moment at which it began.
    NoteTime(player, visit.dungeon, static_cast<int>(Now() - visit.began));
    Session& session = *Session::Of(player);
    // Set before the reward is handed over. From now on another boss that falls finds the visit no
    // longer Begun, so nobody succeeds twice in one visit; and if there is no room, this state
    // makes g_goesOn try again.
    SetState(session, visit, DungeonVisit::RewardWaits);
    if (visit.dungeon == sunkenCrypt)
        Count(player, Deed::Crypt);
    session.IsTold(RowOf(visit.dungeon)->successTip());
    session.Send(SMiscSendActivitySetFubenArrow{.isShowArrow = 1}); // to the way out
    Reward(world, player);
}

// Everybody who still fights there has his share, whoever struck first.
const Joins g_bossFalls(when::killed, [](World& world, Player&, const Monster& monster) {
    if (!IsBoss(monster.id))
        return;
    // Goes through a copy of the list, so that it can't change underfoot while Succeed is at work.
    // The first boss to fall is enough, whichever it is.
    for (Player* player : std::vector<Player*>(world.Standing(monster.place)->watched)) {
        if (DungeonVisit& visit = VisitOf(*player); visit.dungeon && visit.state == DungeonVisit::Begun)
            Succeed(world, *player, visit);
    }
});

const Request<CFuBenGetFuBenFinishLeastTime> g_records([](Session& session, const CFuBenGetFuBenFinishLeastTime&) {
    auto& all = session.player->state->Of<Records>();
    SFuBenGetFinishLeastTimeResp answer;
    std::vector<SFuBenGetFinishLeastTimeResp::fubenSpendTime_t> times;
    for (auto [dungeon, seconds] : all.times)
        times.push_back({.fubenId = dungeon, .spendTime = seconds, .name = all.names[dungeon]});
    session.Send(SFuBenGetFinishLeastTimeResp{.fubenSpendTime = times});
});
const Request<CFuBenGetFuBenMyFinishLeastTime> g_own([](Session& session, const CFuBenGetFuBenMyFinishLeastTime&) {
    const Player& player = *session.player;
    auto& own = player.state->Of<OwnTimes>(player.id);
    std::vector<SFuBenGetMyFinishLeastTime::myFinishTime_t> times;
    for (auto [dungeon, seconds] : own.best)
        times.push_back(
            {.fubenId = dungeon, .spendTime = seconds, .name = player.name, .finishTimes = own.visits[dungeon]});
    session.Send(SFuBenGetMyFinishLeastTime{.myFinishTime = times});
});

// --- What goes on by itself ---

// The first group that isn't dead; 0 is none.
int NextGroup(const Place& place) {
    // The largest int stands for nothing found and becomes 0 at the end. Living monsters of groups
    // 2, 2 and 3 give 2; those without a spawn or with group 0 don't count.
    int next = std::numeric_limits<int>::max();
    for (const Monster* monster : place.monsters) {
        if (!monster->IsDead() && monster->spawn && monster->spawn->Batch() > 0)
            next = std::min(next, monster->spawn->Batch());
    }
    return next == std::numeric_limits<int>::max() ? 0 : next;
}

const Joins g_goesOn(when::step, [](World& world) {
    if (!IsTimeFor(world, interval))
        return;
    // Gathered first and sent home afterwards, so that nobody changes places while ForPlayed is
    // still going through them.
    std::vector<Player*> late;
    world.ForPlayed([&](const Place& place, Player& player) {
        DungeonVisit& visit = VisitOf(player);
        if (!visit.dungeon)
            return;
        // In a tower the next group is called only when no living one of any group is left.
        if (NextGroup(place) == 0 && IsTower(visit.dungeon))
            CallNextGroup(world, player.place);
        // Only ever grows: between two groups NextGroup gives 0, and the visit must still know how
        // far he was. LetGroupsWait goes by it when he comes back.
        visit.group = std::max(visit.group, NextGroup(place));
        Session::Of(player)->Send(SFuBenRefreshBatch{.sceneid = player.place, .batch = NextGroup(place)});
        if (visit.SecondsLeft() <= 0)
            late.push_back(&player);
        else if (visit.state == DungeonVisit::RewardWaits && IsTimeFor(world, nextAttempt))
            Reward(world, player);
    });
    for (Player* player : late) {
        const DungeonVisit& visit = VisitOf(*player);
        // Whoever has slain the boss hasn't failed, even if part of his reward still waits. He is
        // sent home without the message.
        if (visit.state == DungeonVisit::Begun)
            player->watcher->IsTold(RowOf(visit.dungeon)->failTip());
        SendHome(world, *player);
    }
});

} // namespace

// Falls below 0 once the time is over. Where a length of time is needed, callers raise it to at
// least 0 or 1.
int64_t DungeonVisit::SecondsLeft() const {
    return ends - Now();
}

// The visit lies in the state under the player's number and not in the Player, so even a const
// Player leads to one that can be changed.
DungeonVisit& VisitOf(const Player& player) {
    return player.state->Of<DungeonVisit>(player.id);
}

// The order matters: first his home is noted, then an old visit ends, then a new one begins, and
// the place is prepared last, from the visit as it then stands.
void TellDungeon(Session& session, const Player& self) {
    constexpr uint8_t besideTheWayOut = 1;
    DungeonVisit& visit = VisitOf(self);
    int dungeon = GameData::DungeonOf(self.place);
    const XCfgFubenConfig* rules = XCfgFubenConfigMgr::SP().GetConfig(dungeon);
    if (dungeon != 0 && !rules) {
        // Without its row there is no length for the visit, so the place is treated like any
        // other, and a visit from before still ends below.
        engine::LogError("the table FubenConfig has no row {}, so place {} is no dungeon", dungeon, self.place);
        dungeon = 0;
    }
    const Character& kept = self.Kept(); // still as he was in the place from which he comes
    // Only a place outside dungeons becomes his home. Whoever goes from a town into one dungeon
    // and from there into another is still sent back to the town.
    if (kept.place && kept.place != self.place && GameData::DungeonOf(kept.place) == 0) {
        visit.home = kept.place;
        visit.homeX = kept.x;
        visit.homeZ = kept.z;
    }
    if (visit.dungeon && visit.dungeon != dungeon) {
        session.Send(SFuBenQuitInfo{.fubenId = visit.dungeon});
        session.Send(SMiscSendActivityCountDown{.type = besideTheWayOut}); // none
        // Needs the list of what he has bought, so it comes before the visit is emptied. The
        // player is looked up by his handle because self is const and his effects have to change.
        EndEncouragement(*session.world.Find<Player>(self.handle), visit, session.world.Time());
        // Everything but the home goes back to its default, and with the dungeon at 0 the next one
        // counts as new below.
        visit = {.home = visit.home, .homeX = visit.homeX, .homeZ = visit.homeZ};
    }
    if (dungeon == 0)
        return;
    // False when he comes back to the dungeon of his visit, for example after his line was broken.
    // Then the end, the group, the rewards and what he has bought all stay.
    bool isNew = visit.dungeon != dungeon;
    if (isNew) {
        // Fields that aren't named start from their defaults: group 1, no rewards taken, nothing
        // bought.
        visit = {.dungeon = dungeon,
                 .state = DungeonVisit::Begun,
                 .began = Now(),
                 .ends = Now() + rules->FbTime(),
                 .home = visit.home,
                 .homeX = visit.homeX,
                 .homeZ = visit.homeZ};
    }
    // The time may have run out while he was away. Clients are then told 0, and the next round of
    // g_goesOn sends him home.
    auto left = static_cast<int32_t>(std::max<int64_t>(visit.SecondsLeft(), 0));
    session.Send(SFuBenStartFuBen{.fubenId = dungeon});
    session.Send(SFuBenFuBenLeftTime{.leftTime = left});
    session.Send(SFuBenSendFubenStateResp{.fubenId = dungeon, .state = visit.state});
    session.Send(
        SMiscSendActivityCountDown{.seconds = left, .title = session.Translated("Time left"), .type = besideTheWayOut});
    OfferEncouragement(session, visit);
    // Comes after the visit is filled in, because it reads its state, its group and the seconds
    // left.
    Prepare(session.world, self, visit, isNew);
}

DESCRIBE(DungeonVisit) {
    FIELD(dungeon);
    FIELD(state);
    FIELD(began);
    FIELD(ends);
    FIELD(group);
    FIELD(rewards);
    FIELD(shouts);
    FIELD(revivals);
    FIELD(home);
    FIELD(homeX);
    FIELD(homeZ);
}

} // namespace sandbox
