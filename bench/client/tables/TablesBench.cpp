#include <random>

#include <absl/container/flat_hash_map.h>
#include <benchmark/benchmark.h>

#include "client/tables/TableLoader.h"
#include "client/tables/TypedTable.h"
#include "client/tables/XDBConfigManager.h"
#include "client/tables/XStringManager.h"
#include "engine/base/Clock.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"
#include "tests/client/tables/Blob.h"

using namespace client;
using test::Blob;
using test::Bytes;

namespace {

constexpr int g_rows = 50000;
constexpr size_t g_questions = 1 << 16;

constexpr TableColumn g_columns[] = {{"id", DataType::dtInt}, {"second", DataType::dtInt}};

// A kind of record has one table, so each table of the benchmarks has its own.
template <int number, class Keys>
class Record : public TableRecord<Record<number, Keys>> {
public:
    using TableRecord<Record>::TableRecord;

    int second() const { return this->template Cell<int>(1); }

    static constexpr TableSchema schema{"Bench", nullptr, 1, g_columns, nullptr};
};

template <int number, class Keys>
class Manager : public TypedTable<Manager<number, Keys>, Record<number, Keys>, Keys> {};

// Keys all over the range, each with a number that repeats ten times.
const std::vector<std::pair<int, int>>& Keys() {
    static const auto keys = [] {
        std::mt19937 random(1);
        std::vector<std::pair<int, int>> keys;
        for (int i = 0; i < g_rows; ++i)
            keys.emplace_back(static_cast<int>(random()), i / 10);
        return keys;
    }();
    return keys;
}

const std::vector<std::pair<int, int>>& Questions() {
    static const auto questions = [] {
        std::mt19937 random(2);
        std::vector<std::pair<int, int>> questions;
        for (size_t i = 0; i < g_questions; ++i)
            questions.push_back(Keys()[random() % Keys().size()]);
        return questions;
    }();
    return questions;
}

// Rows as wide as those of the game's tables are on average: numbers and a text.
std::vector<uint8_t> MakeTable(int rows) {
    Blob blob;
    blob.texts = "A text of common length";
    blob.columns = {{"id", DataType::dtInt, 0}, {"second", DataType::dtInt, 4}, {"text", DataType::dtString, 8}};
    for (int row = 0; row < rows; ++row) {
        auto [id, second] = Keys()[static_cast<size_t>(row)];
        blob.rows.push_back(Bytes(id, second, 0, 23) + std::string(64, '\0'));
    }
    return blob.Build();
}

template <class Ask>
void AskAll(benchmark::State& state, Ask ask) {
    const auto& questions = Questions();
    size_t i = 0;
    for (auto _ : state) {
        auto [id, second] = questions[i++ % g_questions];
        benchmark::DoNotOptimize(ask(id, second));
    }
}

void OneKey(benchmark::State& state) {
    using Table = Manager<-1, Lua1KeyMgr>;
    Table::SP().GetBase().Init(MakeTable(g_rows), "bench");
    AskAll(state, [](int id, int) { return Table::SP().GetConfig(id); });
}

// The same with Abseil's map in place of our index.
template <class Key>
struct AbseilTable {
    static AbseilTable& SP() {
        static auto* instance = new AbseilTable;
        return *instance;
    }

    const int* GetConfig(Key key) const {
        auto found = index.find(key);
        return found == index.end() ? nullptr : &records[static_cast<size_t>(found->second)];
    }

    absl::flat_hash_map<Key, int> index;
    std::vector<int> records = std::vector<int>(g_rows);
};

void OneKeyAbseil(benchmark::State& state) {
    for (int i = 0; i < g_rows; ++i)
        AbseilTable<int>::SP().index.emplace(Keys()[static_cast<size_t>(i)].first, i);
    AskAll(state, [](int id, int) { return AbseilTable<int>::SP().GetConfig(id); });
}

void TwoKeys(benchmark::State& state) {
    using Table = Manager<-1, Lua2KeyMgr>;
    Table::SP().GetBase().Init(MakeTable(g_rows), "bench");
    AskAll(state, [](int id, int second) { return Table::SP().GetConfig(id, second); });
}

void TwoKeysAbseil(benchmark::State& state) {
    using Table = AbseilTable<std::pair<int, int>>;
    for (int i = 0; i < g_rows; ++i)
        Table::SP().index.emplace(Keys()[static_cast<size_t>(i)], i);
    AskAll(state, [](int id, int second) { return Table::SP().GetConfig({id, second}); });
}

void ByAnotherColumn(benchmark::State& state) {
    using Table = Manager<-1, Lua1KeyMgr>;
    Table::SP().GetBase().Init(MakeTable(g_rows), "bench");
    AskAll(state, [](int, int second) { return Table::SP().Where<&Record<-1, Lua1KeyMgr>::second>(second).size(); });
}

void Text(benchmark::State& state) {
    Blob blob;
    blob.texts = "A text of common length";
    blob.columns = {{"id", DataType::dtInt, 0}, {"content", DataType::dtString, 4}};
    for (int id = 0; id < 20000; ++id)
        blob.rows.push_back(Bytes(id, 0, 23));
    XStringManager texts;
    texts.Init(blob.Build(), "GameLang");
    std::mt19937 random(3);
    std::vector<int> ids(g_questions);
    for (int& id : ids)
        id = static_cast<int>(random() % 20000);
    size_t i = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(texts.GetString(ids[i++ % g_questions]));
}

template <int number>
void Register() {
    XDBConfigManager::SP().AddConfigManager("bench" + std::to_string(number),
                                            &Manager<number, Lua1KeyMgr>::SP().GetBase());
}

template <int number>
double FirstLookUp() {
    double start = Clock::Seconds();
    benchmark::DoNotOptimize(Manager<number, Lua1KeyMgr>::SP().GetConfig(1));
    return Clock::Seconds() - start;
}

// 100 tables with 200,000 rows, one of them a quarter of all: the whole time, the longest frame of the loading and the
// longest first look-up. Tables are loaded only once, so this can't be repeated.
void LoadEverything(benchmark::State& state) {
    std::vector<std::shared_ptr<std::vector<uint8_t>>> tables;
    std::vector<TableBlob> blobs;
    for (int i = 0; i < 100; ++i)
        tables.push_back(std::make_shared<std::vector<uint8_t>>(MakeTable(i == 0 ? 50000 : 1516)));
    for (int i = 0; i < 100; ++i) {
        const auto& table = tables[static_cast<size_t>(i)];
        blobs.push_back({"bench" + std::to_string(i), *table, table});
    }
    [&]<int... number>(std::integer_sequence<int, number...>) {
        (Register<number>(), ...);
    }(std::make_integer_sequence<int, 100>());
    Component* host = SceneObject::Make("tables")->AddComponent<Component>();
    bool isLoaded = false;

    for (auto _ : state) {
        double start = Clock::Seconds();
        double longestFrame = 0;
        host->StartRoutine(LoadTables(blobs, [&isLoaded](bool result) { isLoaded = result; }));
        longestFrame = Clock::Seconds() - start;
        while (!isLoaded) {
            double frame = Clock::Seconds();
            Frame::Step(0.025);
            longestFrame = std::max(longestFrame, Clock::Seconds() - frame);
        }
        double longestLookUp = [&]<int... number>(std::integer_sequence<int, number...>) {
            return std::max({FirstLookUp<number>()...});
        }(std::make_integer_sequence<int, 100>());
        state.counters["longest frame, ms"] = longestFrame * 1000;
        state.counters["longest first look-up, ms"] = longestLookUp * 1000;
    }
}

BENCHMARK(OneKey);
BENCHMARK(OneKeyAbseil);
BENCHMARK(TwoKeys);
BENCHMARK(TwoKeysAbseil);
BENCHMARK(ByAnotherColumn);
BENCHMARK(Text);
BENCHMARK(LoadEverything)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
