// The other side of the game as a program. It does what is typed into it; "help" tells what that can be.
#include <iostream>

#include "client/net/Encrypt.h"
#include "engine/base/Console.h"
#include "engine/objects/Frame.h"
#include "sandbox/server/Command.h"
#include "sandbox/server/GameServer.h"

namespace sandbox {

namespace {

constexpr int defaultPort = 7000;
constexpr int framesPerSecond = 200;

struct Options {
    int port = defaultPort;
    std::string state;
};

// False when they can't be understood.
bool ReadOptions(int count, char** words, Options& options) {
    for (int i = 1; i + 1 < count; i += 2) {
        std::string_view name = words[i];
        if (name == "--port")
            options.port = std::stoi(words[i + 1]);
        else if (name == "--handshake-key")
            client::Encrypt::SetHandshakeConstant(static_cast<uint32_t>(std::stoul(words[i + 1], nullptr, 0)));
        else if (name == "--state")
            options.state = words[i + 1];
        else
            return false;
    }
    return count % 2 == 1;
}

void RunTypedCommands(GameServer& server) {
    while (std::optional<std::string> line = engine::Console::NextLine()) {
        if (*line == "quit")
            engine::Frame::Quit();
        else if (std::string answer = RunCommand(server, *line); !answer.empty())
            std::cout << answer << std::endl;
    }
}

int Run(const Options& options) {
    GameServer server;
    if (!server.Open(options.port))
        return 1;
    if (!options.state.empty())
        RunCommand(server, "load " + options.state);
    std::cout << "The sandbox listens on port " << server.Port() << ". Type help for what it can do." << std::endl;
    engine::Frame::SetTargetRate(framesPerSecond);
    engine::Frame::Join(engine::Stage::Answers, [&] {
        RunTypedCommands(server);
        server.Step();
    });
    engine::Frame::Run();
    if (!options.state.empty())
        RunCommand(server, "save " + options.state);
    return engine::Frame::ExitCode();
}

} // namespace

} // namespace sandbox

int main(int count, char** words) {
    sandbox::Options options;
    try {
        if (sandbox::ReadOptions(count, words, options))
            return sandbox::Run(options);
    } catch (const std::exception&) { // a word that should be a number
    }
    std::cerr << "usage: sandbox [--port PORT] [--handshake-key NUMBER] [--state FILE]\n"
                 "The file holds what the server remembers from one run to the next.\n";
    return 2;
}
