/*
 * Times how a skill manager builds its definitions from large tables, and how 200 monsters update
 * their skills in a frame. LoadTables fills the shared tables once for both benchmarks, and has to
 * run before a manager's Init. The tables are made up in memory by Table, and Unseen stands in for
 * the display of a cast, so that no effects are measured.
 */
#include <benchmark/benchmark.h>

#include "client/core/ask/Ground.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XMonster.h"
#include "engine/objects/Frame.h"
#include "tests/client/tables/Blob.h"

namespace client {

namespace {

constexpr int skills = 2000, levelsOfEach = 20;

// Shows nothing, but as long as a cast lasts.
class Unseen final : public ISkillDisplay {
public:
    explicit Unseen(XSkill& skill) : m_skill(skill) {}
    void Start(double) override {}
    // Returns true until the skill has ended. The skill is held by reference and must outlive this
    // object.
    bool Breathe(double now, bool) override { return !m_skill.IsEnd(now); }
    void End() override {}

private:
    XSkill& m_skill;
};

// All cells are 0 but those of the given places.
std::vector<uint8_t> Table(const TableSchema& schema, const std::vector<size_t>& places,
                           std::vector<std::string> rows) {
    // Columns start out at offset 8, where each row gets eight zero bytes, so unnamed ones read 0.
    // The named places move to offsets 0, 4 and so on. With the two places used here, a row is 4 +
    // 4 bytes of values and then the zeros; a third place would land on the zeros.
    test::Blob blob;
    for (const TableColumn& column : schema.columns)
        blob.columns.push_back({column.name, column.type, uint16_t{8}});
    for (size_t i = 0; i < places.size(); ++i)
        blob.columns[places[i]].offset = static_cast<uint16_t>(4 * i);
    for (std::string& row : rows)
        row += std::string(8, 0);
    blob.rows = std::move(rows);
    return blob.Build();
}

void LoadTables() {
    // A static local is initialized once, so the second benchmark finds the tables filled and
    // skips the work.
    [[maybe_unused]] static const bool isLoaded = [] {
        constexpr size_t skillTime = 10;
        // Casts started before the loop must still run in its last turn, hence the huge duration.
        constexpr float endless = 1e6;
        std::vector<std::string> base, levels;
        for (int skill = 1; skill <= skills; ++skill) {
            base.push_back(test::Bytes(skill, endless));
            for (int level = 1; level <= levelsOfEach; ++level)
                levels.push_back(test::Bytes(skill, level));
        }
        XCfgSkillBaseMgr::SP().GetBase().Init(Table(XCfgSkillBase::schema, {0, skillTime}, base), "SkillBase");
        XCfgSkillLevelMgr::SP().GetBase().Init(Table(XCfgSkillLevel::schema, {0, 1}, levels), "SkillLevel");
        return true;
    }();
}

// Under 20 ms, with 40,000 levels.
void TwoThousandSkillsAreReady(benchmark::State& state) {
    LoadTables();
    for (auto _ : state) {
        // A new manager each turn, so that Init starts from nothing; its destruction is measured,
        // too.
        SkillManager manager;
        manager.Init();
        // The last skill stands for the rest: if it has its 20 levels, the tables were read to
        // their end.
        if (manager.GetSkillDefine(skills)->Levels.size() != levelsOfEach)
            state.SkipWithError("levels are missing");
    }
}
BENCHMARK(TwoThousandSkillsAreReady)->Unit(benchmark::kMillisecond);

// Eight skills each, and twenty of them casting: under 10 µs a frame.
void TwoHundredHaveSkills(benchmark::State& state) {
    LoadTables();
    SkillManager::SP().Init();
    ask::exactHeight.AnswerWith([](float, float) { return 0.0f; });
    // Has to be set before the first StartSkill, so that the casts get the empty display.
    ask::newSkillDisplay.AnswerWith(
        [](XSkill& skill) -> std::unique_ptr<ISkillDisplay> { return std::make_unique<Unseen>(skill); });
    std::vector<std::unique_ptr<XMonster>> all;
    for (uint32_t i = 0; i < 200; ++i) {
        XMonster& monster = *all.emplace_back(std::make_unique<XMonster>(uint64_t{1} << 32 | i));
        monster.SetHp(50);
        monster.OnServerAppear({});
        for (uint16_t skill = 1; skill <= 8; ++skill)
            monster.AddSkill(skill, 1, 0, 0, 0, true, -1, 0);
        // Monsters 0, 10, 20 up to 190 cast, which makes 20. The counter below should show that
        // number, or the loop measures fewer casts than meant.
        if (i % 10 == 0)
            monster.StartSkill(3, 1, Vector3(0), nullptr);
    }
    int casting = 0;
    for (const auto& monster : all)
        casting += monster->IsSpelling();
    state.counters["casting"] = casting;
    for (auto _ : state) {
        for (const auto& monster : all)
            monster->UpdateSkill();
    }
}
BENCHMARK(TwoHundredHaveSkills)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
