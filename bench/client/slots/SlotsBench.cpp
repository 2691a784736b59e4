// A full bag: what a hundred slots cost in each frame, and when all of them are filled anew.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/core/Singleton.h"
#include "client/slots/XBaseActionIcon.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace client {

namespace {

class Bag {
public:
    Bag() {
        Display::Open(DisplayMode::Offscreen);
        OpenPackage();
        SceneObject::Make("widgets")->AddComponent<UICamera>();
        SceneObject* root = SceneObject::Make("root");
        root->SetLayer(UICamera::layer);
        root->AddComponent<UIRoot>();
        root->AddComponent<Panel>();
        ResourceManager::LoadTemplate("prefab/prefab_6055", AssetLoadType::ALT_FOREVER);
        XActionIcon::InitColor();
        for (int i = 0; i < 100; ++i) {
            slots.push_back(std::make_unique<XBaseActionIcon>());
            XActionIcon* icon = slots.back()->InitXActionIcon(root);
            icon->Owner().SetLayerOfAll(UICamera::layer);
            icon->Owner().SetLocalPosition({i % 10 * 64 - 288, i / 10 * 64 - 288, 0});
            icon->Owner().SetLocalScale(Vector3(0.75f));
        }
        Fill(1);
        LoadUntil([this] { return slots.back()->GetActionIcon()->ItemIcon->Picture(); });
    }
    ~Bag() {
        slots.clear();
        Scene::Clear();
        Managers::DestroyAll(); // with the pools that it emptied
    }

    void Fill(int count) {
        for (std::unique_ptr<XBaseActionIcon>& slot : slots)
            slot->SetSprite({.atlas = 1001, .sprite = "skill_1001", .quality = count % 5, .count = 10 + count % 80});
    }
    void Step() {
        for (std::unique_ptr<XBaseActionIcon>& slot : slots) {
            if (XActionIcon& icon = *slot->GetActionIcon(); icon.IsRunning())
                icon.OnFrame();
        }
        Panel::UpdateAll();
    }

    std::vector<std::unique_ptr<XBaseActionIcon>> slots;
};

} // namespace

static void AFullBagRests(benchmark::State& state) {
    Bag bag;
    for (auto _ : state)
        bag.Step();
}
BENCHMARK(AFullBagRests)->Unit(benchmark::kMicrosecond);

static void TwentyThingsCool(benchmark::State& state) {
    Bag bag;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (size_t i = 0; i < 20; ++i) // no time passes here by itself
            bag.slots[i]->setCoolTime(300, static_cast<float>(300 - frame % 299));
        bag.Step();
    }
    state.counters["filled"] = Panel::FilledCalls();
}
BENCHMARK(TwentyThingsCool)->Unit(benchmark::kMicrosecond);

static void AHundredSlotsAreFilledAnew(benchmark::State& state) {
    Bag bag;
    int count = 0;
    for (auto _ : state) {
        bag.Fill(++count);
        bag.Step();
    }
}
BENCHMARK(AHundredSlotsAreFilledAnew)->Unit(benchmark::kMicrosecond);

} // namespace client
