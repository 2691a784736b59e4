#include "client/program/Desk.h"

#include <filesystem>
#include <iostream>

#include "client/core/XEventManager.h"
#include "client/program/Options.h"
#include "client/program/way_in/WayIn.h"
#include "client/resources/BuildConfiguration.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/server/Command.h"

namespace client {

namespace {

std::weak_ptr<sandbox::Sandbox> s_servers;

const Answers g_openServers(ask::openServers, []() -> std::shared_ptr<void> {
    auto servers = std::make_shared<sandbox::Sandbox>();
    s_servers = servers;
    if (!BuildConfiguration().Find("PLATFORM_AUTH_URL") && servers->Open()) {
        BuildConfiguration::Replace("PLATFORM_AUTH_URL", servers->resources.AuthUrl());
        Frame::Join(Stage::Answers, [] {
            if (auto running = s_servers.lock())
                running->Step();
        });
    }
    return servers;
});

// "bag.png" and 5102 make "bag-5102.png".
std::string NameWith(const std::string& picture, int window) {
    std::filesystem::path path(picture);
    return path.replace_filename(path.stem().string() + "-" + std::to_string(window) + path.extension().string());
}

// As far as the command line says, and then what it has the sandbox do, the window and the taps that it names.
void GoIn(const Options& options, sandbox::Sandbox& servers) {
    WayIn::AwaitStart();
    if (options.until >= Options::Login)
        WayIn::AwaitLogin();
    if (options.until == Options::Login && !options.account.empty())
        WayIn::TypeAccount(options.account);
    if (options.until >= Options::Characters)
        WayIn::SignIn(options.account.empty() ? "player" : options.account);
    if (options.until >= Options::World) {
        sandbox::RunCommand(servers.game, "stories off");
        sandbox::RunCommand(servers.game, "quests off");
        WayIn::EnterWorld();
    }
    constexpr double toShow = 1.5;
    for (const std::string& order : options.orders) {
        std::cout << order << ": " << sandbox::RunCommand(servers.game, order) << "\n";
        WayIn::StepFor(toShow);
    }
    for (int window : options.windows) {
        SendEvent(EEvent::UI_Show, window);
        WayIn::StepFor(toShow);
        if (options.windows.size() == 1)
            break;
        if (!options.picture.empty())
            WritePngFile(Display::Screenshot(), NameWith(options.picture, window));
        SendEvent(EEvent::UI_Destory, window);
        SendEvent(EEvent::UI_ShowMainUI);
    }
    for (const std::string& path : options.taps) {
        WidgetDriver::Tap(path);
        WayIn::StepFor(toShow);
    }
    if (!options.held.empty()) {
        WidgetDriver::Press(options.held);
        WidgetDriver::Move(options.holdWay);
        WayIn::StepFor(toShow);
    }
    WayIn::StepFor(options.wait);
}

const Answers g_goIn(ask::goIn, [](const Options& options) {
    try {
        GoIn(options, *s_servers.lock());
        return 0;
    } catch (const DriverError& error) {
        std::cerr << "client: " << error.what() << "\n";
        return 1;
    }
});

} // namespace

} // namespace client
