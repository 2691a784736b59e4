#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace engine {

namespace {

// 40 windows with 60 sprites and 15 labels each. An offscreen display fills the drawing calls as a window would.
class Screen {
public:
    Screen() {
        Display::Open(DisplayMode::Offscreen);
        SceneObject::Make("camera")->AddComponent<UICamera>();
        SceneObject* root = SceneObject::Make("root");
        root->AddComponent<UIRoot>();
        auto* atlas = SceneObject::MakeTemplate("atlas")->AddComponent<Atlas>();
        atlas->SetTexture(Texture::Make(Picture(64, 64)).release());
        atlas->SetPictures({{"plain", 0, 0, 32, 32, 4, 4, 4, 4}});
        for (int window = 0; window < 40; ++window) {
            SceneObject* object = SceneObject::Make("window", root);
            object->AddComponent<Panel>()->SetDepth(window);
            for (int i = 0; i < 60; ++i) {
                auto* sprite = SceneObject::Make("sprite", object)->AddComponent<Sprite>();
                sprite->SetAtlas(atlas);
                sprite->SetPictureName("plain");
                sprite->SetKind(SpriteKind::Sliced);
                sprite->Owner().SetLocalPosition({i * 20 - 600, window * 10 - 200, 0});
            }
            for (int i = 0; i < 15; ++i) {
                Label* label = SceneObject::Make("label", object)->AddComponent<Label>();
                label->SetFit(TextFit::GrowFreely);
                label->SetDepth(1);
                label->Owner().SetLocalPosition({i * 80 - 600, window * 10 - 200, 0});
                label->SetText(fmt::format("等级 {} Level", i));
                labels.push_back(label);
            }
        }
        Frame::Step(0.03);
        Frame::Step(0.03);
    }
    ~Screen() { Scene::Clear(); }

    std::vector<Label*> labels;
};

} // namespace

// A frame in which nothing changes, without the drawing itself.
static void AScreenAtRest(benchmark::State& state) {
    Screen screen;
    for (auto _ : state)
        Panel::UpdateAll();
}
BENCHMARK(AScreenAtRest)->Unit(benchmark::kMillisecond);

static void OneLabelChanges(benchmark::State& state) {
    Screen screen;
    int number = 0;
    for (auto _ : state) {
        screen.labels[300]->SetText(fmt::format("等级 {}", ++number % 100));
        Panel::UpdateAll();
    }
}
BENCHMARK(OneLabelChanges)->Unit(benchmark::kMillisecond);

// With warm glyphs, up to filled drawing calls.
static void TwoHundredLabelsChange(benchmark::State& state) {
    Screen screen;
    int number = 0;
    for (auto _ : state) {
        ++number;
        for (int i = 0; i < 200; ++i)
            screen.labels[static_cast<size_t>(i)]->SetText(fmt::format("等级 {} Level", (i + number) % 100));
        Panel::UpdateAll();
    }
}
BENCHMARK(TwoHundredLabelsChange)->Unit(benchmark::kMillisecond);

} // namespace engine
