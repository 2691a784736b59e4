// The client as a program: opens the screen and loads the first scene. All that follows is up to the boot object.
#include <csignal>
#include <iostream>

#include "client/app/LogicApp.h"
#include "client/boot/TinyUIManager.h"
#include "client/boot/XSharedPrefs.h"
#include "client/core/Log.h"
#include "client/program/BootBundles.h"
#include "client/program/Options.h"
#include "client/resources/BuildConfiguration.h"
#include "client/resources/update/UpdateManager.h"
#include "client/ui/XUIManager.h"
#include "engine/base/ThreadPool.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Display.h"
#include "engine/input/Input.h"
#include "engine/input/WindowInput.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/sound/SoundDevice.h"
#include "sandbox/phone/AccountPhone.h"
#include "sandbox/web/ResourceServer.h"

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

void Tap(const std::string& path) {
    constexpr int finger = 0;
    InputEvents::Press(finger, WidgetDriver::ScreenPoint(path));
    InputEvents::Release(finger);
}

// Opens the window and taps the widgets that the command line names, each after the one before has shown what it does.
// True when nothing is left to do.
bool PlayOptions(const Options& options) {
    constexpr int framesToShow = 45;
    static size_t done = 0;
    static int64_t busyUntil = 0;
    if (Frame::Number() < busyUntil)
        return false;
    size_t windows = options.window ? 1 : 0;
    if (done == windows + options.taps.size())
        return true;
    busyUntil = Frame::Number() + framesToShow;
    if (done < windows)
        XEventManager::SP().SendEvent(EEvent::UI_Show, *options.window);
    else
        RunOnMainThread([path = options.taps[done - windows]] { Tap(path); }); // before the next frame takes its input
    ++done;
    return false;
}

void EndAfterBoot(const Options& options) {
    if (HasBooted()) {
        if (PlayOptions(options))
            Frame::Quit();
    } else if (std::string failure = TinyUIManager::Instance().NoticeText(); !failure.empty()) {
        std::cerr << "client: the boot ended with: " << failure << "\n";
        Frame::Quit(1);
    } else if (Frame::RealTime() > longestBoot) {
        std::cerr << "client: the boot got stuck; the log tells where\n";
        Frame::Quit(1);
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
    Phone::SetSide(std::make_shared<sandbox::AccountPhone>());
    // Nor is there any server, unless --config names one.
    sandbox::ResourceServer resources(Folders::Assets());
    if (!BuildConfiguration().Find("PLATFORM_AUTH_URL") && resources.Start())
        BuildConfiguration::Replace("PLATFORM_AUTH_URL", resources.AuthUrl());
    OpenBootBundles();
    SceneLoader::Load(firstScene);
    if (options.until == Options::Boot)
        Frame::Join(Stage::End, [options] { EndAfterBoot(options); });
    else if (options.until == Options::Update)
        Frame::Join(Stage::End, EndInTheMiddleOfTheUpdate);
    else if (options.until == Options::Picture)
        Frame::Join(Stage::End, [] { Frame::Quit(); });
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
