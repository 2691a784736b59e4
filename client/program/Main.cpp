// The client as a program: opens the screen and loads the first scene. All that follows is up to the boot object.
#include <csignal>
#include <filesystem>
#include <iostream>

#include "client/app/LogicApp.h"
#include "client/boot/TinyUIManager.h"
#include "client/boot/XSharedPrefs.h"
#include "client/core/Log.h"
#include "client/program/BootBundles.h"
#include "client/program/Options.h"
#include "client/program/way_in/WayIn.h"
#include "client/resources/BuildConfiguration.h"
#include "client/resources/update/UpdateManager.h"
#include "client/ui/XUIManager.h"
#include "engine/base/Heap.h"
#include "engine/base/ThreadPool.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Display.h"
#include "engine/input/WindowInput.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/phone/VoiceService.h"
#include "engine/sound/SoundDevice.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/phone/AccountPhone.h"
#include "sandbox/phone/WebVoice.h"
#include "sandbox/server/Command.h"

namespace client {

namespace {

constexpr const char* firstScene = "SplashScene";
constexpr double longestBoot = 30; // seconds

bool HasBooted() {
    return LogicApp::HasStarted();
}

void EndInTheMiddleOfTheUpdate() {
    const TLoadingUI* loading = TinyUIManager::Instance().LoadingUI();
    bool isUnderWay = UpdateManager::Instance()->IsDownloading() && loading && loading->SliderLoadProgress &&
                      loading->SliderLoadProgress->Value() >= 0.5f;
    if (isUnderWay && loading->HasBackground())
        Frame::Quit();
    else if (HasBooted() || Frame::RealTime() > longestBoot)
        Frame::Quit(1);
}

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

int GoInAndEnd(const Options& options, sandbox::Sandbox& servers) {
    try {
        GoIn(options, servers);
        return 0;
    } catch (const DriverError& error) {
        std::cerr << "client: " << error.what() << "\n";
        return 1;
    }
}

bool OpenScreen(const Options& options) {
    DisplayMode mode = options.offscreen ? DisplayMode::Offscreen : DisplayMode::Window;
    if (!Display::Open(mode, options.width, options.height, "Ostrevin"))
        return false;
    if (mode == DisplayMode::Window) {
        WindowInput::Connect();
        SoundDevice::Open();
    }
    return true;
}

int Run(const Options& options) {
    Log::HearEngineLog();
    if (!OpenScreen(options)) {
        std::cerr << "client: there is no screen to draw on" << (options.offscreen ? "" : "; try --offscreen") << "\n";
        return 1;
    }
    if (options.language)
        XSharedPrefs::SaveInt("GameLang", *options.language);
    // On a desk, the publisher's side of the phone is played.
    auto phone = std::make_shared<sandbox::AccountPhone>();
    if (!options.account.empty())
        phone->account = options.account;
    Phone::SetSide(phone);
    // Nor is there any server, unless --config names one.
    sandbox::Sandbox servers;
    if (!BuildConfiguration().Find("PLATFORM_AUTH_URL") && servers.Open()) {
        BuildConfiguration::Replace("PLATFORM_AUTH_URL", servers.resources.AuthUrl());
        Frame::Join(Stage::Answers, [&servers] { servers.Step(); });
    }
    phone->payments = BuildConfiguration().Gate() + "pay.php";
    VoiceService::Use(std::make_shared<sandbox::WebVoice>(BuildConfiguration().Gate() + "voice/"));
    OpenBootBundles();
    SceneLoader::Load(firstScene);
    if (options.until == Options::Update)
        Frame::Join(Stage::End, EndInTheMiddleOfTheUpdate);
    else if (options.until == Options::Picture)
        Frame::Join(Stage::End, [] { Frame::Quit(); });
    else if (options.until >= Options::Boot)
        Frame::Quit(GoInAndEnd(options, servers));
    Frame::Run();

    int exitCode = Frame::ExitCode();
    if (!options.picture.empty() && !WritePngFile(Display::Screenshot(), options.picture)) {
        std::cerr << "client: " << options.picture << " can't be written\n";
        exitCode = 1;
    }
    return exitCode;
}

// What was drawn goes before the screen, and no job may outlive the program.
void End() {
    Scene::Clear();
    Log::Close();
    ThreadPool::Finish();
    SoundDevice::Close();
    Display::Close();
}

} // namespace

} // namespace client

int main(int count, char** words) {
    engine::ShareHeap();
    std::signal(SIGPIPE, SIG_IGN); // whoever reads the log may go away
    std::optional<client::Options> options = client::ReadOptions(count, words);
    if (!options)
        return 2;
    if (options->help) {
        std::cout << client::usage;
        return 0;
    }
    int exitCode = client::Run(*options);
    client::End();
    return exitCode;
}
