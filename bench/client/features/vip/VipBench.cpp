// The VIP window, but for what it draws.
#include <benchmark/benchmark.h>

#include "bench/client/features/PlayerBench.h"
#include "client/features/vip/welfare/WelfarePage.h"
#include "client/features/vip/window/XUTVip.h"

namespace client {

namespace {

// Measures the VIP window in two ways. OpenWindow shows the whole window for a player of grade 5,
// to time a resting frame and a change of the level looked at. Table copies only the welfare page
// out of the same template, to time its making and the change of the player's own grade. Both
// stand on the root and the player that PlayerBench provides.
class OpenWindow : public PlayerBench {
public:
    OpenWindow() {
        player.DynSet(EPD::PROP_ACTOR_VIP_GRADE, 5);
        SceneObject* object = ResourceManager::CloneTemplate(
            ResourceManager::LoadTemplate("uipanel/uipanel_5083", AssetLoadType::ALT_FOREVER));
        object->SetParentKeepLocal(root);
        object->SetLayerOfAll(UICamera::layer);
        window.OnCreated(object->AddComponent<XVipUI>());
        window.Show();
        window.OnShow();
        object->SetLayerOfAll(UICamera::layer);
        Frame::Step(0.03);
    }
    // This runs before the members and the base are destroyed, so the window is reset while the
    // scene is still there.
    ~OpenWindow() { window.Reset(); }

    XUTVip window;
};

// Under 5 µs a frame.
void TheWindowRests(benchmark::State& state) {
    OpenWindow open;
    SceneObject* picture = SceneObject::FindActive("pic");
    for (auto _ : state) {
        picture->SetLocalPosition(-picture->LocalPosition()); // it floats
        open.window.Breathe();
        Panel::UpdateAll();
    }
}
BENCHMARK(TheWindowRests)->Unit(benchmark::kMicrosecond);

// Under 0.05 ms.
void ShowAnotherLevel(benchmark::State& state) {
    OpenWindow open;
    int level = 0;
    // The level goes 1, 2, 0 and round again, so the events carry 5, 6, 4, and no two in a row are
    // the same.
    for (auto _ : state)
        SendEvent(EEvent::Vip_ClickItem, 4 + (level = (level + 1) % 3)); // those with pictures
}
BENCHMARK(ShowAnotherLevel)->Unit(benchmark::kMicrosecond);

// --- The table of all privileges ---

class Table : public PlayerBench {
public:
    Table() {
        window = ResourceManager::LoadTemplate("uipanel/uipanel_5083", AssetLoadType::ALT_FOREVER);
        player.DynSet(EPD::PROP_ACTOR_VIP_GRADE, 5);
    }
    // Shown, but not drawn yet.
    void Make() {
        page = std::make_unique<WelfarePage>();
        page->OnCreate(object);
        page->SetShow(true);
    }
    // The page goes before the object that it was created on. The frame after that keeps the work
    // left from the old copy out of the measured time, as MakeTheTable calls this while the timer
    // is paused. In the first call there is neither page nor object.
    void Prepare() {
        page = nullptr;
        if (object)
            object->Destroy();
        Frame::Step(0.03);
        object = Copy(*window->Find("RootWin/welfare-page"), root);
        object->SetLayerOfAll(UICamera::layer);
    }

    SceneObject *window, *object = nullptr;
    std::unique_ptr<WelfarePage> page;
};

// Under 1 ms.
void MakeTheTable(benchmark::State& state) {
    Table table;
    for (auto _ : state) {
        state.PauseTiming();
        table.Prepare();
        state.ResumeTiming();
        table.Make();
    }
}
BENCHMARK(MakeTheTable)->Unit(benchmark::kMicrosecond);

// Under 0.05 ms.
void LightAnotherColumn(benchmark::State& state) {
    Table table;
    table.Prepare();
    table.Make();
    int level = 0;
    for (auto _ : state) {
        // The grade runs from 1 to 12 and then starts again at 1. It differs from the last one in
        // each round, so there is always another column to light.
        table.player.DynSet(EPD::PROP_ACTOR_VIP_GRADE, level = level % 12 + 1);
        table.page->UpdateVip();
    }
}
BENCHMARK(LightAnotherColumn)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
