// The other side of the game as a program. It does what is typed into it; "help" tells what that can be.
#include <csignal>
#include <iostream>

#include "client/net/Encrypt.h"
#include "engine/base/Console.h"
#include "engine/base/Numbers.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/server/Command.h"

namespace sandbox {

namespace {

constexpr int defaultPort = 7000;
constexpr int framesPerSecond = 200;
constexpr int defaultWebPort = 7080;
constexpr int portIsTaken = 3; // the exit code, by which ./play knows
constexpr const char* usage =
    "usage: sandbox [--port PORT] [--web-port PORT] [--state FILE]\n"
    "               [--handshake-key NUMBER] [--login-password TEXT] [--login-salt TEXT]\n"
    "The file holds what the server remembers from one run to the next. Key, password and salt are those of the\n"
    "clients' boot scene; without a password or a salt, any will do.\n";

volatile std::sig_atomic_t g_isAskedToEnd = 0;

struct Options {
    int port = defaultPort;
    int webPort = defaultWebPort;
    std::string state;
    std::string loginPassword;
    std::string loginSalt;
};

// Throws what is wrong with them.
Options ReadOptions(int count, char** words) {
    Options options;
    for (int i = 1; i < count; i += 2) {
        std::string name = words[i];
        std::string value = i + 1 < count ? words[i + 1] : "";
        if (name == "--port" || name == "--web-port") {
            std::optional<uint16_t> port = engine::ParseNumber<uint16_t>(value);
            if (!port)
                throw std::invalid_argument(name + " needs a number from 0 to 65535; 0 takes any free one");
            (name == "--port" ? options.port : options.webPort) = *port;
        } else if (name == "--handshake-key") {
            client::Encrypt::SetHandshakeConstant(static_cast<uint32_t>(std::stoul(value, nullptr, 0)));
        } else if (name == "--login-password") {
            options.loginPassword = value;
        } else if (name == "--login-salt") {
            options.loginSalt = value;
        } else if (name == "--state" && !value.empty()) {
            options.state = value;
        } else {
            throw std::invalid_argument("what is " + name + "?");
        }
    }
    return options;
}

// One that can't be understood is put aside, so that it isn't written over at the end.
bool LoadState(GameServer& server, const std::string& file) {
    if (!engine::Files::Exists(file))
        return true; // the first run
    std::optional<std::string> text = engine::Files::ReadText(file);
    return (text && server.state.Load(*text)) || engine::Files::PutAside(file);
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
    Sandbox sandbox;
    GameServer& server = sandbox.game;
    server.loginPassword = options.loginPassword;
    sandbox.resources.SetLoginSalt(options.loginSalt);
    sandbox.resources.Web().KeepRequests(false); // nobody takes them
    if (!sandbox.Open(options.port, options.webPort))
        return portIsTaken;
    if (!options.state.empty() && !LoadState(server, options.state))
        return 1;
    auto save = [&] { return options.state.empty() || engine::Files::Write(options.state, server.state.Save()); };
    server.onMustKeep = [&save] { save(); };
    std::cout << "The sandbox listens on port " << server.Port() << ", its web gate is " << sandbox.resources.AuthUrl()
              << ". Type help for what it can do." << std::endl;
    engine::Frame::SetTargetRate(framesPerSecond);
    engine::Frame::Join(engine::Stage::Answers, [&] {
        RunTypedCommands(server);
        sandbox.Step();
        if (g_isAskedToEnd)
            engine::Frame::Quit();
    });
    engine::Frame::Run();
    if (!save()) {
        std::cerr << "sandbox: the game is not saved\n";
        return 1;
    }
    return engine::Frame::ExitCode();
}

} // namespace

} // namespace sandbox

int main(int count, char** words) {
    for (int signal : {SIGINT, SIGTERM, SIGHUP})
        std::signal(signal, [](int) { sandbox::g_isAskedToEnd = 1; });
    std::signal(SIGPIPE, SIG_IGN); // whoever reads the log may go away
    sandbox::Options options;
    try {
        options = sandbox::ReadOptions(count, words);
    } catch (const std::exception& error) {
        std::cerr << "sandbox: " << error.what() << "\n" << sandbox::usage;
        return 2;
    }
    return sandbox::Run(options);
}
