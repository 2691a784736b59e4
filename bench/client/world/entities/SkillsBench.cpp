#include <benchmark/benchmark.h>

#include "client/toolbox/XUtil.h"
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
    bool Breathe(double now, bool) override { return !m_skill.IsEnd(now); }
    void End() override {}

private:
    XSkill& m_skill;
};

void LoadTables() {
    [[maybe_unused]] static const bool isLoaded = [] {
        // SkillID, SkillClass and SkillTime are all that counts here; the client finds columns by their place.
        test::Blob base;
        for (size_t i = 0; i < XCfgSkillBase::schema.columns.size(); ++i)
            base.columns.push_back({"c" + std::to_string(i), i == 10 ? DataType::dtFloat : DataType::dtInt,
                                    static_cast<uint16_t>(i == 0    ? 0
                                                          : i == 10 ? 4
                                                                    : 8)});
        std::vector<std::vector<int>> levels;
        for (int skill = 1; skill <= skills; ++skill) {
            base.rows.push_back(test::Bytes(skill, 1e6f, 1));
            for (int level = 1; level <= levelsOfEach; ++level)
                levels.push_back({skill, level});
        }
        XCfgSkillBaseMgr::SP().GetBase().Init(base.Build(), "SkillBase");
        XCfgSkillLevelMgr::SP().GetBase().Init(test::Numbers({"SkillID", "SkillLevel"}, levels), "SkillLevel");
        return true;
    }();
}

// Under 20 ms, with 40,000 levels.
void TwoThousandSkillsAreReady(benchmark::State& state) {
    LoadTables();
    for (auto _ : state) {
        SkillManager manager;
        manager.Init();
        if (manager.GetSkillDefine(skills)->Levels.size() != levelsOfEach)
            state.SkipWithError("levels are missing");
    }
}
BENCHMARK(TwoThousandSkillsAreReady)->Unit(benchmark::kMillisecond);

// Eight skills each, and twenty of them casting: under 10 µs a frame.
void TwoHundredHaveSkills(benchmark::State& state) {
    LoadTables();
    SkillManager::SP().Init();
    ask::terrainHeight.AnswerWith([](float, float) { return 0.0f; });
    ask::newSkillDisplay.AnswerWith(
        [](XSkill& skill) -> std::unique_ptr<ISkillDisplay> { return std::make_unique<Unseen>(skill); });
    std::vector<std::unique_ptr<XMonster>> all;
    for (uint32_t i = 0; i < 200; ++i) {
        XMonster& monster = *all.emplace_back(std::make_unique<XMonster>(uint64_t{1} << 32 | i));
        monster.SetHp(50);
        monster.OnServerAppear({});
        for (uint16_t skill = 1; skill <= 8; ++skill)
            monster.AddSkill(skill, 1, 0, 0, 0, true, -1, 0);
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
