// What the side panel costs while bosses count down in it.
#include "bench/client/features/PlayerBench.h"
#include "client/features/activities/panel/XRightActivityPanelUI.h"

namespace client {

namespace {

// Times the side panel when all its rows change at once. SidePanel opens the panel from its
// template and fills it with twenty rows; the loop then sends a shorter text for the same rows and
// updates the panels. Rows moves its own clock on, so no real time has to pass.
constexpr int bosses = 20;

class SidePanel : public PlayerBench {
public:
    SidePanel() {
        constexpr const char* window = "uipanel/uipanel_5172";
        ResourceManager::LoadTemplate(window, AssetLoadType::ALT_FOREVER);
        SceneObject* copy = Copy(*dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject(window)), root);
        copy->SetActive(true);
        view = copy->AddComponent<XRightActivityPanelUI>();
        view->Init();
        view->Show();
        view->SetActivityInfo(0, Rows("_label_0_0_", "&BossIndex*1"), 0, "Bosses");
        // Comes after the panel is filled, so that it also reaches the objects made for the rows.
        root->SetLayerOfAll(UICamera::layer);
        Frame::Step(0.03);
    }

    // Another second has passed.
    std::string Rows(std::string_view kind, std::string_view goal) {
        std::string rows;
        ++second;
        // Row i runs i seconds ahead of the clock: with second = 61, row 5 reads 00:01:06.
        for (int i = 0; i < bosses; ++i)
            rows += fmt::format("{}{}Vhal, Lord of the Crypt$[F0E6DC]LV30[-]$[FF0000]00:{:02}:{:02}[-]{}|", i, kind,
                                second / 60 % 60, (second + i) % 60, goal);
        return rows;
    }

    XRightActivityPanelUI* view = nullptr;
    int second = 0;
};

} // namespace

// Under 60 µs once a second, with filled drawing calls.
static void TwentyBossesCountDown(benchmark::State& state) {
    SidePanel panel;
    for (auto _ : state) {
        state.PauseTiming();
        // Built while the timer is paused, so that only the panel's work is measured, not the
        // formatting.
        std::string changes = panel.Rows("_label_", "");
        state.ResumeTiming();
        panel.view->SetActivityInfo(1, changes, 0, "");
        Panel::UpdateAll();
    }
}
BENCHMARK(TwentyBossesCountDown)->Unit(benchmark::kMicrosecond);

} // namespace client
