// Herbs are gathered, veins are dug out. Who walks, is struck or falls meanwhile gets nothing; what was taken grows
// again where it stood.
#include "protocol/Skill.h"
#include "sandbox/systems/Session.h"
#include "tables/XCfgRefreshMonster.h"

namespace sandbox {

namespace {

using namespace client;

// Begin adds the world's strikeTolerance to this.
constexpr float reach = 3;
constexpr uint8_t gatheringTakes = 3, diggingTakes = 5; // seconds

// What no table tells: monster, and the item that comes of it.
constexpr std::pair<int, int> yields[] = {{201, 41010}, {202, 41011}};

// One for each player, who therefore works at one target at a time. The times are the world's
// clock.
struct Work {
    Handle target = 0; // the herb or vein; 0 is none
    double since = 0, until = 0;
};

// Needs work under way, since it tells everybody around that something has ended. The kind is read
// from the handle, so it works even when the target itself can't be found any more.
void End(const World& world, const Player& player, bool isDone) {
    Handle target = std::exchange(player.Part<Work>().target, 0);
    if (KindOf(target) == Kind::Mine)
        Session::SendAround(world, player, SSkillEndDig{.handle = player.handle});
    else
        Session::SendAround(world, player,
                            SSkillEndGather{.handle = player.handle, .TargetHandle = target, .result = isDone});
}

void Begin(Session& session, Handle handle, Kind kind) {
    const Player& player = *session.player;
    Work& work = player.Part<Work>();
    const auto* target = session.world.Find<Monster>(handle);
    // A herb can't be dug nor a vein gathered, whatever the client asks. Asking again for the
    // target in hand is ignored, so that it doesn't start the time anew.
    if (KindOf(handle) != kind || !target || target->place != player.place || player.IsDead() ||
        work.target == handle || glm::length(target->position - player.position) > reach + World::strikeTolerance)
        return;
    // Whoever turns to another target first ends the old work with nothing; the watchers would
    // otherwise not hear of its end.
    if (work.target)
        End(session.world, player, false);
    uint8_t seconds = kind == Kind::Mine ? diggingTakes : gatheringTakes;
    work = {handle, session.world.Time(), session.world.Time() + seconds};
    if (kind == Kind::Mine)
        Session::SendAround(session.world, player,
                            SSkillStartDig{.handle = player.handle, .targetHandle = handle, .second = seconds});
    else
        Session::SendAround(session.world, player,
                            SSkillStartGather{.handle = player.handle, .TargetHandle = handle, .seconds = seconds});
}

// A target that isn't in yields is still used up, without an item. When the item can't be given,
// the work fails and the target stays for another try.
void Harvest(World& world, Place& place, Player& player, Monster& target) {
    for (auto [plant, item] : yields) {
        if (plant == target.id && !world.Give(player, item, 1))
            return End(world, player, false);
    }
    End(world, player, true);
    target.isGone = true;
    // Only what has a spawn is noted to return, its Time() after now.
    if (target.spawn)
        place.returning.emplace_back(world.Time() + target.spawn->Time(), target.spawn);
}

// What breaks the work off is looked at before the time, so a blow in the last step still costs
// him the yield. Fights from before he began don't count.
const Joins g_work(when::step, [](World& world) {
    world.ForPlayed([&](Place& place, Player& player) {
        const Work& work = player.Part<Work>();
        if (!work.target)
            return;
        auto* target = world.Find<Monster>(work.target);
        if (!target || target->place != player.place || player.IsDead() || player.isWalking ||
            player.lastFight > work.since)
            End(world, player, false);
        else if (world.Time() >= work.until)
            Harvest(world, place, player, *target);
    });
});

const Request<CSkillStartGather> g_gather([](Session& session, const CSkillStartGather& request) {
    Begin(session, request.handle, Kind::Herb);
});
const Request<CSkillStartDig> g_dig([](Session& session, const CSkillStartDig& request) {
    Begin(session, request.targetHandle, Kind::Mine);
});
// Without this check, a stop from somebody idle would announce the end of work that he never
// began.
const Request<CSkillRequestStopMining> g_stop([](Session& session, const CSkillRequestStopMining&) {
    if (session.player->Part<Work>().target)
        End(session.world, *session.player, false);
});

} // namespace

} // namespace sandbox
