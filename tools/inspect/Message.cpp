/*
 * Translates message bodies between hexadecimal and JSON, a line of input at a time. AnswerLine
 * looks at how a line begins and passes it to TellBody, which reads bytes, or to MakeBody, which
 * makes them; both find the message's layout first and let it guide the fields. Their exceptions
 * become JSON as well, so each line of input gets one line of output.
 */
#include <iostream>
#include <stdexcept>

#include <fmt/format.h>

#include "client/protocol/layout/MessageJson.h"
#include "engine/base/TextParts.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

using engine::Json;

// `s 080a2a0001` as JSON.
Json TellBody(const std::string& line) {
    char sender = line[0];
    std::vector<uint8_t> body = client::BytesFromHex(std::string_view(line).substr(1));
    if (body.size() < 2)
        throw std::runtime_error("a body begins with the system id and the number of the message");
    const char* side = sender == 's' ? "server" : "client";
    // The first two bytes choose the layout, together with the side that sends: for `s 080a2a0001`
    // that is system 8, message 10, and the fields are read from 2a 00 01.
    const auto* message = client::MessageLayout::Find(sender == 's' ? 'S' : 'C', body[0], body[1]);
    if (!message)
        throw std::runtime_error(fmt::format("the {} sends no message {} of system {}", side, body[1], body[0]));
    Json fields = client::FieldsToJson(*message, std::span(body).subspan(2), client::Secrets::Show);
    return Json::Object({{"from", std::string(1, sender)},
                         {"system", message->systemId},
                         {"type", message->subType},
                         {"name", message->name},
                         {"fields", std::move(fields)}});
}

// The name alone finds the layout; the members "from", "system" and "type" are not read, so what
// TellBody wrote can be given back as it is. The answer is bare hexadecimal without the leading
// letter, the form that `inspect line` takes as typed input.
std::string MakeBody(const Json& told) {
    const Json& name = told["name"];
    if (!name.IsText())
        throw std::runtime_error("the member \"name\" must name a message, for example \"CBagSplit\"");
    const auto* message = client::MessageLayout::Find(name.ToText());
    if (!message)
        throw std::runtime_error(fmt::format("there is no message {}", name.ToText()));
    client::ByteBuffer body;
    client::FieldsFromJson(*message, told.Has("fields") ? told["fields"] : Json::Object(), body);
    return client::BytesToHex(body.Unread());
}

std::string AnswerLine(std::string_view typed) {
    std::string line(engine::Trimmed(typed));
    try {
        if (line.starts_with("s ") || line.starts_with("c "))
            return TellBody(line).Write();
        // A line that begins with a brace but gives no JSON ends at the throw below, like any
        // other unknown line.
        if (std::optional<Json> told = line.starts_with("{") ? engine::ReadJson(line) : std::nullopt)
            return MakeBody(*told);
        throw std::runtime_error("a line is `s HEX`, `c HEX` or the JSON of a message");
    } catch (const std::exception& error) {
        return Json::Object({{"error", error.what()}}).Write();
    }
}

int TranslateMessages(const std::vector<std::string>& words) {
    if (!words.empty())
        return 2;
    // Mistakes in the lines do not change the exit code, they show in the answers.
    for (std::string line; std::getline(std::cin, line);)
        std::cout << AnswerLine(line) << std::endl;
    return 0;
}

const InspectCommand g_command("message", "message",
                               "translate message bodies: each line `s HEX` (from the server) or `c HEX` (from the\n"
                               "      client) into JSON, and such JSON back into hexadecimal",
                               TranslateMessages);

} // namespace

} // namespace tools
