#include <benchmark/benchmark.h>

#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace engine {

namespace {

// About what a widget carries.
class Part : public Component {
    DESCRIBED(Part, Component)

public:
    int width = 100, height = 40, depth = 1;
    Color color;
    std::string text = "Confirm";
    Ref<SceneObject> target;
    CallbackList<void()> onClick;
};

class Walker : public Component {
    DESCRIBED(Walker, Component)

public:
    int steps = 0;

    void OnFrame() override { ++steps; }
};

DESCRIBE(Part) {
    FIELD(width);
    FIELD(height);
    FIELD(depth);
    FIELD(color);
    FIELD(text);
    FIELD(target);
    FIELD(onClick);
}

DESCRIBE(Walker) {}

SceneObject* MakeCell() {
    SceneObject* cell = SceneObject::MakeTemplate("cell");
    for (int i = 0; i < 11; ++i)
        SceneObject::Make("part", i % 3 ? cell->Child(0) : cell);
    int components = 0;
    cell->AddComponent<Part>();
    for (SceneObject* child : cell->Children()) {
        child->AddComponent<Part>()->target = cell;
        ++components;
    }
    while (++components < 20)
        cell->Child(0)->AddComponent<Part>()->target = cell->Child(0)->Child(1);
    return cell;
}

void CopyACell120Times(benchmark::State& state) {
    SceneObject* cell = MakeCell();
    SceneObject* grid = SceneObject::Make("grid");
    for (auto _ : state) {
        for (int i = 0; i < 120; ++i)
            Copy(*cell, grid);
        state.PauseTiming();
        Scene::Clear();
        grid = SceneObject::Make("grid");
        state.ResumeTiming();
    }
    Scene::Clear();
}
BENCHMARK(CopyACell120Times)->Unit(benchmark::kMicrosecond);

void FrameOf10000ObjectsWith2000Steps(benchmark::State& state) {
    for (int i = 0; i < 10000; ++i) {
        SceneObject* object = SceneObject::Make("idle");
        object->AddComponent<Part>();
        if (i % 5 == 0)
            object->AddComponent<Walker>();
    }
    Frame::Step(0);
    for (auto _ : state)
        Frame::Step(0.01);
    Scene::Clear();
}
BENCHMARK(FrameOf10000ObjectsWith2000Steps)->Unit(benchmark::kMicrosecond);

void FindAChildOverThreeLevels(benchmark::State& state) {
    SceneObject* root = SceneObject::Make("root");
    SceneObject* object = root;
    for (const char* name : {"window", "content", "button"}) {
        SceneObject::Make("other", object);
        object = SceneObject::Make(name, object);
    }
    object->AddComponent<Part>();
    for (auto _ : state)
        benchmark::DoNotOptimize(root->Find("window/content/button")->GetComponent<Part>());
    Scene::Clear();
}
BENCHMARK(FindAChildOverThreeLevels);

void AskARef(benchmark::State& state) {
    Ref<SceneObject> ref = SceneObject::Make("a");
    for (auto _ : state)
        benchmark::DoNotOptimize(ref.Get());
    Scene::Clear();
}
BENCHMARK(AskARef);

} // namespace

} // namespace engine
