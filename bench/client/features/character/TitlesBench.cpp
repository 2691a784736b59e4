// What many titles cost: the red dot after each thing that the player gains, and the page that lists them.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/features/character/titles/XTitleManager.h"
#include "client/features/character/titles/XUTTitlePage.h"
#include "client/items/OwnThings.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "sandbox/world/GameData.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"

namespace client {

namespace {

// Times two answers of the title page: whether its red dot is due after a new thing, and how long
// it takes to open. ManyTitles loads the packed tables, then fills the title table with 300
// generated rows, gives the player 100 things, and tells the title manager through a server
// message that 50 titles are owned. The widgets are made only in the second benchmark, because the
// dot is judged on a page without a Root.
constexpr int titles = 300, owned = 50, things = 100;

class ManyTitles {
public:
    ManyTitles() {
        Display::Open(DisplayMode::Offscreen);
        OpenPackage();
        sandbox::GameData::LoadTables();
        std::string table = "id int\tName string\tTitleGourp byte\tOrder byte\tAttrType byte[]\tAttrValue float[]\t"
                            "SpriteName string\tCanGetAttr byte = 1\tGourpName string =\n";
        // Title 4 gets group 1, order 4, attributes 11 and 15 with values 5 and 8, and the sprite
        // title_1. The order is a byte, so id % 250 keeps it in range; title 251 shares order 1
        // with title 1. Only the first row carries the optional last column, with three names for
        // three groups.
        for (int id = 1; id <= titles; ++id)
            table += fmt::format("{0}\tTitle {0}\t{1}\t{2}\t{3},15\t5,8\ttitle_1{4}\n", id, id % 3, id % 250,
                                 9 + id % 3 * 2, id == 1 ? "\tGourpName=Deeds;Festivals;Patrons" : "");
        test::FillTable<XCfgTitle>(table);
        FakeBody::Provide();
        XObjectManager::SP().SetMainPlayer(&player);
        ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
        for (int place = 0; place < things; ++place)
            player.ItemManager().SetItem(XItemManager::Bag, place,
                                         std::make_shared<XUserItem>(static_cast<uint16_t>(place % 2 ? 40001 : 20401)));
        std::vector<STitleRspondTitle::titlearr_t> own;
        // Spreads the owned titles evenly: i * 300 / 50 gives 6, 12, ... 300. All of them are
        // divisible by 3 and so fall into group 0.
        for (int i = 1; i <= owned; ++i)
            own.push_back({.titleid = static_cast<uint16_t>(i * titles / owned)});
        XTitleManager::SP().HandleRspondTitle({.titlearr = own});
    }
    // The scene goes while the page and the player, both members, are still alive.
    ~ManyTitles() {
        Scene::Clear();
        Managers::DestroyAll();
    }

    XMainPlayer player;
    XUTTitlePage page;
};

} // namespace

// Under 10 µs.
static void ADotIsJudgedAfterOneMoreThing(benchmark::State& state) {
    ManyTitles titles;
    for (auto _ : state)
        titles.page.OnItemCheckIconTip(40001);
}
BENCHMARK(ADotIsJudgedAfterOneMoreThing)->Unit(benchmark::kMicrosecond);

// Under 3 ms.
static void ThePageOfTitlesOpens(benchmark::State& state) {
    ManyTitles titles;
    ResourceManager::LoadTemplate("prefab/prefab_6007", AssetLoadType::ALT_FOREVER);
    SceneObject::Make("widgets")->AddComponent<UICamera>();
    SceneObject* root = SceneObject::Make("root");
    root->AddComponent<UIRoot>();
    titles.page.Root = root;
    // Opened once ahead of the loop, so that the first OnHide has an open page to close and the
    // first opening isn't timed.
    titles.page.OnShow();
    root->SetLayerOfAll(UICamera::layer);
    for (auto _ : state) {
        state.PauseTiming();
        titles.page.OnHide();
        state.ResumeTiming();
        titles.page.OnShow();
    }
    // Reported beside the time, to show how many rows the page really made for it.
    state.counters["rows"] = static_cast<double>(root->Find("Title/GainTitlePanel/scrollview/grid")->ChildCount());
}
BENCHMARK(ThePageOfTitlesOpens)->Unit(benchmark::kMicrosecond);

} // namespace client
