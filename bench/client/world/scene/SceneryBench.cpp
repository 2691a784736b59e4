/*
 * Times single frames while a player crosses a village whose objects are loaded and dropped around
 * him. Read parses the scenery from the package, and MapObjects is filled around the first cell
 * until its start is over. The loop then moves the cell from time to time, updates the resources
 * and steps a frame, and keeps each time to report the slowest.
 */
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "bench/Times.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/Places.h"
#include "client/world/scene/MapObjects.h"
#include "engine/base/Clock.h"
#include "engine/base/ThreadPool.h"

namespace client {

namespace {

constexpr int willowford = 1003, width = 128;

MapObjects::Scenery Read() {
    OpenPackage();
    std::string file = AssetFilePrx::xScenemodelsdata + std::to_string(willowford);
    auto* data = dynamic_cast<DataAsset*>(ResourceManager::LoadObject(file, AssetLoadType::ALT_REF));
    return MapObjects::Parse(data->Bytes(), width, width, willowford);
}

// A player runs through the village and back. The first time, models come out of their bundles. No frame may take more
// than 2 ms for what comes and goes.
void RunThroughVillage(benchmark::State& state) {
    ask::loadedSceneId.AnswerWith([] { return willowford; });
    XLogicWorld::SP().HasEnterGameScene = true;
    MapObjects& objects = MapObjects::Instance();
    objects.Init(Read(), width, width);
    objects.Fill({20, 20});
    LoadUntil([&] { return objects.IsInitOver(); });
    std::vector<double> frames;
    int cell = 20, way = 1;
    for (auto _ : state) {
        // The number of kept times serves as the frame counter. Six frames of 0.033 s are about
        // 0.2 s, so the cell moves five times a second.
        if (frames.size() % 6 == 0) { // 5 units a second
            // From cell 20 to 108 are 88 moves or 528 frames, so 2000 iterations go there and back
            // nearly twice.
            way = cell >= 108 ? -1 : cell <= 20 ? 1 : way;
            cell += way;
            objects.ChangeCoord({cell, cell});
        }
        // Starts after ChangeCoord, so the kept times leave that call out, while the benchmark's
        // own time contains it.
        double begin = ThreadSeconds();
        ResourceManager::Update();
        Frame::Step(0.033);
        frames.push_back((ThreadSeconds() - begin) * 1000);
        state.PauseTiming();
        // Loads begun in this frame are done before the next one, without being measured.
        ThreadPool::Wait();
        state.ResumeTiming();
    }
    std::ranges::sort(frames);
    state.counters["slowest ms"] = frames.back();
    state.counters["99% ms"] = frames[frames.size() * 99 / 100];
    objects.Clear();
    ResourceManager::SceneClear();
    Scene::Clear();
}
BENCHMARK(RunThroughVillage)->Unit(benchmark::kMicrosecond)->Iterations(2000);

} // namespace

} // namespace client
