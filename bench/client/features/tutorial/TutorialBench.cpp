// What it costs to ask whether a function is open, which buttons, pages and red dots do all the time.
#include <benchmark/benchmark.h>

#include "client/features/tutorial/XGuideManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Scene.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"

namespace client {

namespace {

constexpr int steps = 300;

// Each step opens a function, at some level and behind some quest. Half of them are reached.
class ManySteps {
public:
    ManySteps() {
        std::string table = "id int\tgroupID int\tgroupInnderID int\tcond_type int[]\tcond_param int[]\toper_type int\t"
                            "functionOpenPanel int\n";
        for (int i = 1; i <= steps; ++i)
            table += fmt::format("{0}\t{0}\t1\t1,2\t{0},{0}\t0\t{1}\n", i, 5000 + i);
        test::FillTable<XCfgGuide>(table);
        FakeBody::Provide();
        XObjectManager::SP().SetMainPlayer(&player);
        player.DynSet(EPD::PROP_CREATURE_LEVEL, steps);
        scripts.Run("QuestManager = { CIsMainQuestFinish = function(quest) return quest <= 150 end }");
    }
    ~ManySteps() {
        Scene::Clear();
        Managers::DestroyAll();
    }

    ScriptRuntime scripts{{}};
    XMainPlayer player;
};

} // namespace

// Under 200 µs: it asks the scripts about each quest.
static void TheFirstQuestionAfterAll(benchmark::State& state) {
    ManySteps game;
    for (auto _ : state) {
        XGuideManager::SP().ReSetCfgData();
        benchmark::DoNotOptimize(XGuideManager::SP().IsBtnOpen(5000 + steps));
    }
}
BENCHMARK(TheFirstQuestionAfterAll)->Unit(benchmark::kMicrosecond);

// Under 100 ns.
static void AnyLaterQuestion(benchmark::State& state) {
    ManySteps game;
    int panel = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(XGuideManager::SP().IsBtnOpen(5001 + panel++ % steps));
}
BENCHMARK(AnyLaterQuestion);

} // namespace client
