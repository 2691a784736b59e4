// What else lives in a place: pets at their owners' heels, traps, scenery that goes, and people who talk through the
// server.
#include "protocol/Logic.h"
#include "sandbox/systems/CommandWords.h"
#include "tables/XCfgNpcData.h"

namespace sandbox {

namespace {

using namespace client;

constexpr float trapReach = 1;
constexpr int trapTakes = 10; // the share of his health is one in so many
constexpr double trapRests = 3, petIsSilent = 12;

constexpr std::string_view petTalk[] = {"I smell sausages.", "Are we there yet?", "That bush moved.",
                                        "You walk, I scout."};

// --- Pets ---

struct Pet : Fighter {
    double talksAt = 0;
};

// Holds a handle and not a pointer, so a pet that is no longer there is simply not found.
struct Leash {
    Handle pet = 0; // 0 is none
};

// Marks the pet as gone and leaves the handle in the leash. Does nothing when the leash leads to
// no figure.
void TakePet(World& world, const Player& owner) {
    if (Figure* pet = world.Find(owner.Part<Leash>().pet))
        pet->isGone = true;
}

// Another one, if he has one.
Pet& BringPet(World& world, const Player& owner) {
    // Goes first, while the leash still has the old handle; otherwise the old pet would stay
    // behind without an owner.
    TakePet(world, owner);
    Pet& pet = world.Put<Pet>(Kind::Pet, *world.FindPlace(owner.place), owner.position, 2);
    pet.id = 1;
    pet.name = "Ember";
    pet.model = 61004;
    pet.runs = 7;
    pet.talksAt = world.Time() + 1;
    owner.Part<Leash>().pet = pet.handle;
    return pet;
}

const Joins g_pets(when::step, [](World& world) {
    world.ForPlayed([&](const Place&, const Player& player) {
        Handle handle = player.Part<Leash>().pet;
        if (!handle)
            return;
        // Pets don't travel. When he has changed places, the old one is taken away and a new one
        // put down beside him, which speaks a second later.
        auto* pet = world.Find<Pet>(handle);
        if (!pet || pet->place != player.place)
            pet = &BringPet(world, player);
        world.Follow(*pet, player);
        if (world.Time() < pet->talksAt)
            return;
        pet->talksAt = world.Time() + petIsSilent;
        auto line = static_cast<size_t>(world.chance.Whole(0, std::size(petTalk) - 1));
        // The line is chosen once, so everybody near reads the same one, translated for his own
        // session.
        world.ForWatchers(*pet, [&](Watcher& watcher) {
            auto& session = static_cast<Session&>(watcher);
            session.Send(SLogicMonsterCharNear{.handle = pet->handle, .content = session.Translated(petTalk[line])});
        });
    });
});
// Nobody would take the pet away later, since the step handler goes through players.
const Joins g_left(when::left, [](World& world, Player& player) { TakePet(world, player); });

// --- Traps and scenery ---

struct Trap : Figure {
    double snapsAt = 0; // again
};

// The rest belongs to the trap, not to the victim: once it has snapped, it spares everybody for 3
// seconds. It takes a tenth of full health but at least 1, so 250 loses 25, and 7, where the
// division gives 0, loses 1.
void Snap(World& world, Trap& trap, Player& player) {
    if (player.IsDead() || world.Time() < trap.snapsAt || glm::length(trap.position - player.position) > trapReach)
        return;
    trap.snapsAt = world.Time() + trapRests;
    player.hp -= std::max<int64_t>(1, player.strength.maxHp / trapTakes);
    player.changes |= Fighter::Hp;
    if (player.hp <= 0)
        world.Kill(player, nullptr);
}

// Goes through a place's figures once for each player in it. Looking at scenery twice in a step
// does no harm, and a trap that has snapped for one player rests for the next. The casts rely on
// Put making a Trap for Kind::Trap and a Thing for Kind::Scenery.
const Joins g_things(when::step, [](World& world) {
    world.ForPlayed([&](Place& place, Player& player) {
        for (const auto& figure : place.figures) {
            if (KindOf(figure->handle) == Kind::Trap) {
                Snap(world, static_cast<Trap&>(*figure), player);
            } else if (KindOf(figure->handle) == Kind::Scenery) {
                // An end of 0 means that it stays. What is already gone is not brought back.
                double end = static_cast<Thing&>(*figure).leavesAt;
                figure->isGone = figure->isGone || (end > 0 && world.Time() >= end);
            }
        }
    });
});

// --- People ---

const Request<CLogicNPCTalk> g_talk([](Session& session, const CLogicNPCTalk& request) {
    // The handle comes from the client and may be any figure's, so the kind is checked before the
    // id is used as a row of XCfgNpcData. Being in the same place counts as well as the distance,
    // for positions in different places can be close in numbers.
    const Figure* person = session.world.Find(request.npcHandle);
    const XCfgNpcData* row =
        person && KindOf(person->handle) == Kind::Person ? XCfgNpcDataMgr::SP().GetConfig(person->id) : nullptr;
    constexpr float earshot = 5;
    if (!row || person->place != session.player->place ||
        glm::length(person->position - session.player->position) > earshot)
        return;
    std::string words = session.Translated(row->talk());
    session.Send(SLogicNPCTalk{.flag = 1, .handle = person->handle, .talkStr = words});
});

// --- What people and tests put there ---

// Before the player, a little off, unless it has to be right where he is.
std::string Put(Session& session, const Command::Words& words) {
    const Player& player = *session.player;
    World& world = session.world;
    Place& place = *world.FindPlace(player.place);
    const std::string& what = words.empty() ? "" : words[0];
    constexpr float beside = 2;
    auto look = [](Figure& figure, std::string_view name, uint32_t model) {
        figure.name = name;
        figure.model = model;
    };
    if (what == "pet") {
        BringPet(world, player);
    } else if (what == "trap") {
        // Right under him and ready, as snapsAt starts at 0, so it snaps in the next step if he
        // stays.
        look(world.Put<Trap>(Kind::Trap, place, player.position), "Trap", 61701);
    } else if (what == "cart") {
        constexpr double stays = 60;
        auto& cart = world.Put<Thing>(Kind::Scenery, place, player.position + engine::Vector2(beside, 0));
        look(cart, "Merchant Cart", 424);
        // Without SECONDS the cart leaves after a minute.
        cart.leavesAt = world.Time() + (words.size() > 1 ? ReadNumber<double>(words[1]) : stays);
    } else if (what == "ferryman") {
        auto& person = world.Put<Figure>(Kind::Person, place, player.position + engine::Vector2(0, beside));
        // Picks the row of XCfgNpcData from which g_talk takes his words.
        person.id = 8;
        look(person, "Jon", 308);
    } else {
        throw std::invalid_argument("a pet, a trap, a cart or the ferryman?");
    }
    return "";
}

const PlayerCommand g_put("put", "[WHO] pet|trap|cart [SECONDS]|ferryman",
                          "have a pet follow a player, or put something beside him", Put);

} // namespace

} // namespace sandbox
