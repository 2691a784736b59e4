// Which groups of the tutorial somebody has had: his client says so when one begins.
#include "sandbox/systems/tutorial/Lessons.h"

#include "core/EPD.h"
#include "protocol/Misc2.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

struct Lessons {
    int64_t had = 0; // a bit for each group
    static void Describe(engine::ClassBuilder<Lessons>& self);
};
DESCRIBE(Lessons) {
    FIELD(had);
}

const OwnProperties g_told(0, [](const Player& player, Properties& properties) {
    properties.AddLong(EPD::PROP_ACTOR_GUIDE_FLAG, player.state->Of<Lessons>(player.id).had);
});

const Request<CMisc2UpdateGuideFlag> g_had([](Session& session, const CMisc2UpdateGuideFlag& request) {
    constexpr int groups = 64;
    if (request.groupId < 1 || request.groupId >= groups)
        return;
    Player& player = *session.player;
    player.state->Of<Lessons>(player.id).had |= int64_t{1} << request.groupId;
    g_told.Tell(player);
});

} // namespace

void SetLessons(Player& player, bool hadAll) {
    player.state->Of<Lessons>(player.id).had = hadAll ? ~int64_t{0} : 0;
    g_told.Tell(player);
}

} // namespace sandbox
