/*
 * Times 100 numbers drawn from atlas digits when all of them change their text in the same frame.
 * The texts are made beforehand and handed round among the numbers, so that the loop measures
 * SetText and the panel update but no formatting. Two frames pass before the clock starts.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "client/ui/widgets/MeshText.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace client {

// Up to filled drawing calls, as it goes on in a large fight.
static void HundredFlyingNumbersChange(benchmark::State& state) {
    Display::Open(DisplayMode::Offscreen);
    SceneObject::Make("camera")->AddComponent<UICamera>();
    SceneObject* root = SceneObject::Make("root");
    root->AddComponent<UIRoot>();
    root->AddComponent<Panel>();
    auto* atlas = SceneObject::MakeTemplate("atlas")->AddComponent<Atlas>();
    atlas->SetTexture(Texture::Make(Picture(512, 64)).release());
    std::vector<AtlasPicture> digits;
    // The digits lie side by side, 44 wide: "d9" covers 396 to 440 and fits the texture's 512.
    for (int i = 0; i < 10; ++i)
        digits.push_back({fmt::format("d{}", i), i * 44, 0, 44, 60});
    atlas->SetPictures(digits);
    std::vector<MeshText*> numbers;
    std::vector<std::string> texts;
    for (int i = 0; i < 100; ++i) {
        auto* number = SceneObject::Make("number", root)->AddComponent<MeshText>();
        number->SetAtlas(atlas);
        number->Owner().SetLocalPosition({i % 10 * 100 - 500, i / 10 * 60 - 300, 0});
        numbers.push_back(number);
        // From 1000 to 1000 + 89 * 99 = 9811, so every text has four digits and no two are equal.
        texts.push_back(std::to_string(1000 + 89 * i));
    }
    Frame::Step(0.03);
    Frame::Step(0.03);
    size_t turn = 0;
    for (auto _ : state) {
        ++turn;
        // Each turn shifts the texts by one place, so every number gets another text than before.
        // In turn 1, number 0 takes text 1 and number 99 wraps to text 0.
        for (size_t i = 0; i < numbers.size(); ++i)
            numbers[i]->SetText(texts[(i + turn) % texts.size()]);
        Panel::UpdateAll();
    }
    Scene::Clear();
}
BENCHMARK(HundredFlyingNumbersChange)->Unit(benchmark::kMicrosecond);

} // namespace client
