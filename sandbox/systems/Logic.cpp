#include "protocol/Logic.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

constexpr uint32_t botsBeginAt = 0x40000000;

// Whoever asks gets a character: that of the number, or the one of his account.
const Answer<CLogicLogin> g_login([](Visitor& visitor, const CLogicLogin& request) {
    uint32_t number = request.actorid ? request.actorid : std::max(1u, request.accountID);
    if (number < botsBeginAt)
        visitor.server.Part<Sessions>().Enter(visitor, number);
});

const Request<CLogicLogout> g_logout([](Session& session, const CLogicLogout&) {
    session.visitor->server.Part<Sessions>().Leave(session);
});

const Request<CLogicC2SSendSenceDoneOver> g_arrived([](Session& session, const CLogicC2SSendSenceDoneOver&) {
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
