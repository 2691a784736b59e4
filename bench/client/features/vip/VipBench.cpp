// The VIP window, but for what it draws.
#include <benchmark/benchmark.h>

#include "bench/client/features/PlayerBench.h"
#include "client/features/vip/window/XUTVip.h"

namespace client {

namespace {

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
    ~OpenWindow() { window.Reset(); }

    XUTVip window;
};

// Under 5 µs a frame.
void TheWindowRests(benchmark::State& state) {
    OpenWindow open;
    for (auto _ : state) {
        open.window.Breathe();
        Panel::UpdateAll();
    }
}
BENCHMARK(TheWindowRests)->Unit(benchmark::kMicrosecond);

// Under 0.05 ms.
void ShowAnotherLevel(benchmark::State& state) {
    OpenWindow open;
    int level = 0;
    for (auto _ : state)
        SendEvent(EEvent::Vip_ClickItem, level = (level + 1) % 12);
}
BENCHMARK(ShowAnotherLevel)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
