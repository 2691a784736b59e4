/*
 * Times single frames while a player rides along a painted scene and its tiles come and go. The
 * scene is loaded first until a chosen tile has its picture; then each turn moves the position,
 * updates the loader and the resources and steps a frame. The frame times are kept, since a mean
 * would hide the slow ones.
 */
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "bench/Times.h"
#include "client/toolbox/MobileUtil.h"
#include "client/world/scene/painted/Scene2DItemManager.h"
#include "client/world/scene/painted/Scene2DLoader.h"
#include "engine/base/ThreadPool.h"
#include "engine/graphics/Display.h"
#include "tests/client/world/scene/Gates.h"

namespace client {

namespace {

constexpr int quay = 5001;

// A player runs along the quay and back. No frame may take more than 2 ms for the tiles that come and go.
void RunAlongTheQuay(benchmark::State& state) {
    if (!Display::Open(DisplayMode::Offscreen, 64, 36))
        return state.SkipWithError("no display");
    OpenPackage();
    test::FillTable(XCfgScene2D::schema, {{{"SceneId", quay}, {"ResId", 1}, {"MapHeight", 8}, {"MapWidth", 12}}});
    Scene2DLoader& loader = Scene2DLoader::SP();
    loader.SceneLoadStart(quay);
    loader.CalcMapPos(32, 10);
    LoadUntil([&] {
        loader.Update();
        const Scene2DItem* last = Scene2DItemManager::SP().Find(Scene2DItemManager::Coord2Index(5, 3));
        // Find may return null while the tile doesn't exist yet, so that is tested first.
        return last && last->HasPicture();
    });
    MobileUtil::SceneSate = ESceneState::eSceneLoaded;
    std::vector<double> frames;
    float x = 10, way = 1;
    for (auto _ : state) {
        // Turns back beyond 98 and below 10, and otherwise keeps its way. A step is 7.5 * 0.033 =
        // 0.2475, so one length takes about 356 frames.
        way = x > 98 ? -1 : x < 10 ? 1 : way;
        x += way * 7.5f * 0.033f; // mounted
        double begin = ThreadSeconds();
        loader.CalcMapPos(32, static_cast<int>(x));
        loader.Update();
        ResourceManager::Update();
        Frame::Step(0.033);
        frames.push_back((ThreadSeconds() - begin) * 1000);
        state.PauseTiming();
        // Lets the background work finish off the clock, so that it doesn't pile up over the
        // frames.
        ThreadPool::Wait();
        state.ResumeTiming();
    }
    std::ranges::sort(frames);
    state.counters["slowest ms"] = frames.back();
    // Needs the sorted times: of 3000 frames this is the one at index 2970.
    state.counters["99% ms"] = frames[frames.size() * 99 / 100];
    Scene2DItemManager::SP().Clear();
    Scene::Clear();
    Display::Close();
}
BENCHMARK(RunAlongTheQuay)->Unit(benchmark::kMicrosecond)->Iterations(3000);

} // namespace

} // namespace client
