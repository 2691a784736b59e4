#include <filesystem>

#include <benchmark/benchmark.h>

#include "client/core/Log.h"
#include "engine/base/ThreadPool.h"
#include "engine/files/Folders.h"

namespace client {

namespace {

// What a line costs its caller in a burst of 100,000: under 1 µs.
void LogABurst(benchmark::State& state) {
    std::string folder = std::filesystem::temp_directory_path() / "log-bench";
    Folders::Set(folder, folder, folder);
    for (auto _ : state)
        Log::WriteAsync("a line of the usual length, with some numbers such as 12345 and a name");
    ThreadPool::Wait();
    std::filesystem::remove_all(folder);
}
BENCHMARK(LogABurst)->Iterations(100'000)->Repetitions(5);

} // namespace

} // namespace client
