// Which buffs somebody has, for clients that ask.
#include "protocol/Buff.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

// Without a handle, those of the player himself.
void SendBuffs(Session& session, Handle handle) {
    const auto* fighter = handle ? session.world.Find<Fighter>(handle) : session.player;
    if (!fighter)
        return;
    std::vector<SBuffEntityBuffListResp::buffData_t> buffs;
    for (const Buff& buff : fighter->buffs)
        buffs.push_back({.buffId = static_cast<uint16_t>(buff.id),
                         .restTime = static_cast<int32_t>(std::ceil(buff.end - session.world.Time()))});
    session.Send(SBuffEntityBuffListResp{.handle = handle, .buffData = buffs});
}

const Request<CBuffGetEntityBuffList> g_list([](Session& session, const CBuffGetEntityBuffList& request) {
    SendBuffs(session, request.handle);
});
const Joins g_returned(when::returned, [](World&, Player& player) { SendBuffs(*Session::Of(player), 0); });

} // namespace

} // namespace sandbox
