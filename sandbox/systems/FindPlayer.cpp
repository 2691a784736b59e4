#include "sandbox/systems/FindPlayer.h"

#include <algorithm>

#include "sandbox/systems/Session.h"

namespace sandbox {

Player* FindNeighbour(World& world, int place, std::string_view name) {
    const std::vector<Player*>& here = world.FindPlace(place)->players;
    auto found = std::ranges::find(here, name, &Player::name);
    return found == here.end() ? nullptr : *found;
}

Player* FindPlayer(World& world, int place, std::string_view name) {
    Player* found = FindNeighbour(world, place, name);
    world.ForPlayed([&](const Place&, Player& player) {
        if (!found && player.name == name)
            found = &player;
    });
    return found;
}

bool CanAnswer(const Player& asked, const Player& asks) {
    const Session* session = Session::Of(asked);
    if (session && session->visitor)
        return true;
    if (asks.watcher)
        asks.watcher->IsTold("{} is away for the moment.", {asked.name});
    return false;
}

Player& BringPlayer(World& world, const Player& other, const std::string& name) {
    Player* player = FindNeighbour(world, other.place, name);
    if (!player) {
        player = &world.AddBot(other.place, other.level);
        player->name = player->Kept().name = name;
    }
    if (!player->watcher)
        world.Send(*player, other.place, other.position);
    return *player;
}

} // namespace sandbox
