#include <thread>

#include <benchmark/benchmark.h>

#include "client/net/NetWorker.h"
#include "sandbox/server/GameServer.h"

namespace client {

namespace {

using Steady = std::chrono::steady_clock;

// From sending a message until the server has it, on a line that was quiet before.
void SendOverAQuietLine(benchmark::State& state) {
    sandbox::GameServer server;
    server.Open();
    NetWorker worker;
    worker.init("127.0.0.1", server.Port(), nullptr, {}, 6);
    while (server.Visitors().empty() || !server.Visitors()[0]->line.IsReady())
        server.Step();
    for (auto _ : state) {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        size_t before = server.Visitors()[0]->line.PacketCount();
        Steady::time_point start = Steady::now();
        std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
        body->writeShort(0x0101);
        worker.send(std::move(body));
        while (server.Visitors()[0]->line.PacketCount() == before) {
            // As between two frames: a busy thread would keep the worker from its processor.
            std::this_thread::sleep_for(std::chrono::microseconds(50));
            server.Step();
        }
        state.SetIterationTime(std::chrono::duration<double>(Steady::now() - start).count());
    }
}
BENCHMARK(SendOverAQuietLine)->UseManualTime()->Iterations(50)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace client
