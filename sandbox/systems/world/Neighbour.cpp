// A second game server of the same game, with a world of its own, to which players are sent and from which they return.
#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "protocol/Logic.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using client::SLogicTranspotToServer;

struct Neighbour {
    explicit Neighbour(GameServer& first) : server(first.state) { server.loginPassword = first.loginPassword; }
    GameServer server;
};

const EachStep g_neighbour([](GameServer& server) {
    if (auto* neighbour = server.FindPart<Neighbour>())
        neighbour->server.Step();
});

// Whoever of that name plays there; without one, whoever signed in last.
bool SendOn(GameServer& from, const std::string& name, SLogicTranspotToServer message) {
    auto* sessions = from.FindPart<Sessions>();
    if (!sessions)
        return false;
    const auto& all = sessions->All();
    auto found = std::find_if(all.rbegin(), all.rend(), [&](const auto& session) {
        return session->visitor && (name.empty() || session->player->name == name);
    });
    if (found == all.rend())
        return false;
    message.targetServerId = (*found)->visitor->home;
    (*found)->Send(message);
    sessions->Leave(**found); // he is in one world only
    return true;
}

std::string Switch(GameServer& server, const Command::Words& words) {
    std::string name = fmt::format("{}", fmt::join(words, " "));
    GameServer& neighbour = server.Part<Neighbour>().server;
    if (neighbour.Port() == 0 && !neighbour.Open())
        return "there is no free port for a second server";
    SLogicTranspotToServer there{.targetServerAddr = "127.0.0.1", .targetServerPort = neighbour.Port()};
    SLogicTranspotToServer back; // without an address: to the server that he chose
    if (!SendOn(server, name, there) && !SendOn(neighbour, name, back))
        throw std::invalid_argument("nobody of that name plays");
    return "";
}

const Command g_switch("switch", "[WHO]", "send a player to a second game server, or back from there", Switch);

} // namespace

} // namespace sandbox
