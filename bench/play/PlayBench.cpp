// An hour in the game: places, crowds, fights, windows, and everything for the first time. It prints the slowest frames
// with their cause, by the main thread's own time: neither servers nor graphics driver count. For a first look, each
// place once: --benchmark_filter=visits:7
#include <filesystem>
#include <fstream>

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <unistd.h>

#include "bench/play/FrameWatch.h"
#include "client/app/XLogicWorld.h"
#include "client/boot/XSharedPrefs.h"
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/core/Question.h"
#include "client/core/XEventManager.h"
#include "client/program/way_in/WayIn.h"
#include "client/resources/BuildConfiguration.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/XUIManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Heap.h"
#include "engine/base/ThreadPool.h"
#include "engine/bundles/Bundle.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "sandbox/phone/AccountPhone.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/Session.h"
#include "tests/play/Servers.h"
#include "tests/support/PackedGame.h"

namespace client {

namespace {

constexpr int places[] = {1002, 2001, 3001, 5001, 5002, 5003, 1003};
constexpr int aRound = std::size(places), anHour = 56; // visits, in this order
constexpr double timeOfVisit = 64;                     // seconds
constexpr int windowsInVisit = 6;

class Game {
public:
    Game() {
        ShareHeap(); // as the client does
        std::filesystem::path own = std::filesystem::temp_directory_path() / fmt::format("play_bench_{}", getpid());
        Folders::Set(own / "data", own / "cache", PackedGame());
        m_folder = own;
        Display::Open(DisplayMode::Offscreen);
        Clock::LeapWithFrames();
        Bundle::Load(Folders::Assets() + "/boot/art.asset");
        Bundle::Load(Folders::Assets() + "/boot/start.asset");
        XSharedPrefs::SaveInt("GameLang", 10);
        Phone::SetSide(std::make_shared<sandbox::AccountPhone>());
        m_servers.emplace();
        m_servers->Open();
        BuildConfiguration::Replace("PLATFORM_AUTH_URL", m_servers->resources.AuthUrl());
        Frame::Join(Stage::Answers, [this] {
            watch.Leave([this] {
                KeepAlive();
                StepServers(*m_servers);
            });
        });
        SceneLoader::Load("SplashScene");
        WayIn::AwaitStart();
        WayIn::SignIn("ada");
        Tell("stories off");
        Tell("quests off");
        WayIn::EnterWorld();
        Tell("level 60");
    }
    ~Game() { std::filesystem::remove_all(m_folder); }

    void Tell(const std::string& command) {
        watch.Leave([&] { sandbox::RunCommand(m_servers->game, command); });
    }
    void PlayFor(double seconds) {
        for (; seconds > 0; seconds -= frame) {
            Frame::Step(frame);
            watch.Leave([] { ThreadPool::Wait(std::chrono::milliseconds(30)); }); // they have the rest of the frame
        }
    }
    void Go(int place) {
        watch.Begin(fmt::format("goes to {}", place));
        Tell(fmt::format("go {}", place));
        for (double waited = 0; !StandsIn(place); waited += frame) {
            if (waited > 60)
                throw DriverError(fmt::format("the player doesn't get to {}", place));
            PlayFor(frame);
        }
    }
    void Open(int window) {
        watch.Begin(fmt::format("opens the window {}", window));
        SendEvent(EEvent::UI_Show, window);
        PlayFor(1.5);
        watch.Begin(fmt::format("closes the window {}", window));
        SendEvent(EEvent::UI_Hide, window);
        PlayFor(0.5);
    }
    void Run(double seconds) {
        watch.Begin("runs about");
        constexpr const char* stick = "JoyStickUI/stick";
        if (!WayIn::Sees(stick))
            return PlayFor(seconds);
        for (Vector2 way : {Vector2(60, 30), Vector2(-30, 60), Vector2(-60, -30), Vector2(30, -60)}) {
            while (!WayIn::Box().empty()) { // advice for whoever has fallen
                SendEvent(EEvent::UI_Hide, EUIPanel::eMessageBox);
                PlayFor(0.5);
            }
            WidgetDriver::Press(stick);
            WidgetDriver::Move(way);
            PlayFor(seconds / 4);
            WidgetDriver::Release();
        }
    }
    void Fight(int monster, double seconds) {
        watch.Begin(fmt::format("fights {}", monster));
        Tell(fmt::format("spawn {} 8", monster));
        XAutoFightManager::SP().SetIsAutoFight(true);
        PlayFor(seconds);
        XAutoFightManager::SP().SetIsAutoFight(false);
    }

    FrameWatch watch;

private:
    static constexpr double frame = 1.0 / 30;

    void KeepAlive() {
        for (const auto& session : m_servers->game.Part<sandbox::Sessions>().All()) {
            sandbox::Player& player = *session->player;
            if (player.IsDead())
                session->world.Revive(player, true);
            player.hp = player.strength.maxHp;
        }
    }
    static bool StandsIn(int place) {
        return XLogicWorld::SP().LastSceneID == place && MobileUtil::SceneSate == ESceneState::eSceneLoaded &&
               !XLogicWorld::SP().HasShowLoading;
    }

    std::optional<sandbox::Sandbox> m_servers;
    std::filesystem::path m_folder;
};

double Megabytes() {
    size_t pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// That players open in the world.
std::vector<int> Windows() {
    constexpr int firstTool = 61000, lastTool = 62199; // for developers
    constexpr int others[] = {EUIPanel::eLoginUI, EUIPanel::eServerListUI, EUIPanel::eChooseCharacterUI,
                              EUIPanel::eLoadSceneUI, EUIPanel::eReadTip};
    std::vector<int> windows = XUIManager::SP().Panels();
    std::erase_if(windows, [&](int window) {
        return XUIManager::SP().IsMainUI(window) || (window >= firstTool && window <= lastTool) ||
               std::ranges::find(others, window) != std::end(others);
    });
    return windows;
}

void Play(benchmark::State& state) {
    static bool hasPlayed = false;
    if (std::exchange(hasPlayed, true))
        return state.SkipWithError("it needs a run of its own: --benchmark_filter");
    static Game game;
    for (auto _ : state) {
        double memory = Megabytes();
        std::vector<int> windows = Windows();
        size_t window = 0;
        for (int visit = 0; visit < state.range(0); ++visit) {
            double end = Frame::Time() + timeOfVisit;
            int place = places[static_cast<size_t>(visit) % std::size(places)];
            game.Go(place);
            if (visit == 0) {
                game.watch.Begin("meets 200 people");
                game.Tell("bots 200 1");
                game.PlayFor(5);
            }
            game.watch.Begin("sees something fall");
            game.Tell(fmt::format("drop {}", visit % 2 ? 40001 : 5418));
            game.PlayFor(1);
            game.Fight(101 + visit % 12, 15);
            game.Run(12);
            for (int i = 0; i < windowsInVisit; ++i)
                game.Open(windows[window++ % windows.size()]);
            game.watch.Begin("stands about");
            game.PlayFor(end - Frame::Time());
        }
        state.counters["MB at first"] = memory;
    }
    game.watch.Print();
    state.counters["MB"] = Megabytes();
    state.counters["slowest ms"] = game.watch.Milliseconds(100);
    state.counters["99.9% ms"] = game.watch.Milliseconds(99.9);
    state.counters["50% ms"] = game.watch.Milliseconds(50);
    state.counters["frames over 16 ms"] = static_cast<double>(game.watch.CountSlow());
}
BENCHMARK(Play)->ArgName("visits")->Arg(anHour)->Arg(aRound)->Unit(benchmark::kSecond)->Iterations(1);

} // namespace

} // namespace client
