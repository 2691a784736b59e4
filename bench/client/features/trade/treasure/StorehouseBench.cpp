// What a full storehouse costs when the player first looks into it, and when he tidies it.
#include "bench/client/features/PlayerBench.h"
#include "client/features/trade/treasure/TreasurePages.h"

namespace client {

namespace {

class Storehouse : public PlayerBench {
public:
    Storehouse() {
        ResourceManager::LoadTemplate("uipanel/uipanel_5135", AssetLoadType::ALT_FOREVER);
        window = dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject("uipanel/uipanel_5135"));
        Fill();
    }

    // Things of twenty kinds.
    void Fill() {
        std::vector<std::vector<uint8_t>> records;
        std::vector<SHuntTreasureInitBag::ItemArr_t> items;
        for (int i = 0; i < XStoreHousePageUI::cells; ++i) {
            XUserItem thing(static_cast<uint16_t>(i % 2 ? 30101 + 100 * (i % 4) : 20101 + 100 * (i % 10)));
            thing.series = static_cast<uint64_t>(++number);
            records.push_back(thing.GetData());
        }
        for (const std::vector<uint8_t>& record : records)
            items.push_back({.userItemData = record});
        XTreasureManager::SP().HandleInitBag(
            std::make_shared<SHuntTreasureInitBag>(SHuntTreasureInitBag{.ItemArr = items}));
    }
    // The page with its window, before anybody has seen it.
    void Make() {
        SceneObject* copy = Copy(*window, root);
        copy->SetActive(true);
        view = std::make_unique<XStoreHousePageUI>();
        view->OnCreate(copy->Find("RootWin/StoreHousePage"));
        page = std::make_unique<XUTStoreHousePage>(*view);
    }

    // Cells with a thing in them.
    double Filled() const {
        auto icons = root->GetComponentsBelow<XActionIcon>(true);
        return static_cast<double>(
            std::ranges::count_if(icons, [](const XActionIcon* icon) { return icon->GetUserItem() != nullptr; }));
    }

    SceneObject* window = nullptr;
    std::unique_ptr<XStoreHousePageUI> view;
    std::unique_ptr<XUTStoreHousePage> page;
    int number = 0;
};

} // namespace

// Under 2 ms, drawing aside.
static void IsSeenForTheFirstTime(benchmark::State& state) {
    Storehouse store;
    for (auto _ : state) {
        state.PauseTiming();
        store.Make();
        state.ResumeTiming();
        store.page->OnShow();
        state.PauseTiming();
        state.counters["filled"] = store.Filled();
        store.page->OnHide();
        store.root->Child(0)->Destroy();
        Frame::Step(0);
        state.ResumeTiming();
    }
}
BENCHMARK(IsSeenForTheFirstTime)->Unit(benchmark::kMicrosecond);

// Under 400 µs: the first thing was taken out, so all others move.
static void IsTidied(benchmark::State& state) {
    Storehouse store;
    store.Make();
    store.page->OnShow();
    for (auto _ : state) {
        state.PauseTiming();
        store.Fill();
        XTreasureManager::SP().DelItem(XTreasureManager::SP().GetItembyPos(0)->series);
        state.ResumeTiming();
        XTreasureManager::SP().DoTidyBag();
    }
    state.counters["filled"] = store.Filled();
    store.page->OnHide();
}
BENCHMARK(IsTidied)->Unit(benchmark::kMicrosecond);

} // namespace client
