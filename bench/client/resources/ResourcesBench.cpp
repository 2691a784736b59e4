#include <benchmark/benchmark.h>

#include "client/resources/AssetLoader.h"
#include "client/resources/AssetManifest.h"
#include "client/resources/AssetNodeManager.h"
#include "engine/base/Log.h"

namespace client {

namespace {

// 20,000 bundles, each needing five of those before it.
std::vector<uint8_t> LargeManifest(const std::string& prefix) {
    std::vector<ManifestEntry> entries;
    for (int i = 0; i < 20'000; ++i) {
        ManifestEntry entry{"model", prefix + std::to_string(i) + ".asset", "main", 1000, std::string(32, 'a'), {}};
        for (int need = 1; need <= 5 && i >= 100; ++need)
            entry.needs.push_back(prefix + std::to_string((i + need) % 100) + ".asset");
        entries.push_back(std::move(entry));
    }
    return WriteManifest(entries);
}

void ReadAManifestOf20000Bundles(benchmark::State& state) {
    SetLogToConsole(false);
    int round = 0;
    for (auto _ : state) {
        state.PauseTiming();
        std::vector<uint8_t> bytes = LargeManifest("round" + std::to_string(round++) + "_");
        state.ResumeTiming();
        AssetLoader::LoadXmlByte(bytes);
    }
}
BENCHMARK(ReadAManifestOf20000Bundles)->Unit(benchmark::kMillisecond)->Iterations(5);

void CountACopyWith10Dependencies(benchmark::State& state) {
    AssetData data;
    std::vector<std::unique_ptr<AssetData>> needs;
    for (int i = 0; i < 10; ++i)
        data.DependFiles.push_back(needs.emplace_back(std::make_unique<AssetData>()).get());
    AssetNodeManager::AddDependNode(data);
    for (auto _ : state) {
        AssetNodeManager::AddDependNode(data);
        AssetNodeManager::DecDependNode(data);
    }
}
BENCHMARK(CountACopyWith10Dependencies);

} // namespace

} // namespace client
