#include <mutex>

#include <benchmark/benchmark.h>

#include "client/net/NetPacket.h"

namespace client {

namespace {

// The way of received packets: cut out of the stream, handed over under the lock, read and given back.
void ReceiveBodies(benchmark::State& state) {
    size_t bodySize = static_cast<size_t>(state.range(0));
    Encrypt keys;
    ByteBuffer::Bytes packets;
    while (packets.size() < 64 * 1024) {
        ByteBuffer::Bytes packet(PacketHeader::size + bodySize, 7);
        NetPacket::encryptPacket(packet, keys);
        packets.insert(packets.end(), packet.begin(), packet.end());
    }
    ByteBuffer stream(1024 * 1024);
    std::vector<std::shared_ptr<ByteBuffer>> parsed, bodies;
    std::mutex lock;
    size_t received = 0;
    for (auto _ : state) {
        stream.append(packets);
        NetPacket::CutPackets(stream, parsed, {});
        {
            std::lock_guard guard(lock);
            bodies.swap(parsed);
        }
        for (std::shared_ptr<ByteBuffer>& body : bodies) {
            benchmark::DoNotOptimize(body->readByte());
            ByteBuffer::release(body);
        }
        received += bodies.size();
        bodies.clear();
    }
    state.SetItemsProcessed(static_cast<int64_t>(received));
    state.SetBytesProcessed(static_cast<int64_t>(received * bodySize));
}
BENCHMARK(ReceiveBodies)->Arg(20)->Arg(1000)->Arg(10000);

} // namespace

} // namespace client
