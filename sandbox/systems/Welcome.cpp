/*
 * Holds back commands until a player with a session joins, then runs them in the order they were
 * given and prints answers that aren't empty. Joining merely sets a flag, and the next server step
 * does the work, outside the handling of the join. Lines are dropped as they are run, so one added
 * later waits for the next player who joins.
 */
#include <iostream>

#include "sandbox/systems/CommandWords.h"
#include "sandbox/world/When.h"

namespace sandbox {

namespace {

// What is said before anybody plays, though it needs somebody whom it can be about.
struct Welcome {
    explicit Welcome(GameServer&) {}

    std::vector<std::string> lines;
    bool hasCome = false;
};

std::string Keep(GameServer& server, const Command::Words& words) {
    std::string line;
    for (const std::string& word : words)
        line += word + " ";
    server.Part<Welcome>().lines.push_back(line);
    return "";
}

const Joins g_joined(when::joined, [](World&, Player& player) {
    if (Session* session = Session::Of(player))
        session->server.Part<Welcome>().hasCome = true;
});
const EachStep g_step([](GameServer& server) {
    auto& welcome = server.Part<Welcome>();
    if (!std::exchange(welcome.hasCome, false))
        return;
    // The lines are taken out before any runs, so a command that itself adds a line doesn't change
    // the list being walked.
    for (const std::string& line : std::exchange(welcome.lines, {})) {
        if (std::string answer = RunCommand(server, line); !answer.empty())
            std::cout << answer << std::endl;
    }
});

const Command g_welcome("welcome", "COMMAND", "do that as soon as somebody comes into the world", Keep);

} // namespace

} // namespace sandbox
