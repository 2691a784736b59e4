// Messages between their bodies and the game, side by side with protobuf.
#include <benchmark/benchmark.h>

#include "client/protocol/BodyReader.h"
#include "client/protocol/BodyWriter.h"
#include "client/protocol/XNetworkManager.h"
#include "protocol/Logic.h"
#include "Rival.pb.h"

namespace client {

namespace {

constexpr int manyMessages = 2000;

const SLogicEntityMove move{0x100000007, 10.5f, 20.25f, 11, 21};

const std::vector<uint8_t> attributes(200, 7);
const std::vector<SLogicEntityAppear::buffs_t> buffs(5, {300, 60'000});
const std::vector<SLogicEntityAppear::effects_t> effects(5, {1, 20'000, 60'000, 3});
const SLogicEntityAppear appear{
    0x100000007, "Li Xiaolong of the North", 10.5f, 20.25f, 90, attributes, buffs, effects, 1, 2, 3, 4};

template <class Message>
void Write(const Message& message, ByteBuffer& body) {
    BodyWriter writer(body, Message::messageId.systemId, Message::messageId.subType);
    message.fill(writer);
}

template <class Message>
std::shared_ptr<ByteBuffer> BodyOf(const Message& message) {
    std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
    Write(message, *body);
    return body;
}

rival::EntityMove RivalOf(const SLogicEntityMove& message) {
    rival::EntityMove rival;
    rival.set_handle(message.handle);
    rival.set_curx(message.curX);
    rival.set_cury(message.curY);
    rival.set_posx(message.posX);
    rival.set_posy(message.posY);
    return rival;
}

rival::EntityAppear RivalOf(const SLogicEntityAppear& message) {
    rival::EntityAppear rival;
    rival.set_entityhandle(message.entityHandle);
    rival.set_entityname(std::string(message.entityName));
    rival.set_posx(message.posX);
    rival.set_posy(message.posY);
    rival.set_dir(message.dir);
    rival.set_properties(message.properties.data(), message.properties.size());
    for (const auto& buff : message.buffs) {
        rival::Buff* added = rival.add_buffs();
        added->set_buffid(buff.buffId);
        added->set_resettime(buff.resetTime);
    }
    for (const auto& effect : message.effects) {
        rival::Effect* added = rival.add_effects();
        added->set_effecttype(effect.effectType);
        added->set_effectid(effect.effectId);
        added->set_lefttime(effect.leftTime);
        added->set_effectbind(effect.effectBind);
    }
    rival.set_naux1(message.nAux1);
    rival.set_naux2(message.nAux2);
    rival.set_race(message.race);
    rival.set_offlineactorid(message.offlineActorId);
    return rival;
}

// Uses what it gets, as the game would.
class Listener : public LogicHandler {
public:
    void HandleEntityMove(const SLogicEntityMove& message) override { benchmark::DoNotOptimize(&message); }
    void HandleEntityAppear(const SLogicEntityAppear& message) override { benchmark::DoNotOptimize(&message); }
};

template <const auto& message>
void FromBodyToHandler(benchmark::State& state) {
    Listener listener;
    std::shared_ptr<ByteBuffer> body = BodyOf(message);
    for (auto _ : state) {
        body->seekRead(2);
        listener.onMessage(body, message.messageId.subType);
    }
}
BENCHMARK(FromBodyToHandler<move>)->Name("Read/Move");
BENCHMARK(FromBodyToHandler<appear>)->Name("Read/Appear");

template <const auto& message>
void ReadRival(benchmark::State& state) {
    auto rival = RivalOf(message);
    std::string body = rival.SerializeAsString();
    for (auto _ : state) {
        rival.ParseFromString(body);
        benchmark::DoNotOptimize(rival);
    }
}
BENCHMARK(ReadRival<move>)->Name("Read/Move/protobuf");
BENCHMARK(ReadRival<appear>)->Name("Read/Appear/protobuf");

template <const auto& message>
void WriteBody(benchmark::State& state) {
    ByteBuffer body(1024);
    for (auto _ : state) {
        body.reset();
        Write(message, body);
        benchmark::DoNotOptimize(body.Data().data());
        benchmark::ClobberMemory();
    }
}
BENCHMARK(WriteBody<move>)->Name("Write/Move");
BENCHMARK(WriteBody<appear>)->Name("Write/Appear");

template <const auto& message>
void WriteRival(benchmark::State& state) {
    auto rival = RivalOf(message);
    std::array<uint8_t, 1024> body;
    for (auto _ : state) {
        rival.SerializeToArray(body.data(), body.size());
        benchmark::DoNotOptimize(body.data());
        benchmark::ClobberMemory();
    }
}
BENCHMARK(WriteRival<move>)->Name("Write/Move/protobuf");
BENCHMARK(WriteRival<appear>)->Name("Write/Appear/protobuf");

// A crowded scene: all bodies of a frame through the network manager, whose handlers do nothing yet.
void ManyAppear(benchmark::State& state) {
    XNetworkManager manager;
    manager.Init();
    std::vector<std::shared_ptr<ByteBuffer>> bodies(manyMessages);
    for (auto _ : state) {
        state.PauseTiming();
        for (std::shared_ptr<ByteBuffer>& body : bodies)
            body = BodyOf(appear);
        state.ResumeTiming();
        for (std::shared_ptr<ByteBuffer>& body : bodies)
            manager.handle(std::move(body));
    }
}
BENCHMARK(ManyAppear)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
