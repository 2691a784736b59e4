// generator messages: the classes of each system's messages, its senders and its handler.
#include "tools/generator/Generator.h"
#include "tools/generator/Messages.h"

namespace tools {

namespace {

constexpr size_t lineWidth = 120;

std::string TypeOf(const MessageField& field) {
    return field.IsList() ? "MessageList<" + field.RecordName() + ">" : std::string(field.type->code);
}

// Texts, bytes and lists start out empty by themselves.
std::string Member(const MessageField& field) {
    bool isNumber = !field.IsList() && !field.type->byReference;
    std::string start = !isNumber ? "" : field.type->word == "bool" ? " = false" : " = 0";
    return TypeOf(field) + " " + field.name + start + ";\n";
}

std::string Parameter(const Message& message, const MessageField& field) {
    if (field.IsList())
        return "std::span<const " + message.className + "::" + field.RecordName() + "> " + field.name;
    if (field.type->word == "str")
        return "std::string_view " + field.name;
    return TypeOf(field) + " " + field.name;
}

std::vector<std::string> Parameters(const Message& message) {
    std::vector<std::string> parameters;
    for (const MessageField& field : message.fields)
        parameters.push_back(Parameter(message, field));
    return parameters;
}

// `start` and the words between commas, over as many lines as they take.
std::string Wrap(std::string_view start, const std::vector<std::string>& words, std::string_view end) {
    std::string text;
    std::string line(start);
    std::string indent(start.size(), ' ');
    for (size_t i = 0; i < words.size(); ++i) {
        bool isLast = i + 1 == words.size();
        if (line.size() + words[i].size() + (isLast ? end.size() : 1) > lineWidth) {
            line.pop_back();
            text += line + "\n";
            line = indent;
        }
        line += words[i] + (isLast ? "" : ", ");
    }
    return text + line + std::string(end) + "\n";
}

std::string Call(const std::string& function, const std::vector<std::string>& names) {
    return Wrap("    body." + function + "(", names, ");");
}

// Reads or writes the fields: lists on their own, all that stands between two of them at once.
std::string Calls(const std::string& verb, const std::vector<MessageField>& fields) {
    std::string text;
    std::vector<std::string> plain;
    auto endPlain = [&] {
        if (!plain.empty())
            text += Call(verb, plain);
        plain.clear();
    };
    for (const MessageField& field : fields) {
        if (field.IsList()) {
            endPlain();
            text += Call(verb + (field.isLong ? "LongList" : "List"), {field.name});
        } else {
            plain.push_back(field.name);
        }
    }
    endPlain();
    return text;
}

std::string DeclareReading(const std::vector<MessageField>& fields, std::string_view indent) {
    std::string text;
    if (!fields.empty())
        text += "\n";
    text += indent;
    text += fields.empty() ? "void read(BodyReader&) {}\n" : "void read(BodyReader& body);\n";
    text += indent;
    return text + (fields.empty() ? "void fill(BodyWriter&) const {}\n" : "void fill(BodyWriter& body) const;\n");
}

std::string DefineReading(const std::string& className, const std::vector<MessageField>& fields) {
    if (fields.empty())
        return "";
    return FillIn(R"(
void $class::read(BodyReader& body) {
$read}

void $class::fill(BodyWriter& body) const {
$fill}
)",
                  {{"class", className}, {"read", Calls("Read", fields)}, {"fill", Calls("Write", fields)}});
}

// Scripts read what the server sends.
std::string DeclareDescription(const Message& message, const std::string& className, std::string_view indent) {
    if (message.IsFromClient())
        return "";
    return std::string(indent) + "static void Describe(engine::ClassBuilder<" + className + ">& self);\n";
}

std::string DeclareRecord(const Message& message, const MessageField& list) {
    std::string text = "    struct " + list.RecordName() + " {\n";
    if (list.isLong) {
        int smallest = 0;
        for (const MessageField& field : list.record)
            smallest += field.type->smallestSize;
        text += "        static constexpr size_t smallestSize = " + std::to_string(smallest) + "; // in the body\n\n";
    }
    for (const MessageField& field : list.record)
        text += "        " + Member(field);
    text += DeclareReading(list.record, "        ");
    return text + DeclareDescription(message, list.RecordName(), "        ") + "    };\n\n";
}

std::string DeclareMessage(const MessageSystem& system, const Message& message) {
    std::string text = FillIn(
        R"(
struct $class {
    static constexpr MessageId messageId{"$class", $id, $type};

)",
        {{"class", message.className}, {"id", std::to_string(system.id)}, {"type", std::to_string(message.subType)}});
    for (const MessageField& field : message.fields) {
        if (field.IsList())
            text += DeclareRecord(message, field);
    }
    for (const MessageField& field : message.fields)
        text += "    " + Member(field);
    text += DeclareReading(message.fields, "    ");
    return text + DeclareDescription(message, message.className, "    ") + "};\n";
}

std::string DeclareSenders(const MessageSystem& system) {
    std::string senders;
    for (const Message& message : system.messages) {
        if (message.IsFromClient())
            senders += Wrap("    static void " + message.name + "(", Parameters(message), ");");
    }
    return FillIn(
        "\n// What the client asks of the server: one function for each message.\nclass $systemFunction {$senders};\n",
        {{"system", system.name}, {"senders", senders.empty() ? "" : "\npublic:\n" + senders}});
}

std::string DeclareHandler(const MessageSystem& system) {
    std::string methods;
    std::string overridden;
    for (const Message& message : system.messages) {
        if (message.IsFromClient())
            continue;
        std::initializer_list<std::pair<std::string_view, std::string>> words = {
            {"name", message.name}, {"class", message.className}, {"system", system.name}};
        methods +=
            FillIn("    virtual void Handle$name(const $class& message) { Hear<$class>::Tell(message); }\n", words);
        overridden += FillIn(R"(
        if (!std::is_same_v<decltype(&Handler::Handle$name), void ($systemHandler::*)(const $class&)>)
            Hear<$class>::s_isOverridden = true;)",
                             words);
    }
    return FillIn(R"(
// Reads what the server says and brings it to whoever hears it (Hear.h). A class below it may override the methods.
class $systemHandler : public SystemHandler {
public:
    uint8_t SystemId() const override { return $id; }
    void onMessage(const std::shared_ptr<ByteBuffer>& msgBuffer, uint8_t sType) override;
$methods
    // Remembers which messages a class below this one takes for itself.
    template <class Handler>
    static void NoteOverridden() {$overridden
    }
};
)",
                  {{"system", system.name},
                   {"id", std::to_string(system.id)},
                   {"overridden", overridden},
                   {"methods", methods.empty() ? "" : "\n" + methods}});
}

std::string Header(const MessageSystem& system) {
    std::string text = FillIn(R"(// Made from schema/messages/$system.txt: change that, not this.
#pragma once

#include "client/protocol/Hear.h"
#include "client/protocol/Message.h"
#include "client/protocol/SystemHandler.h"

namespace client {

class BodyReader;
class BodyWriter;
)",
                              {{"system", system.name}});
    for (const Message& message : system.messages)
        text += DeclareMessage(system, message);
    return text + DeclareSenders(system) + DeclareHandler(system) + "\n} // namespace client\n";
}

std::string DefineSender(const MessageSystem& system, const Message& message) {
    std::vector<std::string> fields;
    for (const MessageField& field : message.fields)
        fields.push_back(field.name);
    return "\n" + Wrap("void " + system.name + "Function::" + message.name + "(", Parameters(message), ") {") +
           Wrap("    SendToServer(" + message.className + "{", fields, "});") + "}\n";
}

std::string DefineDispatch(const MessageSystem& system) {
    std::string cases;
    for (const Message& message : system.messages) {
        if (!message.IsFromClient())
            cases += FillIn("    case $class::messageId.subType:\n        return Handle$name(body.Read<$class>());\n",
                            {{"class", message.className}, {"name", message.name}});
    }
    if (cases.empty())
        return FillIn("\nvoid $systemHandler::onMessage(const std::shared_ptr<ByteBuffer>&, uint8_t) {}\n",
                      {{"system", system.name}});
    return FillIn(R"(
void $systemHandler::onMessage(const std::shared_ptr<ByteBuffer>& msgBuffer, uint8_t sType) {
    if (!msgBuffer)
        return;
    BodyReader body(msgBuffer->Unread());
    switch (sType) {
$cases    }
}
)",
                  {{"system", system.name}, {"cases", cases}});
}

// The game's own handler of the system, and all that it may hear.
std::string Register(const MessageSystem& system) {
    std::string text;
    if (!system.handler.empty())
        text += FillIn(
            "\nclass $handler final : public $systemHandler {};\nstatic const HandlerClass<$handler> g_handler;\n",
            {{"handler", system.handler}, {"system", system.name}});
    std::string messages;
    for (const Message& message : system.messages) {
        if (!message.IsFromClient())
            messages +=
                FillIn("    {$class::messageId, Hear<$class>::IsHeard, $isForScripts},\n",
                       {{"class", message.className}, {"isForScripts", message.isForScripts ? "true" : "false"}});
    }
    if (messages.empty())
        return text;
    return text + "\nstatic const ServerMessages g_messages{{\n" + messages + "}};\n";
}

std::string Source(const MessageSystem& system) {
    std::string text = FillIn(R"(// Made from schema/messages/$system.txt: change that, not this.
#include "protocol/$system.h"

#include "client/protocol/BodyReader.h"
#include "client/protocol/BodyWriter.h"
#include "client/protocol/HandlerClass.h"
#include "client/protocol/SendToServer.h"

namespace client {
)",
                              {{"system", system.name}});
    for (const Message& message : system.messages) {
        for (const MessageField& field : message.fields) {
            if (field.IsList())
                text += DefineReading(message.className + "::" + field.RecordName(), field.record);
        }
        text += DefineReading(message.className, message.fields);
    }
    for (const Message& message : system.messages) {
        if (message.IsFromClient())
            text += DefineSender(system, message);
    }
    return text + DefineDispatch(system) + Register(system) + "\n} // namespace client\n";
}

void WriteCode(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    for (const std::filesystem::path& input : inputs) {
        MessageSystem system = ReadMessageSystem(input);
        WriteIfChanged(folder / (system.name + ".h"), Header(system));
        WriteIfChanged(folder / (system.name + ".cpp"), Source(system));
    }
}

const GeneratorCommand command("messages", WriteCode);

} // namespace

} // namespace tools
