// generator message-layouts: the messages as data, for tools that show and make them by name.
#include "tools/generator/Generator.h"
#include "tools/generator/Messages.h"

namespace tools {

namespace {

std::string ArrayName(const Message& message, const MessageField& list) {
    return message.className + "_" + list.RecordName();
}

std::string FieldArray(const Message& message, const std::string& name, const std::vector<MessageField>& fields) {
    if (fields.empty())
        return "";
    std::string text = "\nconstexpr FieldLayout " + name + "[] = {\n";
    for (const MessageField& field : fields) {
        text += "    {\"" + field.name + "\", FieldKind::";
        if (field.IsList()) {
            text += field.isLong ? "LongList" : "List";
            text += ", false, " + (field.record.empty() ? "{}" : ArrayName(message, field));
        } else {
            text += std::string(field.type->kind) + ", " + (field.isSecret ? "true" : "false") + ", {}";
        }
        text += "},\n";
    }
    return text + "};\n";
}

std::string Source(const MessageSystem& system) {
    std::string text = FillIn(R"(// Made from schema/messages/$system.txt: change that, not this.
#include "client/protocol/layout/MessageLayout.h"

namespace client {

namespace {
)",
                              {{"system", system.name}});
    std::string messages;
    for (const Message& message : system.messages) {
        for (const MessageField& field : message.fields) {
            if (field.IsList())
                text += FieldArray(message, ArrayName(message, field), field.record);
        }
        text += FieldArray(message, message.className, message.fields);
        messages += FillIn("    {\"$class\", $id, $type, $fields},\n",
                           {{"class", message.className},
                            {"id", std::to_string(system.id)},
                            {"type", std::to_string(message.subType)},
                            {"fields", message.fields.empty() ? "{}" : message.className}});
    }
    return text +
           FillIn(R"(
constexpr MessageLayout messages[] = {
$messages};

const SystemLayout g_layout("$system", messages$behind);

} // namespace

} // namespace client
)",
                  {{"messages", messages}, {"system", system.name}, {"behind", system.behind.empty() ? "" : ", true"}});
}

void WriteLayouts(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    for (const std::filesystem::path& input : inputs) {
        MessageSystem system = ReadMessageSystem(input);
        WriteIfChanged(folder / (system.name + "Layout.cpp"), Source(system));
    }
}

const GeneratorCommand command("message-layouts", WriteLayouts);

} // namespace

} // namespace tools
