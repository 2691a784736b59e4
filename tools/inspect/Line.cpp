/*
 * Holds a connection to a game server open from the terminal: lines typed in hexadecimal go out as
 * messages, and what comes back is printed. TalkToServer runs the loop and hands typed lines to
 * SendTyped. The session reports to a Printer, whose flags end the loop and decide the exit code.
 * Sent and received messages go through the same Printer, and its time of last activity, together
 * with the session's own, tells IsQuiet when the wait may end.
 */
#include <iostream>
#include <thread>

#include "client/net/NetSession.h"
#include "client/protocol/layout/MessageJson.h"
#include "engine/base/Clock.h"
#include "engine/base/Console.h"
#include "engine/base/Numbers.h"
#include "engine/objects/Frame.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

using client::ByteBuffer;

constexpr int64_t quietTime = 2000; // ms

// Prints everything that happens on the line, one thing a line.
class Printer : public client::IMessageHandler {
public:
    bool hasFailed = false;
    bool hasSession = false;
    int64_t lastActivity = engine::Clock::Milliseconds();

    void Print(const std::string& line) {
        // endl flushes at once, so a program that reads through a pipe sees each event as it
        // happens.
        std::cout << line << std::endl;
        lastActivity = engine::Clock::Milliseconds();
    }

    void onConnected() override { Print("connected"); }
    void onEnterNormalSession() override {
        Print("session");
        hasSession = true;
    }
    void onHeartBeat(bool) override { Print("silence"); }
    void onConnectionError() override { Fail("no answer"); }
    void onReadWriteError(const std::string&) override { Fail("disconnected"); }
    void handle(std::shared_ptr<ByteBuffer> body) override {
        // The text must be made before the release, because it is read out of that buffer.
        Print("s " + client::BytesToHex(body->Unread()));
        ByteBuffer::release(body);
    }

private:
    void Fail(const std::string& line) {
        Print(line);
        hasFailed = true;
    }
};

void SendTyped(const std::string& line, Printer& printer) {
    try {
        std::vector<uint8_t> bytes = client::BytesFromHex(line);
        std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
        body->append(bytes);
        // The body is moved away here, so the echo is made from the bytes kept beside it, and only
        // when send accepts them. An exception ends just this line: it goes to stderr and the loop
        // takes the next one.
        if (client::NetSession::Instance().send(std::move(body)))
            printer.Print("c " + client::BytesToHex(bytes));
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
    }
}

// Nothing was printed, sent or received for a while. An attempt to connect is left to end by itself.
bool IsQuiet(const Printer& printer) {
    const client::NetSession& session = client::NetSession::Instance();
    // The later time counts: something printed at 10000 and traffic at 11500 make the line quiet
    // from 13501 on.
    int64_t last = std::max(printer.lastActivity, session.LastTraffic());
    return session.IsAlive() && engine::Clock::Milliseconds() - last > quietTime;
}

int TalkToServer(const std::vector<std::string>& words) {
    std::optional<uint16_t> port = words.size() < 2 ? std::nullopt : engine::ParseNumber<uint16_t>(words[1]);
    if (!port || words.size() > 3)
        return 2;
    // Base 0 lets the prefix choose: 0x10 is 16, 010 is 8 and 10 is ten.
    if (words.size() == 3)
        client::Encrypt::SetHandshakeConstant(static_cast<uint32_t>(std::stoul(words[2], nullptr, 0)));

    Printer printer;
    client::NetSession& session = client::NetSession::Instance();
    session.init(&printer);
    session.connect(words[0], *port, [](const std::string& line) { std::cerr << line << std::endl; });
    double last = engine::Clock::Seconds();
    while (!printer.hasFailed) {
        double now = engine::Clock::Seconds();
        engine::Frame::Step(now - last);
        last = now;
        session.notify();
        while (std::optional<std::string> line = engine::Console::NextLine())
            SendTyped(*line, printer);
        // Asked after the typed lines have been sent, so that the last line of a piped input still
        // goes out and gets its quiet time.
        if (engine::Console::IsAtEnd() && IsQuiet(printer))
            break;
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    bool hasUnsent = session.HasUnsent();
    if (hasUnsent)
        std::cerr << "inspect: not all messages could be sent" << std::endl;
    if (!printer.hasSession)
        std::cerr << "inspect: the server never shook hands" << std::endl;
    // The session was given the address of the local printer, so it is disposed of while the
    // printer still exists.
    session.Dispose();
    return printer.hasFailed || hasUnsent || !printer.hasSession ? 1 : 0;
}

constexpr const char* g_help =
    "connect to a game server; print what happens to the connection and every message, as\n"
    "      `inspect message` takes it. Messages to send are typed in hexadecimal. Ends with the line,\n"
    "      or after 2 quiet seconds when nothing more can be typed";

const InspectCommand g_command("line", "line HOST PORT [HANDSHAKE-KEY]", g_help, TalkToServer);

} // namespace

} // namespace tools
