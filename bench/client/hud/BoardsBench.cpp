// Boards over heads and flying numbers, up to their filled drawing calls.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/core/Singleton.h"
#include "client/hud/boards/XMonsterHead.h"
#include "client/hud/HUDRoot.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/motion/CurveAnimation.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace client {

namespace {

// Measures boards over heads and flying numbers, up to the update of their panels. Screen sets up
// an offscreen display, a tilted main camera and the HUD root, and Add hangs a monster's board
// under that root. One benchmark moves two hundred boards in each round, the other lets a number
// fly off a single board. Neither steps a frame in its loop, so Panel::UpdateAll is what brings
// the changes into the widgets.
class Screen {
public:
    Screen() {
        Display::Open(DisplayMode::Offscreen);
        OpenPackage();
        SceneObject::Make("widgets")->AddComponent<UICamera>();
        SceneObject* eye = SceneObject::Make("eye");
        eye->SetTag("MainCamera");
        eye->SetPosition({0, 12, -12});
        eye->SetEuler({45, 0, 0});
        eye->AddComponent<Camera>()->layers = 1;
        SceneObject* root = SceneObject::Make("root");
        root->AddComponent<UIRoot>();
        hud = SceneObject::Make("HUDRoot", root);
        hud->SetLayer(UICamera::layer);
        hud->AddComponent<HUDRoot>();
        Frame::Step(0.03);
    }
    ~Screen() {
        Scene::Clear();
        Managers::DestroyAll(); // with the pools that it emptied
    }

    XMonsterHead& Add(int number) {
        SceneObject* original = ResourceManager::LoadTemplate("uipanel/uipanel_5003", AssetLoadType::ALT_FOREVER);
        SceneObject* copy = ResourceManager::CloneTemplate(original);
        copy->SetParentKeepLocal(hud);
        copy->SetLayerOfAll(UICamera::layer);
        auto* board = copy->AddComponent<XMonsterHead>();
        board->Init();
        board->SetVisible(true);
        board->SetName("Grey Wolf", static_cast<uint64_t>(number), 10);
        board->ShowBlood(true);
        // The board belongs to its scene object, so the reference holds only until the scene is
        // cleared.
        return *board;
    }

    SceneObject* hud;
};

} // namespace

// With name, bar, and name and level on it.
static void TwoHundredMonsterBoardsMove(benchmark::State& state) {
    Screen screen;
    std::vector<XMonsterHead*> boards;
    for (int i = 0; i < 200; ++i)
        boards.push_back(&screen.Add(i));
    // The boards get their first frames here, so that the loop times moving them and not their
    // first appearance.
    Frame::Step(0.03);
    Frame::Step(0.03);
    int step = 0;
    for (auto _ : state) {
        ++step;
        // Twenty columns and ten rows, 60 apart. Board 45 stands in column 5 and row 2, at -300
        // and -180, and in step 1 at -299 and -179. Both offsets change with each step, so no
        // board ever rests. The casts to int are needed since size_t cannot go below zero.
        for (size_t i = 0; i < boards.size(); ++i)
            boards[i]->Owner().SetLocalPosition(
                {static_cast<int>(i % 20) * 60 - 600 + step % 50, static_cast<int>(i / 20) * 60 - 300 + step % 30, 20});
        Panel::UpdateAll();
    }
    state.counters["calls"] = screen.hud->GetComponent<Panel>()->DrawCallCount();
}
BENCHMARK(TwoHundredMonsterBoardsMove)->Unit(benchmark::kMicrosecond);

// Into a screen where ten others are on their way.
static void ADamageNumberFliesOff(benchmark::State& state) {
    Screen screen;
    XMonsterHead& board = screen.Add(1);
    for (auto _ : state) {
        board.MonsterFlyString(MonsterFlyStringType::eLostHp, "-1234", Vector3(0));
        Panel::UpdateAll();
        // The first ten rounds only fill the screen. From the eleventh on, each round also ends
        // one number, so that their count does not grow with the iterations.
        if (HUDRoot::FlyRoot->ChildCount() <= 10)
            continue;
        auto* oldest = HUDRoot::FlyRoot->Child(0)->GetComponent<CurveAnimation>();
        // No frame passes in this loop, so the animation would not come to its end by itself. It
        // is switched off and its end is reported by hand, and this is part of the measured time.
        oldest->SetEnabled(false);
        oldest->onFinished(oldest);
    }
}
BENCHMARK(ADamageNumberFliesOff)->Unit(benchmark::kMicrosecond);

} // namespace client
