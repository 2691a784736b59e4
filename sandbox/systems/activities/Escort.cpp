// Merchants' carts: each goes from Tomas to a town as long as its player is near, and follows him through gates.
#include <algorithm>

#include <fmt/format.h>

#include "protocol/ActivitySystem.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/world/Calendar.h"
#include "sandbox/world/Needed.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgDart.h"
#include "tables/XCfgRefreshNpc.h"
#include "tables/XCfgRefreshTeleport.h"
#include "tables/XCfgSceneConfig.h"

namespace sandbox {

namespace {

using namespace client;
using engine::Vector2;

constexpr int merchant = 3, customer = 7; // people
constexpr int64_t timeLimit = 600;        // seconds
constexpr float companyWithin = 10;       // units; alone it stays where it is
constexpr float lead = 5;                 // units that it begins ahead of him, or he would walk inside it
constexpr float pace = 0.95f;             // of its player's
constexpr int secondsBetweenReports = 5;  // of where it is

enum State : int { GoesOn = 1, HasArrived = 2, HasFailed = 3 };

struct Escort {
    int quality = 0; // 0: he has none
    int64_t ends = 0;
    int place = 0; // where it is
    float x = 0, z = 0;
    int lastResult = 0; // how the one before ended, as a State
    static void Describe(engine::ClassBuilder<Escort>& self);
};

DESCRIBE(Escort) {
    FIELD(quality);
    FIELD(ends);
    FIELD(place);
    FIELD(x);
    FIELD(z);
    FIELD(lastResult);
}

Escort& EscortOf(const Player& player) {
    return player.state->Of<Escort>(player.id);
}

// Until the server ends: after that, its number may be another one's.
struct Carts {
    explicit Carts(GameServer&) {}
    std::map<int, Handle> carts; // by their player's number
};

Handle& CartOf(const Player& player) {
    return Session::Of(player)->server.Part<Carts>().carts[player.id];
}

void Tell(const Player& player, const Escort& escort, State state) {
    Session::Of(player)->Send(SActivitySystemSendDartState{.dartState = state,
                                                           .dartQuality = escort.quality,
                                                           .dartHandle = CartOf(player),
                                                           .ScrNpcId = merchant,
                                                           .DestNpcId = customer,
                                                           .dartCountDown = static_cast<int32_t>(escort.ends - Now()),
                                                           .sceneId = escort.place,
                                                           .x = static_cast<int32_t>(escort.x),
                                                           .y = static_cast<int32_t>(escort.z)});
}

// --- The cart ---

void Note(Escort& escort, const Monster& cart) {
    escort.place = cart.place;
    escort.x = cart.position.x;
    escort.z = cart.position.y;
}

Monster& MakeCart(World& world, const Player& player, Escort& escort, int place, Vector2 near) {
    int model = Needed<XCfgDartMgr>(escort.quality).MonsterId();
    Monster& cart = world.AddMonster(*world.FindPlace(place), model, 0, near);
    cart.strength.isSafe = true;
    CartOf(player) = cart.handle;
    Note(escort, cart);
    Tell(player, escort, GoesOn);
    return cart;
}

// The next one on the way from one place to another.
const XCfgRefreshTeleport* GateTowards(int from, int to) {
    std::vector<int> reached{to};
    for (size_t i = 0; i < reached.size(); ++i) {
        for (const XCfgRefreshTeleport* gate :
             XCfgRefreshTeleportMgr::SP().Where<&XCfgRefreshTeleport::ToSceneId>(reached[i])) {
            if (gate->SceneId() == from)
                return gate;
            if (std::ranges::count(reached, gate->SceneId()) == 0)
                reached.push_back(gate->SceneId());
        }
    }
    return nullptr;
}

// Where its way through that place ends: at its customer, or at the gate that leads on.
std::optional<Vector2> EndIn(int place) {
    const XCfgRefreshNpc& goal = Needed<XCfgRefreshNpcMgr>(customer);
    if (place == goal.SceneId())
        return Vector2(goal.Posx(), goal.Posy());
    const XCfgRefreshTeleport* gate = GateTowards(place, goal.SceneId());
    return gate ? std::optional(Vector2(gate->Posx(), gate->Posy())) : std::nullopt;
}

// A little further on that way.
Vector2 AheadOf(int place, Vector2 position) {
    Vector2 way = EndIn(place).value_or(position) - position;
    float length = glm::length(way);
    return length > lead ? position + way * (lead / length) : position;
}

bool HasGoneAhead(const Monster& cart, const Player& player) {
    auto gates = XCfgRefreshTeleportMgr::SP().Where<&XCfgRefreshTeleport::SceneId>(cart.place);
    return std::ranges::any_of(gates, [&](const XCfgRefreshTeleport* gate) {
        return gate->ToSceneId() == player.place &&
               glm::length(Vector2(gate->Posx(), gate->Posy()) - cart.position) <= companyWithin;
    });
}

void End(World& world, Player& player, Escort& escort, State state) {
    Escort ended = std::exchange(escort, {.lastResult = state});
    if (auto* cart = world.Find<Monster>(CartOf(player)))
        cart->isGone = true;
    Tell(player, ended, state);
    CartOf(player) = 0;
    const XCfgDart* reward = state == HasArrived ? XCfgDartMgr::SP().GetConfig(ended.quality) : nullptr;
    if (!reward)
        return;
    world.AddExperience(player, reward->ExpAward());
    Earn(*Session::Of(player), eMoneyType::mtCoin, reward->CoinAward());
}

void GoOn(World& world, Player& player, Escort& escort) {
    constexpr float there = 3;
    auto* cart = world.Find<Monster>(CartOf(player));
    // The server was away. Since then, the game may have lost the place, or such carts.
    if (!cart && (!world.FindPlace(escort.place) || !XCfgDartMgr::SP().GetConfig(escort.quality)))
        return End(world, player, escort, HasFailed);
    if (!cart)
        cart = &MakeCart(world, player, escort, escort.place, {escort.x, escort.z});
    if (cart->place != player.place) {
        if (!HasGoneAhead(*cart, player))
            return world.Drive(*cart, std::nullopt);
        cart->isGone = true;
        cart = &MakeCart(world, player, escort, player.place, AheadOf(player.place, player.position));
    }
    if (std::exchange(cart->runs, player.Speed() * pace) != cart->runs) // he may ride now
        cart->changes |= Fighter::Pace;
    Vector2 next = EndIn(cart->place).value_or(cart->position);
    bool hasCompany = !player.IsDead() && glm::length(player.position - cart->position) <= companyWithin;
    world.Drive(*cart, hasCompany ? std::optional(next) : std::nullopt);
    Note(escort, *cart);
    if (!hasCompany || glm::length(next - cart->position) > there)
        return;
    int town = Needed<XCfgRefreshNpcMgr>(customer).SceneId();
    if (cart->place == town)
        return End(world, player, escort, HasArrived);
    // He may be waiting for the cart, which comes along then.
    if (const XCfgRefreshTeleport* gate = GateTowards(cart->place, town))
        world.Send(player, gate->ToSceneId(), {gate->ToPosx(), gate->ToPosy()});
}

const Joins g_left(when::left, [](World& world, Player& player) {
    if (auto* cart = player.watcher ? world.Find<Monster>(CartOf(player)) : nullptr)
        world.Drive(*cart, std::nullopt);
});

// It may have ended while his line was broken. Clients that know of the end already pass this over.
const Joins g_returned(when::returned, [](World&, Player& player) {
    const Escort& escort = EscortOf(player);
    if (escort.quality == 0 && escort.lastResult != 0)
        Tell(player, escort, static_cast<State>(escort.lastResult));
});

const Joins g_carts(when::step, [](World& world) {
    bool reports = IsTimeFor(world, secondsBetweenReports);
    world.ForPlayed([&](const Place&, Player& player) {
        Escort& escort = EscortOf(player);
        if (escort.quality == 0)
            return;
        if (Now() > escort.ends)
            return End(world, player, escort, HasFailed);
        GoOn(world, player, escort);
        if (reports && escort.quality != 0)
            Tell(player, escort, GoesOn);
    });
});

// --- Beginning and end ---

void Begin(Session& session) {
    Player& player = *session.player;
    Escort& escort = EscortOf(player);
    if (escort.quality != 0)
        return session.IsTold("One cart at a time.");
    const XCfgRefreshNpc& home = Needed<XCfgRefreshNpcMgr>(merchant);
    const XCfgRefreshNpc& goal = Needed<XCfgRefreshNpcMgr>(customer);
    int level = XCfgSceneConfigMgr::SP().GetConfig(goal.SceneId())->MinLevel();
    if (player.level < level)
        return session.IsTold("Come back at Lv.{}.", {std::to_string(level)});
    auto qualities = NeededRows<XCfgDartMgr>();
    auto any = static_cast<size_t>(session.world.chance.Whole(0, std::ssize(qualities) - 1));
    Escort begun{.quality = qualities[any].Quality(), .ends = Now() + timeLimit};
    MakeCart(session.world, player, begun, home.SceneId(), AheadOf(home.SceneId(), {home.Posx(), home.Posy()}));
    escort = begun;
}

const Request<CActivitySystemStartActorDart> g_begin([](Session& session, const CActivitySystemStartActorDart&) {
    Begin(session);
});
const Request<CActivitySystemGiveUpDart> g_giveUp([](Session& session, const CActivitySystemGiveUpDart&) {
    if (Escort& escort = EscortOf(*session.player); escort.quality != 0)
        End(session.world, *session.player, escort, HasFailed);
});

std::string BeginHere(Session& session, const Command::Words&) {
    Begin(session);
    return "";
}

const PlayerCommand g_escort("escort", "[WHO]", "entrust a merchant's cart to a player", BeginHere);

} // namespace

} // namespace sandbox
