// What the status bar costs in each frame while nothing happens.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/hud/status/XStatusUI.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace client {

// Measures an idle frame of the status bar. The display, the package and the widgets' camera and
// root come first, then the bar's window is cloned beneath them. One frame passes before the loop,
// so that first-time work is not counted.
static void TheStatusBarRests(benchmark::State& state) {
    Display::Open(DisplayMode::Offscreen);
    OpenPackage();
    SceneObject::Make("widgets")->AddComponent<UICamera>();
    SceneObject* root = SceneObject::Make("root");
    root->AddComponent<UIRoot>();
    SceneObject* window = ResourceManager::CloneTemplate(
        ResourceManager::LoadTemplate("uipanel/uipanel_5097", AssetLoadType::ALT_FOREVER));
    window->SetParentKeepLocal(root);
    window->SetLayerOfAll(UICamera::layer);
    auto* bar = window->AddComponent<XStatusUI>();
    bar->Init();
    Frame::Step(0.03);
    for (auto _ : state) {
        // Only the bar and the panels run here, not a whole Frame::Step, so the time is theirs
        // alone.
        bar->OnFrame();
        Panel::UpdateAll();
    }
    Scene::Clear();
}
BENCHMARK(TheStatusBarRests)->Unit(benchmark::kMicrosecond);

} // namespace client
