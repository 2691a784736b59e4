/*
 * Leads a player to a buried treasure and lets him dig it up. The treasure belongs to his state
 * and not to a map, so the first map he follows picks a spot, and further ones name that same spot
 * until he has dug there. Once he is near enough, FollowMap starts a progress, and its end gives
 * him stones and coins, forgets the spot and takes one map.
 */
#include "sandbox/systems/trade/TreasureMaps.h"

#include "protocol/Misc.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/world/Progress.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgRefreshArea.h"

namespace sandbox {

namespace {

using namespace client;
using engine::Vector2;

constexpr int village = 1003, fields = 2001;
constexpr float reach = 3; // cells, both ways
constexpr int diggingTakes = 3;
constexpr int coins = 300, stones = 5, strengtheningStone = 10078;

// It stays where it is until he has it.
struct Treasure {
    int place = 0; // 0 is none yet
    int x = 0, z = 0;
    static void Describe(engine::ClassBuilder<Treasure>& self);
};

DESCRIBE(Treasure) {
    FIELD(place);
    FIELD(x);
    FIELD(z);
}

// Somewhere around the middle of another place, within sight of it.
Treasure Bury(World& world, int elsewhereThan) {
    constexpr float farthest = 20;
    constexpr int tries = 50;
    // From the fields it leads to the village, from anywhere else to the fields.
    int number = elsewhereThan == fields ? village : fields;
    const client::XCfgRefreshArea* area = client::XCfgRefreshAreaMgr::SP().GetConfig(number);
    Vector2 middle(area->CenterPosx(), area->CenterPosy());
    const WalkGrid& grid = world.FindPlace(number)->grid;
    // A spot counts only if he can stand there and the line from the middle is free. After fifty
    // misses the middle itself serves.
    for (int i = 0; i < tries; ++i) {
        Vector2 spot = glm::floor(
            middle + Vector2(world.chance.Between(-farthest, farthest), world.chance.Between(-farthest, farthest)));
        if (grid.CanStand(spot.x, spot.y) && grid.LineFree(middle, spot, WalkGrid::ClippedCorner))
            return {number, static_cast<int>(spot.x), static_cast<int>(spot.y)};
    }
    return {number, static_cast<int>(middle.x), static_cast<int>(middle.y)};
}

bool IsThere(const Player& player, const Treasure& treasure) {
    // The larger of the two distances counts, so the reach is a square: 3 cells off in x and 3 in
    // z is still near enough.
    Vector2 way = glm::abs(player.position - Vector2(treasure.x, treasure.z));
    return player.place == treasure.place && std::max(way.x, way.y) <= reach + World::strikeTolerance;
}

} // namespace

void FollowMap(Session& session, uint64_t map) {
    auto treasureOf = [](const Player& player) -> Treasure& { return player.state->Of<Treasure>(player.id); };
    Treasure& treasure = treasureOf(*session.player);
    if (treasure.place == 0)
        treasure = Bury(session.world, session.player->place);
    if (!IsThere(*session.player, treasure)) {
        session.Send(SMiscSendDigTreasurePlace{.sceneID = treasure.place, .xPos = treasure.x, .yPos = treasure.z});
        return;
    }
    BeginProgress(session, diggingTakes, "Digging", [map, treasureOf](Session& digger) {
        // Only the id of the map is kept while he digs, because the map may be gone by the end.
        // When Give fails he gets no coins either, and keeps map and spot for another try.
        Item* paper = digger.player->Kept().Find(map);
        if (!paper || !digger.world.Give(*digger.player, strengtheningStone, stones))
            return;
        Earn(digger, eMoneyType::mtBindCoin, coins);
        // Place 0 makes the next map pick a new spot.
        treasureOf(*digger.player) = {};
        Spend(digger, *digger.player->Kept().Find(map), 1); // the bag may have moved it
    });
}

} // namespace sandbox
