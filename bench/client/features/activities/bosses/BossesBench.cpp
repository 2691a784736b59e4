// Bosses that return: what their list costs while it counts down, and how long the way to one takes to find.
#include "bench/client/features/PlayerBench.h"
#include "client/core/XEventManager.h"
#include "client/features/activities/bosses/XChallengeBossManager.h"
#include "client/features/activities/panel/XRightActivityPanelUI.h"
#include "client/toolbox/GlobalData.h"
#include "tests/client/tables/TextTable.h"

namespace client {

namespace {

// Two separate measurements. BossList lets the boss manager feed a real side panel through the
// event Activity_RightPanelInfo, so the first one covers the manager, the event and the widgets
// together. The second needs no player or display: it fills the spawn table and calls SpawnOf. The
// 20,000 spawns are 1,000 monsters in each of 20 scenes.
constexpr int listed = 20, spawns = 20'000, monsters = 1'000;

class BossList : public PlayerBench {
public:
    BossList() {
        constexpr const char* window = "uipanel/uipanel_5172";
        ResourceManager::LoadTemplate(window, AssetLoadType::ALT_FOREVER);
        SceneObject* copy = Copy(*dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject(window)), root);
        copy->SetActive(true);
        auto* view = copy->AddComponent<XRightActivityPanelUI>();
        view->Init();
        view->Show();
        // Has to be added before UpdateBossInfo(0) below, whose rows reach the panel through it.
        // Argument 2 of the event isn't passed on; the panel gets a fixed 0 in its place.
        XEventManager::SP().AddHandler(
            [view](int, Arguments args) {
                view->SetActivityInfo(args[0].As<uint8_t>(), args[1].As<std::string>(), 0, args[3].As<std::string>());
            },
            {EEvent::Activity_RightPanelInfo});
        // Needs at least one row in the packed table. All twenty bosses point to this same row, so
        // the table must not be refilled while they exist.
        const XCfgBoss& row = XCfgBossMgr::SP().Rows().front();
        for (int i = 0; i < listed; ++i) {
            auto boss = std::make_shared<MapBossData>();
            boss->BossCfg = &row;
            boss->MonID = row.EntityID();
            // The loop moves the server time by 1 a round, so a boss would fall due only after a
            // million rounds. Adding i gives each a different time.
            boss->FlushLongTime = GlobalData::G_ServerTime() + 1'000'000 + i;
            bosses.BossDatasarray.push_back(std::move(boss));
        }
        bosses.checkUpdate();
        bosses.UpdateBossInfo(0);
        root->SetLayerOfAll(UICamera::layer);
        Frame::Step(0.03);
    }

    XChallengeBossManager& bosses = XChallengeBossManager::SP();
};

} // namespace

// Under 60 µs once a second, with filled drawing calls.
static void TwentyBossesAreTold(benchmark::State& state) {
    BossList list;
    for (auto _ : state) {
        state.PauseTiming();
        GlobalData::SetG_ServerTime(GlobalData::G_ServerTime() + 1);
        state.ResumeTiming();
        list.bosses.UpdateBossInfo(1);
        Panel::UpdateAll();
    }
}
BENCHMARK(TwentyBossesAreTold)->Unit(benchmark::kMicrosecond);

// Under 1 µs among 20,000 places where monsters stand.
static void ABossIsFound(benchmark::State& state) {
    std::string rows = "SceneId int\tEntityId int\n";
    for (int i = 0; i < spawns; ++i)
        rows += fmt::format("{}\t{}\n", 2000 + i / monsters, i % monsters);
    test::FillTable<XCfgRefreshMonster>(rows);
    int monster = 0;
    for (auto _ : state) {
        // 7 and 1000 have no common factor, so every monster comes up once before one repeats: 7,
        // 14, ... 994, 1. The scene stays within 2000 to 2019, so each search has a match; monster
        // 27 is sought in scene 2007.
        monster = (monster + 7) % monsters;
        benchmark::DoNotOptimize(XChallengeBossManager::SpawnOf(monster, 2000 + monster % 20));
    }
}
BENCHMARK(ABossIsFound);

} // namespace client
