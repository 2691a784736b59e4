// Whom a player means to fight: his choice, or the only one that a place allows.
#include "core/EPD.h"
#include "protocol/Logic.h"
#include "protocol/PK.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/systems/Session.h"
#include "tables/XCfgPkMode.h"

namespace sandbox {

namespace {

using namespace client;

// The only one that a place allows; none where everybody chooses.
const XCfgPkMode* ForcedIn(int place) {
    for (const XCfgPkMode& mode : XCfgPkModeMgr::SP().Rows()) {
        for (int scene : mode.ForceScene()) {
            if (scene == place)
                return &mode;
        }
    }
    return nullptr;
}

void SetMode(Player& player, int mode) {
    player.Kept().pkMode = mode;
    Session* session = Session::Of(player);
    if (!session)
        return;
    Properties properties;
    properties.Add(EPD::PROP_ACTOR_PK_MOD, mode);
    session->Send(SLogicAvatarProps{.props = properties.Bytes()});
    session->Send(SPKSendPkMode{.PkMode = static_cast<uint8_t>(mode)});
}

const Request<CPKSetPkMode> g_choose([](Session& session, const CPKSetPkMode& request) {
    if (!ForcedIn(session.player->place) && XCfgPkModeMgr::SP().GetConfig(request.PkMode))
        SetMode(*session.player, request.PkMode);
});

// Clients begin with peace.
void TellMode(World&, Player& player) {
    SetMode(player, player.Kept().pkMode);
}
const Joins g_joined(when::joined, TellMode);
const Joins g_returned(when::returned, TellMode);

const Joins g_enter(when::entered, [](World&, Player& player) {
    if (const XCfgPkMode* mode = ForcedIn(player.place))
        SetMode(player, mode->PkModeID());
});

} // namespace

} // namespace sandbox
