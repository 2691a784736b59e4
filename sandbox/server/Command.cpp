/*
 * Keeps all commands in one table sorted by name and runs a line by splitting it at white space
 * and looking up its first word. Commands enter the table as their global objects are constructed.
 * Whatever a command throws becomes part of the answer, so callers get text in either case.
 */
#include "sandbox/server/Command.h"

#include <map>
#include <sstream>

#include <fmt/format.h>

#include "engine/base/Log.h"

namespace sandbox {

namespace {

std::map<std::string_view, Command>& Commands() {
    static std::map<std::string_view, Command> commands;
    return commands;
}

std::string Usage(const Command& command) {
    return fmt::format("{}{}{}", command.name, *command.usage ? " " : "", command.usage);
}

std::string Help(GameServer&, const Command::Words&) {
    std::string text;
    for (const auto& [name, command] : Commands())
        text += fmt::format("{:<28} {}\n", Usage(command), command.help);
    // Takes off the last line break. The text can't be empty here, since help itself is in the
    // table.
    text.pop_back();
    return text;
}

const Command g_help("help", "", "list all commands", Help);

} // namespace

Command::Command(const char* name, const char* usage, const char* help, Run run)
    : name(name), usage(usage), help(help), run(std::move(run)) {
    // The table holds a copy, but its key only points at the characters of the name, which must
    // therefore live as long as the program, as a literal does.
    if (!Commands().emplace(name, *this).second)
        engine::LogError("The sandbox has two commands {}", name);
}

std::string RunCommand(GameServer& server, std::string_view line) {
    std::istringstream stream{std::string(line)};
    Command::Words words;
    for (std::string word; stream >> word;)
        words.push_back(word);
    if (words.empty())
        return "";
    auto found = Commands().find(words[0]);
    if (found == Commands().end())
        return fmt::format("there is no command {}; try help", words[0]);
    words.erase(words.begin());
    try {
        return found->second.run(server, words);
    } catch (const std::exception& error) {
        // "echo maybe" thus answers "on or off?" and below it "usage: echo on|off".
        return fmt::format("{}\nusage: {}", error.what(), Usage(found->second));
    }
}

} // namespace sandbox
