// The world is as far as the strongest who has played, or as a command says. Whoever is behind it learns faster.
#include <algorithm>

#include "core/tagGameAttributeType.h"
#include "protocol/Misc.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/CommandWords.h"
#include "tables/XCfgWorldLevel.h"

namespace sandbox {

namespace {

using namespace client;

struct WorldLevel {
    int level = 0;
    bool isFixed = false; // nobody takes it further
    static void Describe(engine::ClassBuilder<WorldLevel>& self);
};
DESCRIBE(WorldLevel) {
    FIELD(level);
    FIELD(isFixed);
}

// Players without a session are passed over.
void Tell(const Player& player, int level) {
    if (Session* session = Session::Of(player))
        session->Send(SMiscWorldLevel{.WorldLevel = static_cast<int16_t>(level)});
}

// The level rises before the comparison, so whoever has just raised it is level with the world and
// gets no bonus. A fixed level stays, even when he is beyond it.
const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    auto& [level, isFixed] = player.state->Of<WorldLevel>();
    if (player.level > level && !isFixed) {
        level = player.level;
        Tell(player, level);
    }
    std::span<const XCfgWorldLevel> rows = XCfgWorldLevelMgr::SP().Rows();
    if (rows.empty() || player.level >= level)
        return;
    // With a world at 50, a player at 40 and a parameter of 2, this is 20 percent; a maximum of 15
    // cuts it to 15, and 0.15 is added.
    float percent = static_cast<float>(level - player.level) * rows[0].WorldLevelExpParam();
    bonuses.Add(tagGameAttributeType::aExpPower, std::min(percent, rows[0].WorldLevelExpParamMax()) / 100);
});

void TellLevel(World&, Player& player) {
    Tell(player, player.state->Of<WorldLevel>().level);
}
const Joins g_entered(when::entered, TellLevel);
const Joins g_returned(when::returned, TellLevel);

std::string SetLevel(GameServer& server, const Command::Words& words) {
    // The message carries a signed 16-bit number, so 40000 becomes 32767 instead of turning
    // negative.
    int level = std::min<int>(ReadNumber<uint16_t>(words, 0), INT16_MAX);
    // With 0 the level starts from nothing and isn't fixed, so the recounts below can raise it.
    server.state.Of<WorldLevel>() = {.level = level, .isFixed = level > 0};
    Sessions& sessions = server.Part<Sessions>();
    // All recounts come before the telling, because each may raise the level. With players at 30
    // and 50 it goes from 0 to 50, and the second loop then tells everybody 50.
    for (const auto& session : sessions.All())
        sessions.world.Recount(*session->player);
    for (const auto& session : sessions.All())
        Tell(*session->player, server.state.Of<WorldLevel>().level);
    return "";
}

const Command g_worldLevel("worldlevel", "LEVEL",
                           "say how far the world is; with 0 it goes with the strongest player again", SetLevel);

} // namespace

} // namespace sandbox
