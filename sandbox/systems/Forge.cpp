#include "sandbox/systems/Forge.h"

#include <algorithm>
#include <stdexcept>

#include "protocol/Bag.h"
#include "sandbox/server/Command.h"
#include "sandbox/server/State.h"

namespace sandbox {

namespace {

struct Worn {
    std::vector<Item> items;
    static void Describe(engine::ClassBuilder<Worn>& self);
};

DESCRIBE(Worn) {
    FIELD(items);
}

struct Refusal {
    bool isNext = false;
    static void Describe(engine::ClassBuilder<Refusal>& self);
};

DESCRIBE(Refusal) {
    FIELD(isNext);
}

std::string Refuse(GameServer& server, const Command::Words&) {
    const auto& sessions = server.Part<Sessions>().All();
    if (sessions.empty())
        throw std::invalid_argument("nobody plays");
    const Player& player = *sessions.back()->player;
    player.state->Of<Refusal>(static_cast<uint64_t>(player.id)).isNext = true;
    return "";
}

const Command g_refuse("refuse", "", "have the forge refuse the next request of whoever signed in last", Refuse);

} // namespace

std::vector<Item>& WornBy(const Player& player) {
    return player.state->Of<Worn>(static_cast<uint64_t>(player.id)).items;
}

Item* FindWorn(const Player& player, uint64_t series) {
    std::vector<Item>& worn = WornBy(player);
    auto found = std::ranges::find(worn, series, &Item::series);
    return found == worn.end() ? nullptr : &*found;
}

void TellChanged(Session& session, const Item& piece) {
    session.Send(client::SBagItemDataChange{.data = ItemRecord(piece)});
    session.world.Recount(*session.player);
}

bool TakeRefusal(const Player& player) {
    return std::exchange(player.state->Of<Refusal>(static_cast<uint64_t>(player.id)).isNext, false);
}

} // namespace sandbox
