// The client as a program: opens the screen and loads the first scene. All that follows is up to the boot object.
#include <csignal>
#include <iostream>

#include "client/app/LogicApp.h"
#include "client/app/LoginHandlerImpl.h"
#include "client/boot/TinyUIManager.h"
#include "client/boot/XSharedPrefs.h"
#include "client/core/Log.h"
#include "client/program/BootBundles.h"
#include "client/program/Desk.h"
#include "client/program/Options.h"
#include "client/resources/BuildConfiguration.h"
#include "client/resources/update/UpdateManager.h"
#include "engine/base/Heap.h"
#include "engine/base/ThreadPool.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Display.h"
#include "engine/input/WindowInput.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/phone/VoiceService.h"
#include "engine/sound/SoundDevice.h"
#include "sandbox/phone/AccountPhone.h"
#include "sandbox/phone/WebVoice.h"

namespace client {

namespace {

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
    if (!options.account.empty()) {
        phone->account = options.account;
        LoginHandlerImpl::SaveAccountNameLoginAtLastTime(options.account);
    }
    Phone::SetSide(phone);
    std::shared_ptr<void> servers = ask::openServers.IsAnswered() ? ask::openServers() : nullptr;
    phone->payments = BuildConfiguration().Gate() + "pay.php";
    VoiceService::Use(std::make_shared<sandbox::WebVoice>(BuildConfiguration().Gate() + "voice/"));
    OpenBootBundles();
    if (!Bundle::FindObject<SceneAsset>(options.scene)) {
        std::cerr << "client: there is no scene " << options.scene << "\n";
        return 1;
    }
    SceneLoader::Load(options.scene);
    if (options.until == Options::Update)
        Frame::Join(Stage::End, EndInTheMiddleOfTheUpdate);
    else if (options.until == Options::Picture)
        Frame::Join(Stage::End, [] { Frame::Quit(); });
    else if (options.until >= Options::Boot)
        Frame::Quit(ask::goIn(options));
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
    if (options->until >= client::Options::Boot && !client::ask::goIn.IsAnswered()) {
        std::cerr << "client: this is the release for players, who go in themselves\n";
        return 2;
    }
    if (options->help) {
        std::cout << client::usage;
        return 0;
    }
    int exitCode = client::Run(*options);
    client::End();
    return exitCode;
}
