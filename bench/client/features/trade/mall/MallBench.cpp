// What a hundred goods cost in the mall's list: when it opens, and when another label brings others.
#include "bench/client/features/PlayerBench.h"
#include "client/features/trade/mall/XShopSystemUI.h"

namespace client {

namespace {

class Mall : public PlayerBench {
public:
    Mall() {
        ResourceManager::LoadTemplate("uipanel/uipanel_5125", AssetLoadType::ALT_FOREVER);
        window = dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject("uipanel/uipanel_5125"));
    }

    // A hundred of them, beginning somewhere in the table.
    static std::vector<XShopSystemUI::Good> Goods(size_t first) {
        std::vector<XShopSystemUI::Good> goods;
        auto rows = XCfgShopItemMgr::SP().Rows();
        while (goods.size() < 100) {
            const XCfgShopItem& offer = rows[first++ % rows.size()];
            if (const XCfgItem* item = XCfgItemMgr::SP().GetConfig(offer.Item()))
                goods.push_back({&offer, item});
        }
        return goods;
    }
    // The window, before anybody has seen its goods.
    XShopSystemUI& Make() {
        SceneObject* copy = Copy(*window, root);
        copy->SetActive(true);
        auto* view = copy->AddComponent<XShopSystemUI>();
        view->Init();
        return *view;
    }

    SceneObject* window = nullptr;
};

} // namespace

// Under 2 ms, drawing aside.
static void ShowsAHundredGoods(benchmark::State& state) {
    Mall mall;
    std::vector<XShopSystemUI::Good> goods = Mall::Goods(0);
    for (auto _ : state) {
        state.PauseTiming();
        XShopSystemUI& view = mall.Make();
        state.ResumeTiming();
        view.ShowGoods(goods, 0);
        state.PauseTiming();
        state.counters["rows"] = static_cast<double>(view.ItemSells.size());
        view.Owner().Destroy();
        Frame::Step(0);
        state.ResumeTiming();
    }
}
BENCHMARK(ShowsAHundredGoods)->Unit(benchmark::kMicrosecond);

// Under 600 µs.
static void ShowsAHundredOthers(benchmark::State& state) {
    Mall mall;
    std::vector<XShopSystemUI::Good> goods[] = {Mall::Goods(0), Mall::Goods(7)};
    XShopSystemUI& view = mall.Make();
    view.ShowGoods(goods[0], 0);
    size_t label = 0;
    for (auto _ : state)
        view.ShowGoods(goods[++label % 2], 0);
    state.counters["rows"] = static_cast<double>(view.ItemSells.size());
}
BENCHMARK(ShowsAHundredOthers)->Unit(benchmark::kMicrosecond);

} // namespace client
