// With the things of the sample game, as the build has packed it.
#include <benchmark/benchmark.h>

#include "client/core/ask/OwnCharacter.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "core/EPD.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgItem.h"
#include "tests/support/PackedGame.h"

namespace client {

namespace {

// 100 things of many kinds, each with a number of its own.
XItemManager& FullBag() {
    static XItemManager things;
    if (things.GetItem(0))
        return things;
    UsePackedGame();
    sandbox::GameData::LoadTables();
    ask::ownItems.AnswerWith([] { return &things; });
    ask::ownAttribute.AnswerWith([](int id) { return id == EPD::PROP_ACTOR_BAG_GRID_COUNT ? 100 : 1; });
    std::span<const XCfgItem> kinds = XCfgItemMgr::SP().Rows();
    for (size_t pos = 0; pos < 100; ++pos) {
        auto item = std::make_shared<XUserItem>(static_cast<uint16_t>(kinds[pos * 37 % kinds.size()].Index()));
        item->series = pos + 1;
        item->btCount = item->MaxPileCount(); // nothing to merge
        things.SetItem(XItemManager::Bag, static_cast<int>(pos), item);
    }
    return things;
}

// The last thing of the bag, and how many there are of a kind: under 0.3 µs each.
void FindByNumber(benchmark::State& state) {
    XItemManager& things = FullBag();
    for (auto _ : state)
        benchmark::DoNotOptimize(things.GetItemByGUID(100));
}
BENCHMARK(FindByNumber);

void CountOfAKind(benchmark::State& state) {
    XItemManager& things = FullBag();
    for (auto _ : state)
        benchmark::DoNotOptimize(things.GetItemCountByDataID(40001));
}
BENCHMARK(CountOfAKind);

// What marks better gear in all cells: under 10 µs.
void CompareAllWithWorn(benchmark::State& state) {
    XItemManager& things = FullBag();
    for (auto _ : state) {
        for (uint32_t slot = 0; slot < 100; ++slot)
            benchmark::DoNotOptimize(things.CheckIsHigherThanMyEquip(*things.GetItem(slot)));
    }
}
BENCHMARK(CompareAllWithWorn)->Unit(benchmark::kMicrosecond);

// Out of order each time: under 50 µs.
void TidyAFullBag(benchmark::State& state) {
    XItemManager& things = FullBag();
    for (auto _ : state) {
        state.PauseTiming();
        for (size_t i = 0; i < 50; ++i)
            std::swap(things.AllItemBox[i], things.AllItemBox[99 - i * 7 % 50]);
        state.ResumeTiming();
        things.doTidyBag(XItemManager::Bag);
    }
}
BENCHMARK(TidyAFullBag)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
