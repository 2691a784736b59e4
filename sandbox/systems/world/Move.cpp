// Where clients say that their players walk. Whether they can, the world decides.
#include "protocol/Move.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

// What was sent before the client heard that it is somewhere else says nothing any more.
bool IsThere(const Session& session, uint16_t sceneId) {
    return session.player->place == sceneId;
}

const Request<CMoveMoveTo> g_moveTo([](Session& session, const CMoveMoveTo& move) {
    if (IsThere(session, move.sceneId))
        session.world.Walk(*session.player, {move.srcX, move.srcZ}, {move.tarX, move.tarZ});
});

const Request<CMoveSendChargeRun> g_charge([](Session& session, const CMoveSendChargeRun& move) {
    session.world.Charge(*session.player, {move.SrcX, move.SrcY}, {move.TarX, move.TarY}, move.speed);
});

const Request<CMoveSetPos> g_onTheWay([](Session& session, const CMoveSetPos& move) {
    if (IsThere(session, move.sceneId))
        session.world.Report(*session.player, {move.posx, move.posz});
});

const Request<CMoveStop> g_stop([](Session& session, const CMoveStop& move) {
    if (IsThere(session, move.sceneId))
        session.world.Stop(*session.player, {move.x, move.z});
});

const Request<CMoveTurnAround> g_turn([](Session& session, const CMoveTurnAround& turn) {
    session.world.Turn(*session.player, turn.dir);
});

} // namespace

} // namespace sandbox
