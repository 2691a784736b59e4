// Which buffs somebody has, for clients that ask.
#include "protocol/Buff.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

const Request<CBuffGetEntityBuffList> g_list([](Session& session, const CBuffGetEntityBuffList& request) {
    const auto* fighter = request.handle ? session.world.Find<Fighter>(request.handle) : session.player;
    if (!fighter)
        return;
    std::vector<SBuffEntityBuffListResp::buffData_t> buffs;
    for (const Buff& buff : fighter->buffs)
        buffs.push_back({.buffId = static_cast<uint16_t>(buff.id),
                         .restTime = static_cast<int32_t>(std::ceil(buff.end - session.world.Time()))});
    session.Send(SBuffEntityBuffListResp{.handle = request.handle, .buffData = buffs});
});

} // namespace

} // namespace sandbox
