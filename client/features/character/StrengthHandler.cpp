// What the game server says about how strong the player has become, and whom he may compare himself with.
#include "client/core/XEventManager.h"
#include "protocol/Misc.h"
#include "protocol/Misc2.h"

namespace client {

namespace {

const Hear<SMisc2SendFightProp> g_strength([](const auto& message) { SendEvent(EEvent::Main_FightPropBack, message); });
const Hear<SMisc2CircleResult> g_reborn([](const auto& message) { SendEvent(EEvent::Circle_Result, message); });
const Hear<SMisc2UseExpRefiningResult> g_refined([](const auto& message) {
    SendEvent(EEvent::DealExpRefining, message.isSucceed);
});
const Hear<SMisc2GetLevelFromRefiningResult> g_levelRefined([](const auto& message) {
    SendEvent(EEvent::GetLevelFromExpResult, message.level);
});
const Hear<SMisc2QiFuResult> g_blessed([](const auto& message) {
    SendEvent(EEvent::DealQiFuResult, static_cast<int>(message.isSucceed));
});
const Hear<SMiscGetOtherRankActorEquip> g_ranked([](const auto& message) {
    SendEvent(EEvent::Rank_GetRankActorEquip, message);
});

} // namespace

} // namespace client
