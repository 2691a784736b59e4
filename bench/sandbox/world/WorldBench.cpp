// A step of the server's world when it is full. It has 50 ms, of which it shall take less than half of one.
#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "sandbox/world/World.h"
#include "tests/support/PackedGame.h"

namespace sandbox {

namespace {

void StepFullWorld(benchmark::State& state) {
    engine::UsePackedGame();
    World world;
    Place& place = *world.FindPlace(World::huntingGround);
    constexpr int kinds[] = {101, 102, 103, 104, 105, 106};
    while (place.monsters.size() < 700) { // some of them lie dead at any time
        engine::Vector2 spot(world.chance.Between(8, 120), world.chance.Between(8, 120));
        world.AddMonster(place, kinds[place.monsters.size() % std::size(kinds)], 0, spot, place.monsters[0]->spawn);
    }
    for (int i = 0; i < 200; ++i)
        world.AddBot(World::huntingGround, 10);
    for (int i = 0; i < 600; ++i) // until the fights are in full swing
        world.Step();
    for (auto _ : state)
        world.Step();
    state.counters["monsters"] = static_cast<double>(place.monsters.size());
}
BENCHMARK(StepFullWorld)->Unit(benchmark::kMicrosecond)->Iterations(4000);

} // namespace

} // namespace sandbox
