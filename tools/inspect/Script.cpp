/*
 * Prints the usage of each function that AllScriptFunctions gives, behind a prefix of eight
 * characters that is blank or says "missing", so the usages stay aligned and the output can be
 * searched for that word.
 */
#include <iostream>

#include "client/script/Offer.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

int PrintScriptFunctions(const std::vector<std::string>& words) {
    if (!words.empty())
        return 2;
    for (const client::ScriptFunction& function : client::AllScriptFunctions())
        std::cout << (function.isOffered() ? "        " : "missing ") << function.usage << "\n";
    return 0;
}

const InspectCommand
    g_command("script", "script",
              "list what scripts call on LuaStaticTools, and mark what no part of the client offers yet",
              PrintScriptFunctions);

} // namespace

} // namespace tools
