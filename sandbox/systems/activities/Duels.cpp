// Its keeper lets players in, each to a side of their own. Whoever fells another one there has won a duel.
#include "sandbox/systems/activities/Duels.h"

#include <algorithm>

#include "protocol/ActivitySystem.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/Session.h"
#include "sandbox/world/GameData.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgRefreshNpc.h"
#include "tables/XCfgSceneConfig.h"

namespace sandbox {

namespace {

using namespace client;
using engine::Vector2;

constexpr int ring = 4002, keeper = 16; // a place, and who stands before it
constexpr float earshot = 5;

// The place is compared first, because the same coordinates exist in other places too.
bool IsBeside(const Player& player, const XCfgRefreshNpc& person) {
    return player.place == person.SceneId() &&
           glm::distance(player.position, Vector2(person.Posx(), person.Posy())) <= earshot;
}

// Only the left half is looked at. With the middle at x = 50, the first player gets 46.5; he is
// left of 50, so the next one gets 53.5. This has to be asked before the newcomer is sent there.
Vector2 FreeSide(World& world) {
    constexpr Vector2 arm(3.5f, 0);
    const Vector2 middle = GameData::MiddleOf(ring);
    bool isTaken = std::ranges::any_of(world.FindPlace(ring)->players,
                                       [&](const Player* one) { return one->position.x < middle.x; });
    return isTaken ? middle + arm : middle - arm;
}

const Request<CActivitySystemClickCommonNPC> g_enter([](Session& session,
                                                        const CActivitySystemClickCommonNPC& request) {
    Player& player = *session.player;
    // The client merely names a person, so whether the player stands near the keeper is measured
    // here. Such requests are passed over in silence; only a level that is too low gets an answer.
    if (request.npcId != keeper || player.IsDead() || !IsBeside(player, Needed<XCfgRefreshNpcMgr>(keeper)))
        return;
    int level = Needed<XCfgSceneConfigMgr>(ring).MinLevel();
    if (player.level < level)
        return session.IsTold("Come back at Lv.{}.", {std::to_string(level)});
    session.world.Send(player, ring, FreeSide(session.world));
});

const Joins g_won(when::beaten, [](World&, Player& winner, const Player&) {
    if (winner.watcher && IsForDuels(winner.place))
        Count(winner, Deed::Duel);
});

} // namespace

// Goes by the type of the scene and not by the number of the ring, so wins count in every place of
// that type. The request to leave a dungeon uses it too.
bool IsForDuels(int place) {
    constexpr int duels = 4; // a SceneType
    return Needed<XCfgSceneConfigMgr>(place).SceneType() == duels;
}

} // namespace sandbox
