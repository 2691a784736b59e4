// A fly sheet puts its owner down where he is on his way to. The client goes on from there.
#include "protocol/ScriptMiscSystem.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/vip/Vip.h"
#include "tables/enVipPrivilege.h"
#include "tables/XCfgSceneConfig.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int flySheet = 5454;

// Elsewhere in a place, or from one open place to another.
bool IsInReach(const XCfgSceneConfig& from, const XCfgSceneConfig& to) {
    return &from == &to || (from.SceneType() == 0 && to.SceneType() == 0);
}

bool Fly(Session& session, const CScriptMiscSystemFlySheet& wish) {
    Player& player = *session.player;
    const XCfgSceneConfig* there = XCfgSceneConfigMgr::SP().GetConfig(wish.SceneId);
    if (player.IsDead() || !there)
        return false;
    if (!IsInReach(*XCfgSceneConfigMgr::SP().GetConfig(player.place), *there)) {
        session.IsTold("No fly sheet leads from here to there.");
        return false;
    }
    if (player.level < there->MinLevel()) {
        session.IsTold("Come back at Lv.{}.", {std::to_string(there->MinLevel())});
        return false;
    }
    if (PrivilegeOf(player, enVipPrivilege::FreeUseFlyShoes) < 1 && !SpendKind(session, flySheet, 1))
        return false;
    session.world.Send(player, wish.SceneId, {wish.PosX, wish.PosY});
    return true;
}

const Request<CScriptMiscSystemFlySheet> g_fly([](Session& session, const CScriptMiscSystemFlySheet& wish) {
    session.Send(SScriptMiscSystemUseFlySheetResult{.result = Fly(session, wish)});
});

} // namespace

} // namespace sandbox
