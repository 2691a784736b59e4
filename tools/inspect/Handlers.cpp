#include <iostream>

#include "client/protocol/HandlerClass.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

int PrintUnheard(const std::vector<std::string>& words) {
    if (!words.empty())
        return 2;
    for (const client::ServerMessage& message : client::AllServerMessages()) {
        if (!message.isHeard())
            std::cout << message.id.name << "\n";
    }
    return 0;
}

const InspectCommand g_command("handlers", "handlers", "list what the server says and no part of the client hears yet",
                               PrintUnheard);

} // namespace

} // namespace tools
