// Taking what lies on the ground.
#include "protocol/Loot.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

const Request<CLootLootDropItem> g_take([](Session& session, const CLootLootDropItem& request) {
    session.world.Take(*session.player, request.ItemHandle);
});

} // namespace

} // namespace sandbox
