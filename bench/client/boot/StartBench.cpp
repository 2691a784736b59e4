// How long a player waits: from the start of the program, on one processor, with files that have been read before.
#include <cstdlib>
#include <string>

#include <benchmark/benchmark.h>

#include "tests/support/PackedGame.h"

static void Start(benchmark::State& state, const std::string& end) {
    std::string command =
        "taskset -c 0 " + engine::ProgramFolder() + "/client --offscreen --until " + end + " 2>/dev/null";
    for (auto _ : state) {
        if (std::system(command.c_str()) != 0)
            state.SkipWithError("the client did not get there");
    }
}

BENCHMARK_CAPTURE(Start, FirstPicture, "picture")->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK_CAPTURE(Start, EndOfBoot, "boot")->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(3);
