// What the open bag costs while a lot is gained at once.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/features/items/bag/XUIBagPage.h"
#include "client/protocol/Hear.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "core/EPD.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/RecyclingList.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "protocol/Bag.h"
#include "sandbox/world/GameData.h"
#include "tests/client/world/entities/FakeBody.h"

namespace client {

namespace {

// Measures an open bag page while sixty things arrive as messages within one frame. OpenBag puts
// up an offscreen display, the tables, a main player with 100 cells and the page. Gain sends each
// thing through the protocol's own handler, so it takes the path of a real server message into the
// player's items. The page reacts in Breathe, and Panel::UpdateAll then brings the widgets up to
// date.
class OpenBag {
public:
    OpenBag() {
        Display::Open(DisplayMode::Offscreen);
        OpenPackage();
        sandbox::GameData::LoadTables();
        FakeBody::Provide();
        player.ID = 7;
        XObjectManager::SP().SetMainPlayer(&player);
        ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
        ask::ownAttribute.AnswerWith([](int id) { return XMainPlayer::Get()->DynGet(id); });
        player.DynSet(EPD::PROP_ACTOR_BAG_GRID_COUNT, 100);
        for (const char* name : {"prefab/prefab_6055", "prefab/prefab_6001"})
            ResourceManager::LoadTemplate(name, AssetLoadType::ALT_FOREVER);
        XActionIcon::InitColor();

        SceneObject::Make("widgets")->AddComponent<UICamera>();
        SceneObject* root = SceneObject::Make("root");
        root->SetLayer(UICamera::layer);
        root->AddComponent<UIRoot>();
        root->AddComponent<Panel>();
        page.Root = root;
        page.RegisterEvent();
        page.OnShow();
        root->SetLayerOfAll(UICamera::layer);
        // Only the row with index 0 is counted, so a refill of the whole list adds one, however
        // many rows it shows.
        root->GetComponentBelow<engine::RecyclingList>()->onShowRow.Add(
            [this](SceneObject*, int index, int) { refills += index == 0; });
    }
    ~OpenBag() {
        // The page lets go first, while the scene and the managers still exist. The player is a
        // member and outlives this body, so the managers can still reach him while they are
        // destroyed.
        page.Reset();
        Scene::Clear();
        Managers::DestroyAll();
    }

    void Gain(int things) {
        for (int i = 0; i < things; ++i) {
            // Two kinds take turns: i = 0 gives 20401 and i = 1 gives 40001, so sixty things are
            // thirty of each.
            XUserItem thing(static_cast<uint16_t>(i % 2 ? 40001 : 20401));
            // The number runs on over all calls, so that no thing shares its series with an
            // earlier one, even after the bag was cleared.
            thing.series = static_cast<uint64_t>(++number);
            std::vector<uint8_t> record = thing.GetData();
            Hear<SBagAddItem>::Tell({.userItemData = record});
        }
    }

    XMainPlayer player;
    XUIBagPage page;
    int number = 0, refills = 0;
};

} // namespace

// Under 500 µs with one refill, drawing calls included.
static void SixtyThingsAreGainedInOneFrame(benchmark::State& state) {
    OpenBag bag;
    bag.Gain(60);
    bag.page.Breathe();
    // A first round outside the measurement waits for the icon's picture, so that loading it does
    // not count.
    LoadUntil([&] { return bag.page.Root->GetComponentBelow<XActionIcon>()->ItemIcon->Picture(); });
    bag.refills = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // Each round starts with an empty bag. Otherwise its 100 cells would be full in the second
        // round.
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
