/*
 * Answers what other code asks about the player's identity and his team by handing the question to
 * XTeamManager, and resets the team when Forgetting::Team is called for.
 */
#include "client/features/team/XTeamManager.h"

#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Players.h"
#include "client/core/Forgets.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

const Answers g_isMainPlayer(ask::isMainPlayer, [](uint32_t actorId) { return XTeamManager::IsMe(actorId); });
const Answers g_noteTeamMate(ask::noteTeamMate, [](uint64_t player) { XTeamManager::SP().IsMeTeamMate(player); });
const Answers g_forgetDungeonOfEmptyTeam(ask::forgetDungeonOfEmptyTeam, [] {
    // Exactly 0: the -1 that stands for absent scripts leaves the chosen dungeon alone.
    if (XTeamManager::SP().GetTeamMemberCount() == 0)
        XTeamManager::SP().curSelectFubenItemSetNull();
});
const Forgets g_team(Forgetting::Team, [] { XTeamManager::SP().ReSet(); });

} // namespace

bool XTeamManager::IsMe(uint32_t actorID) {
    // The player is tested first, so his attribute is read only while he exists; until then no id
    // is his.
    return XMainPlayer::Get() && static_cast<uint32_t>(ask::ownAttribute(EPD::PROP_ENTITY_ID)) == actorID;
}

bool XTeamManager::IsMe(const std::string& name) {
    const XMainPlayer* player = XMainPlayer::Get();
    return player && player->Name() == name;
}

DESCRIBE(XTeamManager) {}

} // namespace client
