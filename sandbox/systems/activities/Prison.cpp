/*
 * Moves players into the prison for their level and out again, and tells those around them the
 * colour of their names. No flag marks a prisoner: he is one as long as his place is among the
 * scenes in row 1 of the prison table. Jail and Release both let PlaceFor choose where he goes,
 * from two different columns of that row, and send the colour after the move.
 */
#include "sandbox/systems/activities/Prison.h"

#include <algorithm>

#include "protocol/Logic.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/world/GameData.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgPrisonScene.h"

namespace sandbox {

namespace {

using namespace client;

constexpr uint32_t innocent = 0, suspect = 1; // colours of a name

// The place of the table's column for his level, of which bands end below their highest.
int PlaceFor(const Player& player, const auto& places) {
    const XCfgPrisonScene& prisons = Needed<XCfgPrisonSceneMgr>(1);
    size_t band = 0;
    // With highest levels of 40 and 60, level 39 stays in the first band and level 40 is in the
    // second. The last band takes everybody above, since the search stops there whatever its limit
    // says.
    while (band + 1 < places.size() && player.Kept().level >= prisons.levelmax()[band])
        ++band;
    return places[band];
}

void SendTo(World& world, Player& player, int place) {
    world.Send(player, place, GameData::MiddleOf(place));
}

void SetNameColor(const World& world, const Player& player, uint32_t color) {
    Session::SendAround(world, player, SLogicNameColorChange{.roleHandle = player.handle, .nameColor = color});
}

bool IsPrison(int place) {
    auto prisons = Needed<XCfgPrisonSceneMgr>(1).sceneId();
    return std::ranges::count(prisons, place) > 0;
}

const Joins g_joined(when::joined, [](World& world, Player& player) {
    if (IsPrison(player.place))
        SetNameColor(world, player, suspect);
});
const Joins g_returned(when::returned, [](World& world, Player& player) {
    SetNameColor(world, player, IsPrison(player.place) ? suspect : innocent);
});

std::string Jail(Session& session, const Command::Words&) {
    Player& player = *session.player;
    World& world = session.world;
    SendTo(world, player, PlaceFor(player, Needed<XCfgPrisonSceneMgr>(1).sceneId()));
    SetNameColor(world, player, suspect);
    return "";
}

const PlayerCommand g_jail("jail", "[WHO]", "put a player into prison", Jail);

} // namespace

bool Release(Session& session) {
    Player& player = *session.player;
    if (!IsPrison(player.place))
        return false;
    // His level now decides where he comes out, not the one he was jailed with.
    SendTo(session.world, player, PlaceFor(player, Needed<XCfgPrisonSceneMgr>(1).backsceneId()));
    SetNameColor(session.world, player, innocent);
    return true;
}

} // namespace sandbox
