// Who wants to trade with whom. Nobody has a table to trade at yet, so it ends with a yes.
#include "protocol/DealSystem.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "sandbox/systems/CommandWords.h"

namespace sandbox {

namespace {

using namespace client;

constexpr float earshot = 10;

// Searches one place, which must exist in the world, for exactly this name. The same name in
// another place is not found.
Player* FindPlayer(World& world, int place, std::string_view name) {
    const std::vector<Player*>& here = world.FindPlace(place)->players;
    auto found = std::ranges::find(here, name, &Player::name);
    return found == here.end() ? nullptr : *found;
}

void Ask(Session& asked, const Player& asks) {
    asked.Send(SDealSystemsDealRequest{.handle = asks.handle, .entityName = asks.name});
}

// Bots have nothing to spare.
const Request<CDealSystemcRequestDeal> g_ask([](Session& session, const CDealSystemcRequestDeal& request) {
    const Player* other = FindPlayer(session.world, session.player->place, request.entityName);
    if (!other || other == session.player)
        return session.IsTold("Nobody of that name is here.");
    // Whoever has a watcher is played by somebody and gets the question; the cast relies on
    // watchers being Sessions. Without one there is nobody to ask, so the refusal comes back at
    // once.
    if (other->watcher)
        Ask(static_cast<Session&>(*other->watcher), *session.player);
    else
        session.Send(SDealSystemsDealRefused{.entityName = other->name});
});

const Request<CDealSystemcReplyDeal> g_reply([](Session& session, const CDealSystemcReplyDeal& request) {
    const auto* asked = session.world.Find<Player>(request.handle);
    if (!asked)
        return;
    // A no is passed on to the one who asked. A yes is not: the one who gave it is told that the
    // other has changed his mind, which ends the matter.
    if (asked->watcher && !request.boAccept)
        static_cast<Session&>(*asked->watcher).Send(SDealSystemsDealRefused{.entityName = session.player->name});
    if (request.boAccept)
        session.IsTold(fmt::format("{} has thought better of it.", asked->name));
});

std::string LetAsk(GameServer& server, const Command::Words& words) {
    if (words.empty())
        throw std::invalid_argument("who wants to trade?");
    // Empty words let TakePlayer choose the player without a name; his place, level and position
    // serve for the bot.
    Command::Words nobody;
    const Player& last = *TakePlayer(server, nobody).player;
    World& world = server.Part<Sessions>().world;
    // Names may have several words: "Red" and "Fox" become "Red Fox".
    std::string name = fmt::format("{}", fmt::join(words, " "));
    Player* bot = FindPlayer(world, last.place, name);
    if (!bot) {
        // Nobody of that name is in this place, so a bot of the same level is made. The name is
        // set both on the player and in what is kept of him.
        bot = &world.AddBot(last.place, last.level);
        bot->name = bot->Kept().name = name;
    }
    // A player whom somebody plays is left where he stands, so he asks just those who happen to be
    // near him.
    if (!bot->watcher)
        world.Send(*bot, last.place, last.position);
    for (const Player* player : world.FindPlace(last.place)->watched) {
        if (player != bot && glm::length(player->position - bot->position) <= earshot)
            Ask(static_cast<Session&>(*player->watcher), *bot);
    }
    return "";
}

const Command g_trade("trade", "NAME",
                      "have a player ask those near him for a trade; one whom nobody plays comes for it", LetAsk);

} // namespace

} // namespace sandbox
