// Dungeons are cleared group by group: automatic combat goes to the one that the server names.
#include <algorithm>
#include <limits>

#include "protocol/FuBen.h"
#include "sandbox/systems/Session.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgRefreshMonster.h"

namespace sandbox {

namespace {

constexpr double interval = 2; // seconds; clients forget it when their place has loaded

// The first group that isn't dead; 0 is none.
int NextGroup(const Place& place) {
    int next = std::numeric_limits<int>::max();
    for (const Monster* monster : place.monsters) {
        if (!monster->IsDead() && monster->spawn && monster->spawn->Batch() > 0)
            next = std::min(next, monster->spawn->Batch());
    }
    return next == std::numeric_limits<int>::max() ? 0 : next;
}

const Joins g_groups(when::step, [](World& world) {
    if (std::fmod(world.Time(), interval) >= World::stepSeconds)
        return;
    world.ForPlayed([](const Place& place, const Player& player) {
        if (GameData::DungeonOf(player.place))
            static_cast<Session*>(player.watcher)
                ->Send(client::SFuBenRefreshBatch{.sceneid = player.place, .batch = NextGroup(place)});
    });
});

} // namespace

} // namespace sandbox
