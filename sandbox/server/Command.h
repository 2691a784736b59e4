// What people and tests tell the sandbox to do, as one line of text: "echo on", "cut". Each command registers itself
// from its own file, so that a game system brings its own ones along:
//
//   const Command g_command("level", "ACTOR LEVEL", "give a character another level", SetLevel);
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace sandbox {

class GameServer;

struct Command {
    using Words = std::vector<std::string>;
    // Gets the words behind the name and returns what to print. An exception prints its text.
    using Run = std::function<std::string(GameServer& server, const Words& words)>;

    Command(const char* name, const char* usage, const char* help, Run run);

    const char* name;
    const char* usage; // of the words behind the name
    const char* help;
    Run run;
};

// Runs one line and returns its answer; "help" lists all commands.
std::string RunCommand(GameServer& server, std::string_view line);

} // namespace sandbox
