#include "client/world/scene/SceneFunc.h"

#include <random>

#include <benchmark/benchmark.h>

#include "tests/client/world/scene/Gates.h"

namespace client {

namespace {

// Through 300 places with 1,000 gates: under 0.05 ms.
void WayThroughAllPlaces(benchmark::State& state) {
    constexpr int places = 300;
    std::mt19937 chance(3);
    std::vector<test::GateRow> gates;
    for (int i = 0; i < 1000; ++i) // at most 12 places further, as in a chain of countries
        gates.push_back({1 + i % places, 1 + (i + static_cast<int>(chance() % 12)) % places, 1});
    test::FillGates(gates);
    int goal = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(SceneFunc::findLinkPos(1, 2 + goal++ % (places - 1)));
}
BENCHMARK(WayThroughAllPlaces)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
