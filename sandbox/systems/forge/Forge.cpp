/*
 * Keeps, for each player, the gear that he wears and a mark that the forge shall refuse him once.
 * Other systems change a worn piece in place through FindWorn and then call TellChanged, which
 * sends its record and recounts his strength. The command sets the mark, and TakeRefusal reads it.
 */
#include "sandbox/systems/forge/Forge.h"

#include <algorithm>

#include "protocol/Bag.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/CommandWords.h"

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

std::string Refuse(Session& session, const Command::Words&) {
    session.player->state->Of<Refusal>(session.player->id).isNext = true;
    return "";
}

const PlayerCommand g_refuse("refuse", "[WHO]", "have the forge refuse a player's next request", Refuse);

} // namespace

std::vector<Item>& WornBy(const Player& player) {
    return player.state->Of<Worn>(player.id).items;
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

// Reading clears the mark, so callers ask only once all else about the request is in order;
// otherwise a useless request would use it up.
bool TakeRefusal(const Player& player) {
    return std::exchange(player.state->Of<Refusal>(player.id).isNext, false);
}

} // namespace sandbox
