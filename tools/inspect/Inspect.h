// The frame of `inspect`, the command-line tool that looks into what the client knows.
#pragma once

#include <string>
#include <vector>

namespace tools {

// One command, for example "ids". It registers itself from its own file:
//   static const InspectCommand command("ids", "ids events|attributes", "print names and numbers", Run);
// Run gets the words behind the command's name and returns the exit code; 2 prints how to use it.
struct InspectCommand {
    using Run = int (*)(const std::vector<std::string>& words);

    InspectCommand(const char* name, const char* usage, const char* help, Run run);

    const char* name;
    const char* usage;
    const char* help;
    Run run;
};

} // namespace tools
