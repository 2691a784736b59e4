// What hints and the marquee cost in each frame while nobody tells anything.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/core/Singleton.h"
#include "client/hud/notices/hints/XSystemHitUI.h"
#include "client/hud/notices/marquee/XUTSystemNotice.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace client {

// Measures a frame in which the hints and the marquee have nothing to tell. Open clones a window's
// template under the root, puts it on the layer of the widgets and adds and initialises its view.
// The benchmark then calls both views and the panels by hand in each round, after one frame for
// settling.
template <class View>
static View& Open(SceneObject& root, const std::string& name) {
    SceneObject* window =
        ResourceManager::CloneTemplate(ResourceManager::LoadTemplate("uipanel/" + name, AssetLoadType::ALT_FOREVER));
    window->SetParentKeepLocal(&root);
    window->SetLayerOfAll(UICamera::layer);
    auto* view = window->AddComponent<View>();
    view->Init();
    return *view;
}

static void NoticesRest(benchmark::State& state) {
    Display::Open(DisplayMode::Offscreen);
    OpenPackage();
    SceneObject::Make("widgets")->AddComponent<UICamera>();
    SceneObject* root = SceneObject::Make("root");
    root->AddComponent<UIRoot>();
    auto& hints = Open<XSystemHitUI>(*root, "uipanel_5106");
    auto& marquee = Open<XSystemNoticeUI>(*root, "uipanel_5112");
    Frame::Step(0.03);
    for (auto _ : state) {
        // The views are called directly instead of through Frame::Step, so that the rest of a
        // frame's work stays out of the time.
        hints.OnFrame();
        marquee.OnFrame();
        Panel::UpdateAll();
    }
    Scene::Clear();
    Managers::DestroyAll(); // with the pools that it emptied
}
BENCHMARK(NoticesRest)->Unit(benchmark::kMicrosecond);

} // namespace client
