#include <benchmark/benchmark.h>

#include "engine/objects/Scene.h"
#include "engine/scripts/ScriptRuntime.h"

namespace engine {

namespace {

class Counter : public Component {
    DESCRIBED(Counter, Component)

public:
    int sum = 0;

    void Add(int a, int b, int c) { sum += a + b + c; }
};

DESCRIBE(Counter) {
    FIELD(sum);
    METHOD(Add);
}

void CallAScriptFunction(benchmark::State& state) {
    ScriptRuntime scripts({});
    Callback<double(double, double, double)> add(
        scripts.Run("return function(a, b, c) return a + b + c end").As<AnyCallback>());
    for (auto _ : state)
        benchmark::DoNotOptimize(add(1, 2, 3));
}
BENCHMARK(CallAScriptFunction);

void CallAMemberFromAScript(benchmark::State& state) {
    ScriptRuntime scripts({});
    scripts.SetGlobal("counter", SceneObject::Make()->AddComponent<Counter>());
    constexpr int calls = 1000;
    Callback<void()> run(
        scripts.Run("local c = counter return function() for i = 1, 1000 do c:Add(1, 2, 3) end end").As<AnyCallback>());
    for (auto _ : state)
        run();
    state.SetItemsProcessed(state.iterations() * calls);
    state.counters["time per call"] =
        benchmark::Counter(calls, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
    Scene::Clear();
}
BENCHMARK(CallAMemberFromAScript);

} // namespace

} // namespace engine
