#include <filesystem>

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/animation/Animation.h"
#include "engine/bundles/Bundle.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/Drawing.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "tests/support/PackedGame.h"
#include "tools/gallery/PlaceView.h"

namespace tools {

namespace {

constexpr int amberFields = 2001;
constexpr int figures = 200;
constexpr int firstMonster = 401; // ten kinds from here on

engine::Bundle* LoadBundle(const std::string& name) {
    engine::Bundle* open = engine::Bundle::Find(name);
    return open ? open : engine::Bundle::Load(engine::Folders::Assets() + "/" + name + ".asset");
}

// Moving figures, all of them in view.
bool Populate(PlaceView& view) {
    engine::Folders::Set("/tmp", "/tmp", engine::PackedGame());
    if (!view.Open(amberFields))
        return false;
    for (const auto& entry : std::filesystem::directory_iterator(engine::Folders::Assets() + "/model/clips"))
        LoadBundle("model/clips/" + entry.path().stem().string());
    for (int i = 0; i < figures; ++i) {
        std::string name = fmt::format("model_{}", firstMonster + i % 10);
        engine::Bundle* bundle = LoadBundle("model/" + name);
        auto* model = bundle ? bundle->Get<engine::SceneObject>(name) : nullptr;
        if (!model)
            return false;
        engine::SceneObject* figure = engine::Copy(*model);
        figure->SetPosition({view.Place().x + i % 20 * 0.7f - 7, 0, view.Place().y + i / 20 * 1.2f - 6});
        if (auto* animation = figure->GetComponentBelow<engine::Animation>())
            animation->Play("run");
    }
    engine::Frame::Step(0.03);
    return true;
}

} // namespace

// Up to the first drawing call.
static void AFrameOf200FiguresInTheFields(benchmark::State& state) {
    auto* view = engine::SceneObject::Make("Place")->AddComponent<PlaceView>();
    if (!Populate(*view))
        return state.SkipWithError("the game isn't packed");
    for (auto _ : state) {
        engine::Frame::Step(0.03);
        benchmark::DoNotOptimize(engine::Drawing::CallsOf(view->GetCamera()));
    }
    state.counters["drawing calls"] = static_cast<double>(engine::Drawing::CallsOf(view->GetCamera()).size());
    engine::Scene::Clear();
}
BENCHMARK(AFrameOf200FiguresInTheFields)->Unit(benchmark::kMillisecond);

// In software, where there is no graphics card.
static void ADrawnFrameOf200FiguresInTheFields(benchmark::State& state) {
    static const bool isOpen = engine::Display::Open(engine::DisplayMode::Offscreen); // what is loaded belongs to it
    if (!isOpen)
        return state.SkipWithError("no display");
    auto* view = engine::SceneObject::Make("Place")->AddComponent<PlaceView>();
    if (!Populate(*view))
        return state.SkipWithError("the game isn't packed");
    for (auto _ : state)
        engine::Frame::Step(0.03);
    engine::Scene::Clear();
}
BENCHMARK(ADrawnFrameOf200FiguresInTheFields)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

} // namespace tools
