#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/presentation/previews/X3dModelRTT.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/objects/Scene.h"

namespace client {

namespace {

constexpr int people = 200, things = 3000; // of a full town

// All that a preview adds to a frame before its first drawing call. Beside it the main camera has looked at the town.
void PreviewInAFullTown(benchmark::State& state) {
    Display::Close();
    OpenPackage();
    std::vector<Ref<X3dModel>> town;
    for (int i = 0; i < people; ++i)
        town.push_back(new X3dModel("", 61001, 0, EBehaviourType::e_BehaviourType_OtherPlayer));
    LoadUntil(
        [&] { return std::all_of(town.begin(), town.end(), [](const auto& figure) { return figure->LoadDone; }); });
    for (int i = 0; i < things; ++i)
        SceneObject::Make("thing")->AddComponent<MeshRenderer>()->mesh =
            town[0]->SelfObject->GetComponentBelow<JointedMeshRenderer>()->mesh;
    auto* main = SceneObject::Make("camera")->AddComponent<Camera>();
    main->layers = ~(1u << 12);
    auto* widget = SceneObject::Make("widget")->AddComponent<TextureWidget>();
    X3dModelRTT preview;
    Ref<X3dModel> shown = new X3dModel("", 61002, 0, EBehaviourType::e_BehaviourType_MainPlayer);
    LoadUntil([&] { return shown->LoadDone; });
    preview.SetPosition({0, -1, 2});
    preview.CameraSize = 1.2f;
    preview.ShowModel(shown.Get(), widget, false);
    for (auto _ : state) {
        state.PauseTiming();
        Frame::Step(0.016);
        benchmark::DoNotOptimize(Drawing::CallsOf(*main));
        state.ResumeTiming();
        benchmark::DoNotOptimize(Drawing::CallsOf(*preview.RTT_Camera()));
    }
    state.counters["drawing calls"] = static_cast<double>(Drawing::CallsOf(*preview.RTT_Camera()).size());
    preview.Destory();
    Scene::Clear();
}
BENCHMARK(PreviewInAFullTown)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
