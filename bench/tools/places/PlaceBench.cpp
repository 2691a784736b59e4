// What somebody waits for who moves a thing in a place and wants to see it.
#include <filesystem>
#include <fstream>

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "tools/places/PlaceBuilder.h"

namespace tools {

namespace {

namespace fs = std::filesystem;

void OneChangeInWillowford(benchmark::State& state) {
    const fs::path content = fs::temp_directory_path() / "place_bench";
    const std::string file = "places/1003_willowford.place.lua";
    fs::remove_all(content);
    for (const char* folder : {"places", "scenemodel"}) {
        fs::create_directories(content / folder);
        fs::copy(fs::path("content") / folder, content / folder);
    }
    int changes = 0;
    auto build = [&] {
        PlaceCache cache(content / "cache");
        benchmark::DoNotOptimize(BuildPlace(content, file, cache));
        cache.Save();
    };
    build();
    for (auto _ : state) {
        state.PauseTiming();
        std::ofstream(content / file, std::ios::app) << fmt::format("put('barrel', 62, {})\n", 72 + 0.1 * ++changes);
        state.ResumeTiming();
        build();
    }
    fs::remove_all(content);
}
BENCHMARK(OneChangeInWillowford)->UseRealTime()->Unit(benchmark::kMillisecond);

} // namespace

} // namespace tools
