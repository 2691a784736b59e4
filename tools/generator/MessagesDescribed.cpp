// generator described-messages: how scripts see the messages that the server sends.
#include "tools/generator/Generator.h"
#include "tools/generator/Messages.h"

namespace tools {

namespace {

std::string Describe(const std::string& className, const std::vector<MessageField>& fields, bool isForScripts = false) {
    std::string text = "\nDESCRIBE(" + className + ") {";
    for (const MessageField& field : fields)
        text += "\n    FIELD(" + field.name + ");";
    if (isForScripts)
        text += "\n    LeaveToScripts(self);";
    return text + (fields.empty() && !isForScripts ? "}\n" : "\n}\n");
}

std::string Source(const MessageSystem& system) {
    std::string text = FillIn(R"(// Made from schema/messages/$system.txt: change that, not this.
#include "client/protocol/DescribedMessage.h"
#include "protocol/$system.h"

namespace client {
)",
                              {{"system", system.name}});
    for (const Message& message : system.messages) {
        if (message.IsFromClient())
            continue;
        for (const MessageField& field : message.fields) {
            if (field.IsList())
                text += Describe(message.className + "::" + field.RecordName(), field.record);
        }
        text += Describe(message.className, message.fields, message.isForScripts);
    }
    return text + "\n} // namespace client\n";
}

void WriteDescribed(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    for (const std::filesystem::path& input : inputs) {
        MessageSystem system = ReadMessageSystem(input);
        WriteIfChanged(folder / (system.name + "Described.cpp"), Source(system));
    }
}

const GeneratorCommand command("described-messages", WriteDescribed);

} // namespace

} // namespace tools
