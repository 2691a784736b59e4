// From the end of the boot to the login window, and what it costs from then on. Nothing is drawn.
#include <thread>

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "client/app/LogicApp.h"
#include "client/login/sign_in/XUTLoginUI.h"
#include "client/resources/BuildConfiguration.h"
#include "client/ui/XUIManager.h"
#include "engine/bundles/Bundle.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/Panel.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/phone/AccountPhone.h"
#include "tests/client/boot/ScriptedUpdate.h"
#include "tests/support/PackedGame.h"
#include "tests/support/TemporaryFolders.h"

namespace client {

namespace {

// Boots the real client against servers in the same process and measures the way to the login
// window, a frame of it, and the opening of a long server list. All benchmarks share the one Game,
// and each first calls ComeToLogin, which returns at once if the window is already shown. Waiting
// means stepping frames until a condition holds, since client and servers move on only with the
// frames.
void StepUntil(auto condition) {
    while (!condition()) {
        Frame::Step(1.0 / 30);
        std::this_thread::sleep_for(std::chrono::microseconds(200)); // for what workers bring
    }
}

bool ShowsLogin() {
    // The order matters: the UI manager is not asked before the app has started.
    return LogicApp::HasStarted() && XUIManager::SP().IsShow(EUIPanel::eLoginUI);
}

// Runs until the program ends, since the client starts only once.
class Game {
public:
    static Game& Get() {
        // Made at the first call and never deleted, so the step that captures the game stays valid
        // to the end.
        static auto* game = new Game;
        return *game;
    }
    void ComeToLogin() {
        StepUntil([] { return LogicApp::SP() != nullptr; });
        StepUntil(ShowsLogin);
    }

private:
    // The servers open first, as their address must be in the configuration before the boot reads
    // it. They are stepped within the client's frames, and the phone and the update are replaced
    // before the first scene loads.
    Game() {
        UsePackedGame();
        m_servers.emplace();
        m_servers->Open();
        BuildConfiguration::Replace("PLATFORM_AUTH_URL", m_servers->resources.AuthUrl());
        Frame::Join(Stage::Answers, [this] { m_servers->Step(); });
        Phone::SetSide(std::make_shared<sandbox::AccountPhone>());
        IStartUpdate::SetInstance(std::make_unique<ScriptedUpdate>());
        Bundle::Load(Folders::Assets() + "/boot/art.asset");
        Bundle::Load(Folders::Assets() + "/boot/start.asset");
        SceneLoader::Load("InitScene");
        StepUntil([] { return LogicApp::SP() != nullptr; }); // the boot is done
    }

    TemporaryFolders m_folders;
    std::optional<sandbox::Sandbox> m_servers;
};

} // namespace

static void FromTheBootToTheLogin(benchmark::State& state) {
    Game& game = Game::Get();
    for (auto _ : state)
        game.ComeToLogin();
}
// A single iteration, as a second would find the login already shown. CPU time of the whole
// process includes the workers and leaves out the sleeps in StepUntil.
BENCHMARK(FromTheBootToTheLogin)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond)->Iterations(1);

static void AFrameOfTheLogin(benchmark::State& state) {
    Game::Get().ComeToLogin();
    // 300 frames of 1/30 s are ten seconds of game time.
    for (int i = 0; i < 300; ++i)
        Frame::Step(1.0 / 30); // until nothing flies in any more
    for (auto _ : state)
        Frame::Step(1.0 / 30);
}
BENCHMARK(AFrameOfTheLogin)->Unit(benchmark::kMicrosecond);

static void AListOfFiveHundredServersOpens(benchmark::State& state) {
    Game::Get().ComeToLogin();
    std::string list = "<servers><list>";
    // The opening times lie 86400 apart; the last, 500 * 86400 = 43,200,000, still fits an int.
    for (int i = 1; i <= 500; ++i)
        list += fmt::format("<server><id>{0}</id><previous_id>{0}</previous_id><ip>127.0.0.1</ip><port>7000</port>"
                            "<name>Town {0}</name><open_time>{1}</open_time></server>",
                            i, i * 86400);
    ServerList::Read(list + "</list></servers>");
    auto& window = *dynamic_cast<XUTLoginUI*>(XUIManager::SP().GetUIControl(EUIPanel::eLoginUI));
    for (auto _ : state) {
        window.ShowServerList(true);
        Panel::UpdateAll();
        state.PauseTiming();
        // Closed again while the timer is paused, so that each round opens the list afresh.
        window.ShowServerList(false);
        Frame::Step(1.0 / 30);
        state.ResumeTiming();
    }
}
BENCHMARK(AListOfFiveHundredServersOpens)->Unit(benchmark::kMicrosecond);

} // namespace client
