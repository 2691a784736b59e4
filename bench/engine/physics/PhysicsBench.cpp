#include <benchmark/benchmark.h>

#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"

namespace engine {

namespace {

// The touch areas of a full screen, below a root that maps design pixels.
void MakeWidgets() {
    SceneObject* root = SceneObject::Make("root");
    root->SetLocalScale(Vector3(2.0f / 720));
    for (int i = 0; i < 3000; ++i) {
        SceneObject* widget = SceneObject::Make("widget", root);
        widget->SetLocalPosition({i % 60 * 20 - 600, i / 60 * 14 - 350, 0});
        widget->AddComponent<BoxCollider>()->SetSize({18, 12, 0});
    }
}

void CastARayThrough3000Widgets(benchmark::State& state) {
    MakeWidgets();
    for (auto _ : state)
        benchmark::DoNotOptimize(Physics::CastRayAll({{0.01f, 0.01f, -10}, {0, 0, 1}}));
    Scene::Clear();
}
BENCHMARK(CastARayThrough3000Widgets)->Unit(benchmark::kMicrosecond);

void AFrameWith20TriggersAnd200MovingBodies(benchmark::State& state) {
    MakeWidgets();
    for (int i = 0; i < 20; ++i) {
        SceneObject* object = SceneObject::Make("trigger");
        object->SetPosition({i * 10, 0, 50});
        object->AddComponent<BoxCollider>()->SetTrigger(true);
    }
    std::vector<SceneObject*> bodies;
    for (int i = 0; i < 200; ++i) {
        bodies.push_back(SceneObject::Make("body"));
        bodies.back()->AddComponent<BoxCollider>();
    }
    float way = 0;
    for (auto _ : state) {
        way += 0.1f;
        for (size_t i = 0; i < bodies.size(); ++i)
            bodies[i]->SetPosition({float(i) + way, 0, 50});
        Frame::Step(0.025);
    }
    Scene::Clear();
}
BENCHMARK(AFrameWith20TriggersAnd200MovingBodies)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace engine
