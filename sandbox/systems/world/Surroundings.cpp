// What else lives in a place: pets at their owners' heels, traps, scenery that goes, and people who talk through the
// server.
#include "protocol/Logic.h"
#include "sandbox/systems/Session.h"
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

Pet& Whelp(World& world, Place& place, const Player& owner) {
    Pet& pet = world.Put<Pet>(Kind::Pet, place, owner.position, 2);
    pet.id = owner.petId;
    pet.name = "Ember";
    pet.model = 61004;
    pet.runs = 7;
    pet.talksAt = world.Time() + 1;
    return pet;
}

const Joins g_pets(when::step, [](World& world) {
    world.ForPlayed([&](Place& place, Player& player) {
        if (!player.petId)
            return;
        auto* pet = world.Find<Pet>(player.pet);
        if (pet && pet->place != player.place)
            pet->isGone = true;
        if (!pet || pet->isGone) {
            pet = &Whelp(world, place, player);
            player.pet = pet->handle;
        }
        world.Follow(*pet, player);
        if (world.Time() < pet->talksAt)
            return;
        pet->talksAt = world.Time() + petIsSilent;
        auto line = static_cast<size_t>(world.chance.Whole(0, std::size(petTalk) - 1));
        Session::SendAround(world, *pet, SLogicMonsterCharNear{.handle = pet->handle, .content = petTalk[line]});
    });
});

// --- Traps and scenery ---

void Snap(World& world, Trap& trap, Player& player) {
    if (player.IsDead() || world.Time() < trap.snapsAt || glm::length(trap.position - player.position) > trapReach)
        return;
    trap.snapsAt = world.Time() + trapRests;
    player.hp -= std::max<int64_t>(1, player.strength.maxHp / trapTakes);
    player.changes |= Fighter::Hp;
    if (player.hp <= 0)
        world.Kill(player, nullptr);
}

const Joins g_things(when::step, [](World& world) {
    world.ForPlayed([&](Place& place, Player& player) {
        for (const auto& figure : place.figures) {
            if (KindOf(figure->handle) == Kind::Trap) {
                Snap(world, static_cast<Trap&>(*figure), player);
            } else if (KindOf(figure->handle) == Kind::Scenery) {
                double end = static_cast<Thing&>(*figure).leavesAt;
                figure->isGone = figure->isGone || (end > 0 && world.Time() >= end);
            }
        }
    });
});

// --- People ---

const Request<CLogicNPCTalk> g_talk([](Session& session, const CLogicNPCTalk& request) {
    const Figure* person = session.world.Find(request.npcHandle);
    const XCfgNpcData* row =
        person && KindOf(person->handle) == Kind::Person ? XCfgNpcDataMgr::SP().GetConfig(person->id) : nullptr;
    constexpr float earshot = 5;
    if (!row || person->place != session.player->place ||
        glm::length(person->position - session.player->position) > earshot)
        return;
    session.Send(SLogicNPCTalk{.flag = 1, .handle = person->handle, .talkStr = row->talk()});
});

} // namespace

} // namespace sandbox
