#include <thread>

#include <benchmark/benchmark.h>

#include "bench/Times.h"
#include "client/resources/AssetLoader.h"
#include "client/resources/AssetNodeManager.h"
#include "client/resources/manifest/AssetManifest.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/Log.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "tests/support/TemporaryFolders.h"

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

// A scene appears: 500 requests in one frame for 100 bundles of which each needs one that all share.
void AnswerManyRequestsOfOneFrame(benchmark::State& state) {
    SetLogToConsole(false);
    TemporaryFolders folders;
    MobileUtil::SetDataPath({});
    SceneObject* root = SceneObject::MakeTemplate("main");
    for (int i = 0; i < 60; ++i)
        SceneObject::Make("part", root);
    std::vector<BundleReference> references;
    std::vector<uint8_t> bytes = WriteTemplate(*root, "", references);
    std::vector<ManifestEntry> entries;
    for (int i = 0; i <= 100; ++i) {
        std::string file = "crowd/" + std::to_string(i) + ".asset";
        Files::Write(Folders::Assets() + "/" + file, WriteBundle(file, {{"main", "template", bytes}}, {}));
        entries.push_back({"crowd", file, "main", 1, "aa", {}});
        if (i > 0)
            entries.back().needs.push_back("crowd/0.asset");
    }
    AssetLoader::LoadXmlByte(WriteManifest(entries));

    double longest = 0;
    int frames = 0;
    for (auto _ : state) {
        int answers = 0;
        auto measured = [&](auto&& step) {
            double begin = ThreadSeconds();
            step();
            longest = std::max(longest, (ThreadSeconds() - begin) * 1e3);
        };
        measured([&] {
            for (int i = 0; i < 500; ++i)
                ResourceManager::LoadTemplateAsync(
                    "crowd/" + std::to_string(i % 100 + 1), [&](SceneObject*) { ++answers; }, AssetLoadType::ALT_REF);
        });
        frames = 0;
        while (answers < 500) {
            ++frames;
            measured([] {
                Frame::Step(0);
                ResourceManager::Update();
            });
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        state.PauseTiming();
        for (const auto& data : AssetLoader::All()) {
            if (data->Bundle)
                data->OnUnload();
        }
        AssetLoader::FindAssetData("crowd/0.asset")->OnUnload();
        Frame::Step(0);
        state.ResumeTiming();
    }
    state.counters["longest frame, ms"] = longest;
    state.counters["frames"] = frames;
    root->Destroy();
}
BENCHMARK(AnswerManyRequestsOfOneFrame)->Unit(benchmark::kMillisecond)->Iterations(10);

} // namespace

} // namespace client
