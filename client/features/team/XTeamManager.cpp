#include "client/features/team/XTeamManager.h"

#include "client/features/activities/bar/XActivityUI.h"
#include "client/hud/boards/XPlayerHead.h"
#include "client/ui/services/XBtnListUI.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

[[maybe_unused]] const bool g_answers = [] {
    ask::isMainPlayer.AnswerWith([](uint32_t actorId) { return XTeamManager::IsMe(actorId); });
    ask::noteTeamMate.AnswerWith([](uint64_t player) { XTeamManager::SP().IsMeTeamMate(player); });
    ask::forgetDungeonOfEmptyTeam.AnswerWith([] {
        if (XTeamManager::SP().GetTeamMemberCount() == 0)
            XTeamManager::SP().curSelectFubenItemSetNull();
    });
    XUIManager::OnReset(XUIManager::ResetStep::Team, [] { XTeamManager::SP().ReSet(); });
    return true;
}();

} // namespace

bool XTeamManager::IsMe(uint32_t actorID) {
    return XMainPlayer::Get() && static_cast<uint32_t>(ask::ownAttribute(EPD::PROP_ENTITY_ID)) == actorID;
}

bool XTeamManager::IsMe(const std::string& name) {
    const XMainPlayer* player = XMainPlayer::Get();
    return player && player->Name() == name;
}

DESCRIBE(XTeamManager) {}

} // namespace client
