// What the forge costs: its red dots while it is closed, another piece, and the open window at rest.
#include "bench/client/features/PlayerBench.h"
#include "bench/Times.h"
#include "client/features/forge/window/XUTStrengthenWindow.h"
#include "client/items/XEquipManager.h"

namespace client {

namespace {

// He wears all ten parts with gems in them, and has a full bag.
class Forge : public PlayerBench {
public:
    Forge() {
        player.DynSet(EPD::PROP_CREATURE_LEVEL, 60);
        player.DynSet(EPD::PROP_ACTOR_VOCATION, 1);
        XItemManager& own = player.ItemManager();
        for (uint16_t id : {20101, 20201, 20301, 20401, 20501, 20601, 20701, 20801, 20901, 21001}) {
            auto piece = std::make_shared<XUserItem>(id);
            piece->series = id;
            std::ranges::fill(piece->wHoles, uint16_t{30103});
            own.Wear(piece);
        }
        for (int place = 0; place < 100; ++place)
            own.SetItem(XItemManager::Bag, place, std::make_shared<XUserItem>(uint16_t(place % 2 ? 30101 : 40001)));
    }
    ~Forge() {
        if (view) {
            window.OnHide();
            window.Reset();
        }
    }

    void Open() {
        for (const char* name : {"prefab/prefab_6016", "prefab/prefab_6017", "prefab/prefab_6020", "prefab/prefab_6022",
                                 "prefab/prefab_6023", "prefab/prefab_6027"})
            ResourceManager::LoadTemplate(name, AssetLoadType::ALT_FOREVER);
        auto* made = dynamic_cast<SceneObject*>(
            ResourceManager::LoadTemplate("uipanel/uipanel_5028", AssetLoadType::ALT_FOREVER));
        SceneObject* object = ResourceManager::CloneTemplate(made);
        object->SetParentKeepLocal(root);
        view = object->AddComponent<XStrengthenWindowUI>();
        window.OnCreated(view.Get());
        window.OnShow();
        root->SetLayerOfAll(UICamera::layer);
    }

    XUTStrengthenWindow window;
    Ref<XStrengthenWindowUI> view;
};

// Under 10 µs: after one more thing in the bag, with the windows closed.
void JudgeAllDots(benchmark::State& state) {
    Forge forge;
    ForgeDots dots;
    for (auto _ : state) {
        dots.Check();
        XEquipManager::SP().SetIconTip();
    }
}
BENCHMARK(JudgeAllDots)->Unit(benchmark::kMicrosecond);

// On each page: under 60 µs, drawing aside.
void ChooseAnotherPiece(benchmark::State& state) {
    Forge forge;
    forge.Open();
    forge.view->SetCurrPage(static_cast<int>(state.range()));
    for (int i = 0; i < 100; ++i)
        Frame::Step(0.03);
    int place = 0;
    for (auto _ : state)
        forge.window.SetSelectItem(XItemManager::Equip, ++place % 10);
}
BENCHMARK(ChooseAnotherPiece)->DenseRange(0, 4)->Unit(benchmark::kMicrosecond);

// Under 5 µs: a frame of the open window, drawing and effects aside.
void RingsTurn(benchmark::State& state) {
    Forge forge;
    forge.Open();
    for (int i = 0; i < 100; ++i)
        Frame::Step(0.03);
    for (auto _ : state) {
        Frame::Step(0.001);
        state.SetIterationTime(FrameSeconds());
    }
}
BENCHMARK(RingsTurn)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
