#include <iostream>
#include <stdexcept>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "client/protocol/layout/MessageJson.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

using Json = nlohmann::ordered_json;

// `s 080a2a0001` as JSON.
Json TellBody(const std::string& line) {
    char sender = line[0];
    std::vector<uint8_t> body = client::BytesFromHex(std::string_view(line).substr(1));
    if (body.size() < 2)
        throw std::runtime_error("a body begins with the system id and the number of the message");
    const char* side = sender == 's' ? "server" : "client";
    const auto* message = client::MessageLayout::Find(sender == 's' ? 'S' : 'C', body[0], body[1]);
    if (!message)
        throw std::runtime_error(fmt::format("the {} sends no message {} of system {}", side, body[1], body[0]));
    Json fields = client::FieldsToJson(*message, std::span(body).subspan(2), client::Secrets::Show);
    return {{"from", std::string(1, sender)},
            {"system", message->systemId},
            {"type", message->subType},
            {"name", message->name},
            {"fields", std::move(fields)}};
}

std::string MakeBody(const Json& told) {
    auto name = told.find("name");
    if (name == told.end() || !name->is_string())
        throw std::runtime_error("the member \"name\" must name a message, for example \"CBagSplit\"");
    const auto* message = client::MessageLayout::Find(name->get_ref<const std::string&>());
    if (!message)
        throw std::runtime_error(fmt::format("there is no message {}", name->get_ref<const std::string&>()));
    client::ByteBuffer body;
    client::FieldsFromJson(*message, told.value("fields", Json::object()), body);
    return client::BytesToHex(body.Unread());
}

std::string AnswerLine(std::string line) {
    line.erase(line.find_last_not_of(" \t\r") + 1);
    line.erase(0, line.find_first_not_of(" \t"));
    auto asText = [](const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); };
    try {
        if (line.starts_with("s ") || line.starts_with("c "))
            return asText(TellBody(line));
        if (line.starts_with("{"))
            return MakeBody(Json::parse(line));
        throw std::runtime_error("a line is `s HEX`, `c HEX` or the JSON of a message");
    } catch (const Json::parse_error& error) {
        return asText({{"error", fmt::format("this is no JSON from character {} on", error.byte)}});
    } catch (const std::exception& error) {
        return asText({{"error", error.what()}});
    }
}

int TranslateMessages(const std::vector<std::string>& words) {
    if (!words.empty())
        return 2;
    for (std::string line; std::getline(std::cin, line);)
        std::cout << AnswerLine(std::move(line)) << std::endl;
    return 0;
}

const InspectCommand g_command("message", "message",
                               "translate message bodies: each line `s HEX` (from the server) or `c HEX` (from the\n"
                               "      client) into JSON, and such JSON back into hexadecimal",
                               TranslateMessages);

} // namespace

} // namespace tools
