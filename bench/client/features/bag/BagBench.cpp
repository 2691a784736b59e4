// What the open bag costs while a lot is gained at once.
#include "bench/client/features/PlayerBench.h"
#include "client/features/bag/XUIBagPage.h"
#include "client/protocol/Hear.h"
#include "engine/widgets/lists/RecyclingList.h"
#include "protocol/Bag.h"

namespace client {

namespace {

// Shows the bag page under the base's root and feeds it as the server would, by telling
// SBagAddItem messages. Gain only delivers the things; the page's Breathe and the update of the
// panels follow in the benchmark. The list's onShowRow counts how often the first row is shown,
// which stands for one refill. The page is reset in the destructor, before the base clears the
// scene.
class OpenBag : public PlayerBench {
public:
    OpenBag() {
        for (const char* name : {"prefab/prefab_6055", "prefab/prefab_6001"})
            ResourceManager::LoadTemplate(name, AssetLoadType::ALT_FOREVER);
        page.Root = root;
        page.RegisterEvent();
        page.OnShow();
        root->SetLayerOfAll(UICamera::layer);
        root->GetComponentBelow<engine::RecyclingList>()->onShowRow.Add(
            [this](SceneObject*, int index, int) { refills += index == 0; });
    }
    ~OpenBag() { page.Reset(); }

    void Gain(int things) {
        for (int i = 0; i < things; ++i) {
            XUserItem thing(static_cast<uint16_t>(i % 2 ? 40001 : 20401));
            // The number never starts again, so things gained in a later round don't repeat an
            // earlier series.
            thing.series = static_cast<uint64_t>(++number);
            std::vector<uint8_t> record = thing.GetData();
            Hear<SBagAddItem>::Tell({.userItemData = record});
        }
    }

    XUIBagPage page;
    int number = 0, refills = 0;
};

} // namespace

// Under 500 µs with one refill, drawing calls included.
static void SixtyThingsAreGainedInOneFrame(benchmark::State& state) {
    OpenBag bag;
    bag.Gain(60);
    bag.page.Breathe();
    // Waits for the first icon's picture, so that loading doesn't fall into the timed rounds. The
    // 60 things gained before it give the page an icon to wait for.
    LoadUntil([&] { return bag.page.Root->GetComponentBelow<XActionIcon>()->ItemIcon->Picture(); });
    bag.refills = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // Each round starts from an empty bag; otherwise the rounds would add up and fill it.
        bag.player.ItemManager().ClearAllItemData(XItemManager::Bag);
        state.ResumeTiming();
        bag.Gain(60);
        bag.page.Breathe();
        Panel::UpdateAll();
    }
    state.counters["refills"] = benchmark::Counter(bag.refills, benchmark::Counter::kAvgIterations);
}
BENCHMARK(SixtyThingsAreGainedInOneFrame)->Unit(benchmark::kMicrosecond);

} // namespace client
