// What each cell of a full bag asks about its thing.
#include <benchmark/benchmark.h>

#include "client/core/ask/OwnCharacter.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "core/EPD.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgItem.h"
#include "tests/support/PackedGame.h"

namespace client {

namespace {

// 100 things of many kinds, and worn gear to compare them with.
const std::vector<ItemFunc::Item>& Things() {
    static XItemManager s_own;
    static std::vector<ItemFunc::Item> things;
    if (!things.empty())
        return things;
    UsePackedGame();
    sandbox::GameData::LoadTables();
    ask::ownItems.AnswerWith([] { return &s_own; });
    ask::ownAttribute.AnswerWith([](int id) { return id == EPD::PROP_CREATURE_LEVEL ? 30 : 1; });
    std::span<const XCfgItem> kinds = XCfgItemMgr::SP().Rows();
    for (size_t i = 0; i < 100; ++i) {
        things.push_back(ItemFunc::MakeItem(kinds[i % kinds.size()].Index()));
        things.back()->series = i + 1;
        int type = things.back()->CfgItem()->ItemType();
        s_own.SetItem(XItemManager::Equip, type - 1, ItemFunc::MakeItem(things.back()->wItemId));
    }
    return things;
}

// Both under 10 µs for all of them.
void CanUseAll(benchmark::State& state) {
    for (auto _ : state) {
        for (const ItemFunc::Item& item : Things())
            benchmark::DoNotOptimize(ItemFunc::GetCanUseUseItem(item, false));
    }
}
BENCHMARK(CanUseAll)->Unit(benchmark::kMicrosecond);

void CompareAll(benchmark::State& state) {
    for (auto _ : state) {
        for (const ItemFunc::Item& item : Things())
            benchmark::DoNotOptimize(ItemFunc::CompareEquip(item));
    }
}
BENCHMARK(CompareAll)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
