// Commands that make the server misbehave, and show what came over its lines.
#include <stdexcept>

#include <fmt/format.h>

#include "client/protocol/layout/MessageJson.h"
#include "engine/base/Numbers.h"
#include "sandbox/server/Command.h"
#include "sandbox/server/GameServer.h"

namespace sandbox {

namespace {

// The flag is a template argument, so each switch is a plain function of its own that fits
// Command::Run.
template <bool GameServer::*member>
std::string Switch(GameServer& server, const Command::Words& words) {
    if (words.size() != 1 || (words[0] != "on" && words[0] != "off"))
        throw std::invalid_argument("on or off?");
    // Echo is looked at for every message and so works at once. TakeIn copies the other two into a
    // new line, so connected clients keep what they had.
    server.*member = words[0] == "on";
    return "";
}

const Command g_echo("echo", "on|off", "send every message back instead of answering it", Switch<&GameServer::isEcho>);
const Command g_silent("silent", "on|off", "say nothing to clients that connect from now on",
                       Switch<&GameServer::isSilent>);
const Command g_split("split", "on|off", "send every byte on its own to clients that connect from now on",
                      Switch<&GameServer::isSplit>);

std::string Door(GameServer& server, const Command::Words& words) {
    // No word or too many become an empty text, which ends in the exception below and so shows the
    // usage.
    std::string how = words.size() == 1 ? words[0] : "";
    // Listens on the same port as before, so that clients find the server at the address they
    // know.
    if (how == "open")
        server.Open(server.Port());
    else if (how == "closed")
        server.Refuse();
    else if (how == "unanswered")
        server.LeaveUnanswered();
    else
        throw std::invalid_argument("how shall it stand?");
    return "";
}

const Command g_door("door", "open|closed|unanswered", "take new clients in, refuse them or let them wait", Door);

std::string Lag(GameServer& server, const Command::Words& words) {
    auto milliseconds = words.size() == 1 ? engine::ParseNumber<uint32_t>(words[0]) : std::nullopt;
    if (!milliseconds)
        throw std::invalid_argument("how many milliseconds?");
    // Reaches only those connected now; a later client starts without lag. "250" becomes 0.25
    // seconds, for which the division must not be one of integers. Bytes that already wait keep
    // their time.
    for (const auto& visitor : server.Visitors())
        visitor->line.lag = *milliseconds / 1000.0;
    return "";
}

const Command g_lag("lag", "MILLISECONDS", "keep everything that is sent to the clients back for so long", Lag);

std::string Cut(GameServer& server, const Command::Words&) {
    server.CutAll();
    return "";
}

const Command g_cut("cut", "", "end all lines without a word", Cut);

std::vector<uint8_t> Bytes(const Command::Words& words) {
    // Joined without spaces, so "09 03 01" and "090301" give the same bytes.
    return client::BytesFromHex(fmt::format("{}", fmt::join(words, "")));
}

std::string Send(GameServer& server, const Command::Words& words) {
    // No hexadecimal digit is an S, so this letter tells a message's name from bytes.
    if (words.empty() || words[0][0] != 'S') {
        server.SendToAll(Bytes(words));
        return "";
    }
    const auto* message = client::MessageLayout::Find(words[0]);
    if (!message)
        throw std::invalid_argument("there is no message " + words[0]);
    // RunCommand has split the JSON at its spaces, so it is put together again with single ones;
    // several spaces in a row inside a text shrink to one. Without any JSON the message is built
    // from an empty object.
    std::string fields = fmt::format("{}", fmt::join(words.begin() + 1, words.end(), " "));
    std::optional<engine::Json> json = engine::ReadJson(fields.empty() ? "{}" : fields);
    if (!json)
        throw std::invalid_argument("this is no JSON: " + fields);
    client::ByteBuffer body;
    client::FieldsFromJson(*message, *json, body);
    server.SendToAll(body.Unread());
    return "";
}

std::string SendRubbish(GameServer& server, const Command::Words& words) {
    std::vector<uint8_t> bytes = Bytes(words);
    // SendRaw adds no header and doesn't wait for the handshake, so the bytes may also land in the
    // middle of it.
    for (const auto& visitor : server.Visitors())
        visitor->line.SendRaw(bytes);
    return "";
}

const Command
    g_send("send", "BYTES|NAME JSON",
           R"(send a message to every client: send 09 03 01, or send SChatSystemMsg {"position":2,"massage":"Hi"})",
           Send);
const Command g_rubbish("rubbish", "BYTES", "send bytes that are no packet to every client", SendRubbish);

std::string Lines(GameServer& server, const Command::Words&) {
    std::string text = fmt::format("{} connected", server.Visitors().size());
    for (const auto& visitor : server.Visitors()) {
        // One client with a bad second packet out of three reads "1 connected", then "3 packets;
        // packet 2: wrong checksum of the body".
        text += fmt::format("\n{} packets", visitor->line.PacketCount());
        for (const std::string& fault : visitor->line.Faults())
            text += "; " + fault;
    }
    return text;
}

const Command g_lines("lines", "", "count the packets of every client and tell what was wrong with them", Lines);

} // namespace

} // namespace sandbox
