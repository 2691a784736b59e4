// What players write to those who make the game.
#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "protocol/Chat.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

constexpr size_t mostKept = 100, longest = 4000; // bytes

struct Suggestions {
    std::vector<std::string> kept; // from the oldest to the latest
    bool areWelcome = true;
    static void Describe(engine::ClassBuilder<Suggestions>& self);
};
DESCRIBE(Suggestions) {
    FIELD(kept);
    FIELD(areWelcome);
}

const Request<CChatSubmitSuggestion> g_suggest([](Session& session, const CChatSubmitSuggestion& request) {
    auto& suggestions = session.player->state->Of<Suggestions>();
    size_t length = request.SgtTitle.size() + request.SgtContent.size();
    bool isTaken = suggestions.areWelcome && !request.SgtTitle.empty() && length <= longest;
    if (isTaken) {
        suggestions.kept.push_back(
            fmt::format("{}: {}: {}", session.player->name, request.SgtTitle, request.SgtContent));
        if (suggestions.kept.size() > mostKept)
            suggestions.kept.erase(suggestions.kept.begin());
    }
    session.Send(SChatRetSubmitSuggestion{.SgtResult = isTaken});
});

std::string List(GameServer& server, const Command::Words& words) {
    auto& suggestions = server.state.Of<Suggestions>();
    if (words.size() == 1 && (words[0] == "on" || words[0] == "off"))
        suggestions.areWelcome = words[0] == "on";
    else if (!words.empty())
        throw std::invalid_argument("on or off");
    std::string list;
    for (const std::string& suggestion : suggestions.kept)
        list += suggestion + "\n";
    return list;
}

const Command g_suggestions("suggestions", "[on | off]", "list what players suggest, or refuse to hear more", List);

} // namespace

} // namespace sandbox
