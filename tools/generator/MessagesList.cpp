// generator message-list: every message class and every system's handler in one list, for tests.
#include "tools/generator/Generator.h"
#include "tools/generator/Messages.h"

namespace tools {

namespace {

void WriteList(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    std::string includes, messages, handlers;
    for (const std::filesystem::path& input : inputs) {
        MessageSystem system = ReadMessageSystem(input);
        includes += "#include \"protocol/" + system.name + ".h\"\n";
        for (const Message& message : system.messages)
            messages += "    MessageClass::Of<" + message.className + ">(),\n";
        if (system.behind.empty())
            handlers += "    std::make_shared<" + system.name + "Handler>(),\n";
    }
    WriteIfChanged(folder / "AllMessages.cpp",
                   FillIn(R"(// Made from schema/messages/: change that, not this.
#include "tests/client/protocol/AllMessages.h"

$includes
namespace client {

const std::vector<MessageClass> allMessages = {
$messages};

const std::vector<std::shared_ptr<SystemHandler>> allHandlers = {
$handlers};

} // namespace client
)",
                          {{"includes", includes}, {"messages", messages}, {"handlers", handlers}}));
}

const GeneratorCommand command("message-list", WriteList);

} // namespace

} // namespace tools
