/*
 * Times the object registry with crowds of entities: 200 walkers among boxes, 300 things lying
 * about, and 300 monsters that appear at once. Appear builds the message a server would send and
 * passes it to the registry, which the benchmarks then drive through Breathe. The registry and the
 * scene manager are shared, so each benchmark removes its entities again, and each sets its own
 * answer for the ground height.
 */
#include <benchmark/benchmark.h>

#include "client/core/ask/Ground.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

void Appear(uint32_t number, tagEntityType kind = tagEntityType::enMonster) {
    constexpr float fiveUnits = 5; // a second
    // An attribute takes six bytes here: two for its number and four for its value, lowest byte
    // first. 50 becomes 50, 0, 0, 0.
    std::vector<uint8_t> attributes{uint8_t{EPD::PROP_CREATURE_HP}, 0, 50, 0, 0, 0};
    // The speed travels as the raw bits of a float: 5.0 is 0x40A00000, so the shifts and casts
    // below append 0x00, 0x00, 0xA0, 0x40.
    uint32_t speed = std::bit_cast<uint32_t>(fiveUnits);
    for (uint32_t part :
         {uint32_t{EPD::PROP_CREATURE_MOVEONESLOTTIME}, 0u, speed, speed >> 8, speed >> 16, speed >> 24})
        attributes.push_back(static_cast<uint8_t>(part));
    // The kind fills the upper 32 bits of the handle, so entities of different kinds may share a
    // number.
    SLogicEntityAppear message{
        .entityHandle = static_cast<uint64_t>(kind) << 32 | number, .entityName = "Bo", .posX = float(number % 20)};
    message.properties = attributes;
    XObjectManager::SP().EntityAppear(message);
}

// Without bodies, in a place with 20 boxes in the way: under 0.1 ms.
void TwoHundredWalk(benchmark::State& state) {
    ask::exactHeight.AnswerWith([](float x, float z) { return XSceneManager::SP().GetExactHeightAt(x, z); });
    // Box 0 covers x from 0 to 2 and box 19 from 76 to 78, all with z from 40 to 60, which leaves
    // gaps of 2 between them.
    for (int i = 0; i < 20; ++i)
        XSceneManager::SP().AddCollideBoxData(
            {.Points = {{{i * 4, 40}, {i * 4 + 2, 40}, {i * 4 + 2, 60}, {i * 4, 60}}}});
    for (uint32_t i = 0; i < 200; ++i)
        Appear(i);
    auto all = [](const std::function<void(XCharacter&)>& function) {
        // The cast to a reference throws std::bad_cast if an entity is not an XCharacter, so a
        // wrong kind can't slip by.
        for (const auto& [handle, entity] : XObjectManager::SP().GetEntityList(tagEntityType::enMonster))
            function(dynamic_cast<XCharacter&>(*entity));
    };
    int frame = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // The walkers get a new goal every 100 frames. The lambda sees frame after the increment:
        // at 0 it reads 1 and sends them to x = 90, at 100 it reads 101 and sends them back to 0.
        if (frame++ % 100 == 0)
            all([&](XCharacter& walker) { walker.SegmentMoveTo({frame % 200 < 100 ? 90.0f : 0.0f, 0, 50}, 5); });
        Frame::Step(0.03);
        state.ResumeTiming();
        XObjectManager::SP().Breathe();
    }
    int walking = 0;
    all([&](const XCharacter& walker) { walking += walker.IsMoving(); });
    // Shows whether the walkers were still on their way at the end; with 0 the last frames
    // measured a standing crowd.
    state.counters["walking"] = walking;
    XObjectManager::SP().RemoveAllObject(false);
    XSceneManager::SP().DelAllCollideData();
}
BENCHMARK(TwoHundredWalk)->Unit(benchmark::kMicrosecond);

// 200 drops, 50 herbs and 50 people, none in reach, without bodies: under 30 µs.
void ThingsLieAround(benchmark::State& state) {
    ask::exactHeight.AnswerWith([](float, float) { return 0.0f; });
    XMainPlayer player;
    player.SetPosition({500, 0, 500});
    XObjectManager& registry = XObjectManager::SP();
    registry.SetMainPlayer(&player);
    for (uint32_t i = 0; i < 200; ++i)
        registry.createEntity(static_cast<uint64_t>(tagEntityType::enDropItem) << 32 | i);
    for (uint32_t i = 0; i < 50; ++i) {
        registry.createEntity(static_cast<uint64_t>(tagEntityType::enNpc) << 32 | i);
        Appear(i, tagEntityType::enGatherMonster);
    }
    for (auto _ : state) {
        state.PauseTiming();
        Frame::Step(0.03);
        state.ResumeTiming();
        registry.Breathe();
    }
    registry.RemoveAllObject(false);
    // The player is a local object, so the shared registry must let go of the pointer before the
    // function ends.
    registry.SetMainPlayer(nullptr);
}
BENCHMARK(ThingsLieAround)->Unit(benchmark::kMicrosecond);

// In one frame, without bodies: under 2 ms.
void ThreeHundredAppear(benchmark::State& state) {
    ask::exactHeight.AnswerWith([](float, float) { return 0.0f; });
    for (auto _ : state) {
        for (uint32_t i = 0; i < 300; ++i)
            Appear(i);
        state.PauseTiming();
        // Numbers 0 to 299 come again in the next turn, so the monsters are removed, off the
        // clock, to let them appear anew.
        XObjectManager::SP().RemoveAllObject(false);
        XObjectManager::SP().Breathe();
        state.ResumeTiming();
    }
}
BENCHMARK(ThreeHundredAppear)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
