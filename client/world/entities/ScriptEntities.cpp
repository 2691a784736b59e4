// Functions that scripts call about whoever is around.
#include "client/script/Offer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/entities/XPlayer.h"

namespace client {

namespace {

const Offer<LuaStaticTools::CheckPlayerAppearance> g_checkAppearance([] {
    for (XPlayer* player : XObjectManager::SP().GetPlayerInRace())
        player->CheckAppearanceVisable();
});

const Offer<LuaStaticTools::SetObjectActiveByEntityType> g_hideMonsters([](bool hide) { XMonster::HideAll(hide); });

} // namespace

} // namespace client
