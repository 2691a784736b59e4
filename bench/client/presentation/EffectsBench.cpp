#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/presentation/effects/X3dEffect.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/Drawing.h"
#include "engine/objects/Scene.h"

namespace client {

namespace {

constexpr int flakes = 24213; // some ten particles
constexpr int ring = 24202;   // and 400 triangles, which count where there is no graphics card

// With the drawing calls, on so small a picture that its pixels don't count.
void DrawnFrameOf200Auras(benchmark::State& state) {
    OpenPackage();
    // For good: meshes of the bundles stay on it.
    static const bool isOpen = Display::Open(DisplayMode::Offscreen, 64, 36);
    if (!isOpen)
        return state.SkipWithError("no display");
    std::vector<Ref<X3dEffect>> all;
    for (int i = 0; i < 200; ++i) {
        all.push_back(new X3dEffect(static_cast<uint32_t>(state.range(0)), false, 200));
        all.back()->SetPosition({static_cast<float>(i % 20) - 10, 0, static_cast<float>(i / 20)});
    }
    LoadUntil([&] { return std::all_of(all.begin(), all.end(), [](const auto& effect) { return effect->LoadDone; }); });
    auto* camera = SceneObject::Make("camera")->AddComponent<Camera>();
    camera->Owner().SetPosition({0, 3, -14});
    for (int i = 0; i < 200; ++i)
        Frame::Step(0.016);
    for (auto _ : state)
        Frame::Step(0.016);
    state.counters["drawing calls"] = Drawing::CallCount();
    for (const Ref<X3dEffect>& effect : all)
        effect->DestroyObject(true);
    Scene::Clear();
    Frame::Step(0);
}
BENCHMARK(DrawnFrameOf200Auras)->Arg(flakes)->Arg(ring)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
