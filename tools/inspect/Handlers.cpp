#include <iostream>

#include "client/protocol/HandlerClass.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

void Print(const char* title, bool isForScripts) {
    std::cout << title << "\n";
    for (const client::ServerMessage& message : client::AllServerMessages()) {
        if (!message.isHeard() && message.isForScripts == isForScripts)
            std::cout << "    " << message.id.name << "\n";
    }
}

int PrintUnheard(const std::vector<std::string>& words) {
    if (!words.empty())
        return 2;
    Print("Nobody hears yet:", false);
    Print("\nLeft to scripts:", true);
    return 0;
}

const InspectCommand g_command("handlers", "handlers", "list what the server says and no part of the client hears",
                               PrintUnheard);

} // namespace

} // namespace tools
