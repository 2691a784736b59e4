#include "tools/inspect/Inspect.h"

#include <algorithm>
#include <exception>
#include <filesystem>
#include <iostream>
#include <string_view>

#include <unistd.h>

namespace tools {

namespace {

std::vector<InspectCommand>& Commands() {
    static std::vector<InspectCommand> commands;
    return commands;
}

void PrintUsage(std::ostream& stream) {
    std::sort(Commands().begin(), Commands().end(),
              [](const InspectCommand& a, const InspectCommand& b) { return std::string_view(a.name) < b.name; });
    stream << "Looks into what the client knows.\n\n";
    for (const InspectCommand& command : Commands())
        stream << "  inspect " << command.usage << "\n      " << command.help << "\n";
}

// Becomes the program beside this one that has all commands. Comes back only when this is it.
void HandOn(char** words) {
    std::filesystem::path self = std::filesystem::read_symlink("/proc/self/exe");
    std::filesystem::path all = self.parent_path() / "inspect-all";
    if (self != all)
        execv(all.c_str(), words);
}

} // namespace

InspectCommand::InspectCommand(const char* name, const char* usage, const char* help, Run run)
    : name(name), usage(usage), help(help), run(run) {
    Commands().push_back(*this);
}

} // namespace tools

int main(int count, char** words) {
    using namespace tools;
    std::string_view name = count > 1 ? words[1] : "";
    for (const InspectCommand& command : Commands()) {
        if (name != command.name)
            continue;
        try {
            int code = command.run({words + 2, words + count});
            if (code == 2)
                std::cerr << "usage: inspect " << command.usage << "\n";
            return code;
        } catch (const std::exception& error) {
            std::cerr << "inspect: " << error.what() << "\n";
            return 1;
        }
    }
    HandOn(words);
    bool isAsked = name == "--help" || name == "help";
    PrintUsage(isAsked ? std::cout : std::cerr);
    return isAsked ? 0 : 2;
}
