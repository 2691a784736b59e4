/*
 * Measures one event on its way to four handlers, and counts the heap allocations on the way. The
 * global operator new is replaced to raise a counter, which the benchmark reads before and after
 * its loop. The replacement holds for the whole program that this is linked into.
 */
#include <atomic>
#include <cstdlib>
#include <new>
#include <thread>

#include <benchmark/benchmark.h>

#include "client/core/XEventManager.h"

namespace {
// Atomic, because any thread may allocate.
std::atomic<size_t> g_allocations = 0;
}

void* operator new(size_t size) {
    ++g_allocations;
    return std::malloc(size);
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
// The sized form is replaced too, so that memory from malloc goes back through free whichever form
// is called.
void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

namespace client {

namespace {

class Listener : public Object {
    DESCRIBED(Listener, Object)

public:
    void OnEvent(int, Arguments args) { heard += args[0].As<int>(); }
    void OnOther(int, Arguments args) { heard -= args[1].As<int>(); }
    int64_t heard = 0;
};

DESCRIBE(Listener) {}

// Three arguments to four handlers: under 50 ns, without allocation.
void SendToFourHandlers(benchmark::State& state) {
    std::thread([] {}).join(); // a program with threads pays for its reference counts, as the client does
    XEventManager& events = XEventManager::SP();
    Listener a, b;
    for (Listener* listener : {&a, &b}) {
        events.AddHandler({listener, &Listener::OnEvent}, {EEvent::Bag_Update});
        events.AddHandler({listener, &Listener::OnOther}, {EEvent::Bag_Update});
    }
    // Read after the handlers are added, so that their own allocations don't count.
    size_t before = g_allocations;
    int slot = 0;
    for (auto _ : state)
        events.SendEvent(EEvent::Bag_Update, ++slot, 7, 1.5f);
    benchmark::DoNotOptimize(a.heard + b.heard);
    state.counters["allocations"] =
        static_cast<double>(g_allocations - before) / static_cast<double>(state.iterations());
    // The handlers point to a and b, which end with this function.
    events.ClearHandler(EEvent::Bag_Update);
}
BENCHMARK(SendToFourHandlers);

} // namespace

} // namespace client
