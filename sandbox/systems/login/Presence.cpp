// Signing out, and what tells that a client is still there.
#include "protocol/Logic.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

const Request<CLogicLogout> g_logout([](Session& session, const CLogicLogout&) {
    session.server.Part<Sessions>().Leave(session);
});

const Request<CLogicC2SSendSenceDoneOver> g_arrived([](Session& session, const CLogicC2SSendSenceDoneOver& request) {
    if (request.SceneId == session.player->place) // else he has been sent on
        session.player->isArriving = false;
});

const Answer<CLogicTestHeartBeat> g_pulse([](Visitor& visitor, const CLogicTestHeartBeat& request) {
    visitor.Send(SLogicHeartBeatRespon{.sendTime = request.sendTime});
});

const Answer<CLogicSendEmptyPack> g_empty([](Visitor& visitor, const CLogicSendEmptyPack&) {
    visitor.Send(SLogicReturnEmptyPack{});
});

} // namespace

} // namespace sandbox
