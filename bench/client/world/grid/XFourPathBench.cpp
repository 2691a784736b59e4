/*
 * Times path finding on a town of random houses, and the building of the finder itself. Town fills
 * the grid, Errands draws start and goal points on it, and WaysThroughATown walks through them in
 * turn, then measures each one alone to find the worst. A fixed seed and a fixed order of draws
 * give the same town and errands in each run, so that timings can be compared.
 */
#include "client/world/grid/XFourPath.h"

#include <algorithm>
#include <chrono>
#include <random>

#include <benchmark/benchmark.h>

namespace client {

namespace {

constexpr int side = 250;

WalkGrid Town(std::mt19937& chance) {
    WalkGrid grid(side, side);
    for (int house = 0; house < 260; ++house) {
        // The remainder is 0 to 6, so a side is 4 to 10 cells. Houses may overlap. A changed order
        // of these draws would give another town.
        int width = 4 + static_cast<int>(chance() % 7);
        int depth = 4 + static_cast<int>(chance() % 7);
        int left = static_cast<int>(chance() % side);
        int front = static_cast<int>(chance() % side);
        for (int x = left; x < left + width; ++x) {
            for (int z = front; z < front + depth; ++z)
                grid.Set(x, z, {1, 0});
        }
    }
    return grid;
}

struct Errand {
    engine::Vector3 from, to;
};

// From anywhere to anywhere, also into houses.
std::vector<Errand> Errands(const WalkGrid& grid, std::mt19937& chance) {
    auto spot = [&] {
        // Drawn in its own statement, since C++ leaves open which argument of a call is evaluated
        // first. The 0.5 puts the point in the middle of its cell.
        float x = static_cast<float>(chance() % side) + 0.5f;
        return engine::Vector3(x, 0, static_cast<float>(chance() % side) + 0.5f);
    };
    std::vector<Errand> errands;
    while (errands.size() < 2000) {
        Errand errand{spot(), spot()};
        // Only the start must be free; a goal inside a house stays in and measures a search that
        // can't reach it directly.
        if (grid.CanStand(errand.from.x, errand.from.z))
            errands.push_back(errand);
    }
    return errands;
}

double Milliseconds(XFourPath& path, const Errand& errand) {
    auto start = std::chrono::steady_clock::now();
    benchmark::DoNotOptimize(path.FindPath(errand.from, errand.to));
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Under 0.2 ms, and the worst of all under 2 ms.
void WaysThroughATown(benchmark::State& state) {
    std::mt19937 chance(7);
    WalkGrid grid = Town(chance);
    XFourPath path(grid);
    std::vector<Errand> errands = Errands(grid, chance);
    size_t next = 0;
    for (auto _ : state) {
        // With 10000 iterations and 2000 errands, each errand is run five times.
        const Errand& errand = errands[next++ % errands.size()];
        benchmark::DoNotOptimize(path.FindPath(errand.from, errand.to));
    }
    double worst = 0;
    // Taking the smallest of three drops a chance delay: 0.4, 1.9 and 0.5 ms count as 0.4.
    for (const Errand& errand : errands) // the best of three, since other programs run, too
        worst = std::max(
            worst, std::min({Milliseconds(path, errand), Milliseconds(path, errand), Milliseconds(path, errand)}));
    state.counters["worst_ms"] = worst;
}
BENCHMARK(WaysThroughATown)->Unit(benchmark::kMicrosecond)->Iterations(10000);

// While a place loads.
void LookAtATown(benchmark::State& state) {
    // The same seed as above, so both benchmarks use the same town.
    std::mt19937 chance(7);
    WalkGrid grid = Town(chance);
    for (auto _ : state)
        benchmark::DoNotOptimize(XFourPath(grid));
}
BENCHMARK(LookAtATown)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
