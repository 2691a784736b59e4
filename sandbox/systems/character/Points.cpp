// Each level brings an attribute point, and the player spends them on his base attributes.
#include "sandbox/systems/character/Points.h"

#include <algorithm>

#include "core/EPD.h"
#include "core/tagGameAttributeType.h"
#include "protocol/Misc.h"
#include "protocol/ScriptMiscSystem.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/Properties.h"
#include "tables/XCfgBasePropConfig.h"

namespace sandbox {

namespace {

using namespace client;

// What a player has put into each attribute. The points he has left aren't stored but follow from
// his level, more and these sums.
struct SpentPoints {
    int physique = 0, wisdom = 0, spirit = 0, agility = 0;
    int more = 0; // that he has beside those of his levels, or lacks when it is below 0

    int Spent() const { return physique + wisdom + spirit + agility; }
    // One point for each level after the first. At level 10 with 2 more and 7 spent, 9 + 2 - 7
    // leaves 4. It never falls below 0, even when more has been lowered.
    int Left(int level) const { return std::max(0, level - 1 + more - Spent()); }
    static void Describe(engine::ClassBuilder<SpentPoints>& self);
};

DESCRIBE(SpentPoints) {
    FIELD(physique);
    FIELD(wisdom);
    FIELD(spirit);
    FIELD(agility);
    FIELD(more);
}

// A reference into the state, found by the player's id, so changes through it are kept without
// further saving here, even though the player is const.
SpentPoints& PointsOf(const Player& player) {
    return player.state->Of<SpentPoints>(player.id);
}

const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    const XCfgBasePropConfig* row = XCfgBasePropConfigMgr::SP().GetConfig(player.Kept().vocation);
    if (!row)
        return;
    // The two lists run side by side: the value at a place belongs to the type at the same place.
    // A value of 0.5 with 10 points adds 5.
    auto add = [&bonuses](const TableList<int>& types, const TableList<float>& values, int points) {
        for (size_t i = 0; i < types.size(); ++i)
            bonuses.Add(static_cast<size_t>(types[i]), values[i] * static_cast<float>(points));
    };
    const SpentPoints& spent = PointsOf(player);
    add(row->PhysicType(), row->PhysicValue(), spent.physique);
    add(row->BrainsType(), row->BrainsValue(), spent.wisdom);
    add(row->SpritType(), row->SpritValue(), spent.spirit);
    add(row->QuickType(), row->QuickValue(), spent.agility);
});

const OwnProperties g_told(Fighter::Level, [](const Player& player, Properties& properties) {
    const SpentPoints& points = PointsOf(player);
    properties.Add(EPD::PROP_ACTOR_PHYSIC, points.physique);
    properties.Add(EPD::PROP_ACTOR_BRAIN, points.wisdom);
    properties.Add(EPD::PROP_ACTOR_SPRIT, points.spirit);
    properties.Add(EPD::PROP_ACTOR_QUICK, points.agility);
    properties.Add(EPD::PROP_ACTOR_PROP_POINT, points.Left(player.level));
});

const Request<CScriptMiscSystemSetBaseProp> g_spend([](Session& session, const CScriptMiscSystemSetBaseProp& request) {
    Player& player = *session.player;
    SpentPoints& points = PointsOf(player);
    // Summed in 64 bits, so that huge numbers can't wrap round to a small sum.
    int64_t wanted = int64_t{request.physic} + request.brain + request.sprit + request.quick;
    // The sum alone isn't enough: -5 and 5 make 0, which would pass and shift points already spent
    // from one attribute to another.
    if (std::min({request.physic, request.brain, request.sprit, request.quick}) < 0 ||
        wanted > points.Left(player.level))
        return session.IsTold("You don't have so many points.");
    points.physique += request.physic;
    points.wisdom += request.brain;
    points.spirit += request.sprit;
    points.agility += request.quick;
    Count(player, Deed::PointsSpent, static_cast<int>(wanted));
    g_told.Tell(player);
    // Comes after the points have changed, because g_strength reads them to work out the bonuses.
    session.world.Recount(player);
});

// What gear, buffs and the like add to shares that are no attributes of the player.
const Request<CMiscGetExtentProperty> g_extended([](Session& session, const CMiscGetExtentProperty&) {
    using Type = tagGameAttributeType;
    const Strength& strength = session.player->strength;
    // Strength holds factors around 1, while the client gets the difference. Dealing 1.2 is sent
    // as 0.2, and taking 0.9 as a reduction of 0.1.
    const std::vector<SMiscSendExtentPro::floatArray_t> shares = {
        {.type = Type::aDamageAddRate, .value = strength.dealtShare - 1},
        {.type = Type::aDamageReduceRate, .value = 1 - strength.takenShare},
        {.type = Type::aExpAdd, .value = strength.experienceShare - 1}};
    session.Send(SMiscSendExtentPro{.floatArray = shares});
});

std::string Points(Session& session, const Command::Words& words) {
    Player& player = *session.player;
    SpentPoints& points = PointsOf(player);
    // Solves Left for more, so that exactly COUNT remain. At level 10 with 7 spent, a COUNT of 5
    // sets more to 5 + 7 - 9 = 3, and Left gives 9 + 3 - 7 = 5. Spent points stay where they are.
    points.more = ReadNumber<uint16_t>(words, 0) + points.Spent() - (player.level - 1);
    g_told.Tell(player);
    return "";
}

const PlayerCommand g_points("points", "[WHO] COUNT", "let a player have so many attribute points to spend", Points);

} // namespace

// No recount is needed, since points give bonuses only once they are spent.
void GivePoints(Player& player, int count) {
    PointsOf(player).more += count;
    g_told.Tell(player);
}

} // namespace sandbox
