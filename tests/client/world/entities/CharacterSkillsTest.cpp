// What characters can cast, and how a cast runs.
#include <gmock/gmock.h>

#include "client/core/ask/Ground.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Things.h"
#include "client/core/XEventManager.h"
#include "client/script/PlayerSettings.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/client/world/entities/SkillTables.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

using T = SkillTables;

// A player and a wolf, both alive and in sight, on flat ground where every cell can be walked on.
// Tests cast through StartSkill or ShowSkill, let time pass with StepFor and read what Display
// noted.
class CharacterSkillsTest : public testing::Test {
protected:
    CharacterSkillsTest() {
        FakeBody::Provide();
        ask::exactHeight.AnswerWith([](float, float) { return 0.0f; });
        ask::isCellWalkable.AnswerWith([](float, float) { return true; });
        ask::newSkillDisplay.AnswerWith(
            [](XSkill&) -> std::unique_ptr<ISkillDisplay> { return std::make_unique<Display>(); });
        ask::guideToGet.AnswerWith([](int award, int, int) { s_awards.push_back(award); });
        // These lists are static and would bring the last test's entries along.
        s_awards.clear();
        Display::s_shown.clear();
        XObjectManager::SP().SetMainPlayer(&player);
        for (XCharacter* who : std::initializer_list<XCharacter*>{&player, &wolf}) {
            who->SetHp(100);
            who->Appear();
            who->OnServerAppear({});
        }
    }
    // Plays for three steps. Breathe returns true after the first and second and false after the
    // third; later calls add nothing to s_shown. mayBegin decides between step and rest.
    struct Display : ISkillDisplay {
        static inline std::vector<std::string> s_shown;
        void Start(double) override { s_shown.push_back("start"); }
        bool Breathe(double, bool mayBegin) override {
            if (++steps <= 3)
                s_shown.push_back(mayBegin ? "step" : "rest");
            return steps < 3;
        }
        void End() override {
            s_shown.push_back("end");
            // Puts the count at its end, so a Breathe after End notes nothing.
            steps = 3;
        }
        int steps = 0;
    };
    // Fills in what the tests here don't vary. Gives null when the skill or level can't be had.
    XSkill* Add(XCharacter& who, uint16_t id, int level = 1) { return who.AddSkill(id, level, 0, 0, 0, true, -1, 0); }
    void StepFor(double seconds) {
        engine::StepFor(seconds, 0.05, [this] {
            player.Breathe();
            wolf.Breathe();
        });
    }

    // Static, so that the answer of guideToGet can reach it without a capture.
    static inline std::vector<int> s_awards;
    CleanWorld world;
    ToldNotices notices;
    T tables;
    XMainPlayer player;
    XMonster wolf{uint64_t{1} << 32 | 7};
};

TEST_F(CharacterSkillsTest, LevelsComeOneAfterAnother) {
    EXPECT_EQ(SkillManager::SP().GetSkillDefine(T::gap)->Levels.size(), 2u);
    EXPECT_EQ(SkillManager::SP().GetSkillDefine(T::lateGap)->Levels.size(), 3u);
    EXPECT_EQ(SkillManager::SP().GetSkillDefine(T::whirl)->SkillClass(), ESkillClass::eSkillClass_VOCATION)
        << "the first row counts";
    EXPECT_EQ(world.log.Count("SkillBase"), 1);
    EXPECT_EQ(SkillManager::SP().GetSkillDefine(T::whirl)->ActiveLevel, 25);
    EXPECT_FALSE(SkillManager::SP().GetSkillDefine(4711));
}

TEST_F(CharacterSkillsTest, EachSkillHasItsList) {
    player.Vocation = 1;
    XSkill* slash = Add(player, T::slash);
    Add(player, T::thrust);
    XSkill* whirl = Add(player, T::whirl);
    XSkill* toughness = Add(player, T::toughness);
    Add(player, T::otherPassive);
    // The same level gives back the same object, another level a new one. The first is read again
    // below, so it has to outlive the change.
    EXPECT_EQ(Add(player, T::whirl), whirl);
    EXPECT_NE(Add(player, T::whirl, 2), whirl);
    EXPECT_FALSE(Add(player, T::whirl, 3) || Add(player, 4711));
    EXPECT_THAT(player.PassivitySkillList, testing::ElementsAre(toughness));
    EXPECT_EQ(player.SkillList.size(), 4u);
    EXPECT_EQ(whirl->Slot, XSkill::noSlot);

    EXPECT_EQ(player.UpRankSkill(T::slash, 7), 0);
    EXPECT_EQ(slash->Exp, 7);
    EXPECT_EQ(player.ActiveSkill(T::toughness, false), 2);
    EXPECT_FALSE(toughness->IsActive);
    // He was not given stampede here, and -1 is the answer for a skill he lacks.
    EXPECT_EQ(player.ActiveSkill(T::stampede, true), -1);
    EXPECT_EQ(player.UpGradeSkill(T::stampede, 2, 0), -1);
    EXPECT_EQ(player.GetSkillById(T::stampede), 2);

    player.DelSkill(T::slash);
    EXPECT_EQ(player.CommonAttack.size(), 2u) << "the others keep their places";
    EXPECT_FALSE(player.GetSkill(T::slash));
    player.DelSkill(0); // the places that are left have that number
    player.ClearSkill();
    EXPECT_TRUE(player.CommonAttack.empty() && player.SkillList.empty() && player.PassivitySkillList.empty());
}

TEST_F(CharacterSkillsTest, ACastHoldsAsLongAsTheTableSays) {
    wolf.StartSkill(T::slash, 1, {}, &player);
    EXPECT_EQ(wolf.GetCurrentBehaviourStateID(), EStateId::esFight);
    EXPECT_EQ(wolf.CurrentSkill->MainTarget, &player);
    // The cast ends between 0.35 and 0.45 s, but the wolf stays in the fight state for a while and
    // is idle by 1.05 s.
    StepFor(0.35);
    EXPECT_TRUE(wolf.IsSpelling());
    StepFor(0.1);
    EXPECT_FALSE(wolf.IsSpelling()) << "the next common attack may begin";
    EXPECT_EQ(wolf.GetCurrentBehaviourStateID(), EStateId::esFight);
    StepFor(0.6);
    EXPECT_EQ(wolf.GetCurrentBehaviourStateID(), EStateId::esIdle);

    player.ShowSkill(Add(player, T::whirl));
    EXPECT_TRUE(player.CanMoveInSpell);
    // Kept now, because it is cast again after this cast has ended.
    XSkill& whirl = *player.CurrentSkill;
    StepFor(1.6);
    EXPECT_TRUE(player.IsSpelling());
    EXPECT_TRUE(whirl.IsCoolDown(player.CurrentTick)) << "1.5 s";
    StepFor(0.6);
    EXPECT_FALSE(player.IsSpelling() || player.CanMoveInSpell);

    player.SetEntityServerState(1u << static_cast<int>(tagEntityState::esDisableSkillCD));
    player.ShowSkill(&whirl);
    // With this state on, the cooldown ends together with the cast.
    EXPECT_EQ(whirl.CDTick, whirl.DestroyTick);
}

TEST_F(CharacterSkillsTest, ACastThatIsCutShortShowsNothingMore) {
    using testing::ElementsAre;
    wolf.StartSkill(T::whirl, 1, {}, nullptr);
    // The first step comes with the cast itself, before any time has passed.
    EXPECT_THAT(Display::s_shown, ElementsAre("start", "step"));
    wolf.SetHp(0);
    EXPECT_EQ(Display::s_shown.back(), "end");
    EXPECT_FALSE(wolf.CurrentSkill);
    Display::s_shown.clear();
    wolf.StartSkill(T::whirl, 1, {}, nullptr);
    EXPECT_THAT(Display::s_shown, ElementsAre()) << "the dead don't cast";

    XSkill* slash = Add(player, T::slash);
    player.ShowSkill(slash);
    // An inactive skill turns the later steps into rests. The display finishes by itself after the
    // third, so no end is noted.
    slash->IsActive = false;
    StepFor(0.5);
    EXPECT_THAT(Display::s_shown, ElementsAre("start", "step", "rest", "rest")) << "what shows may still end";
}

TEST_F(CharacterSkillsTest, ASettingHidesWhatOthersCast) {
    // The box hides effects, not casts: bo still casts. A monster's effects show in spite of it.
    ask::isSettingTicked.AnswerWith([](CheckFlag box) { return box == CheckFlag::CloseOtherEffect; });
    XPlayer bo(7);
    bo.SetHp(100);
    bo.OnServerAppear({});
    bo.StartSkill(T::whirl, 1, {}, nullptr);
    EXPECT_TRUE(bo.IsSpelling());
    EXPECT_TRUE(Display::s_shown.empty());
    wolf.StartSkill(T::whirl, 1, {}, nullptr);
    EXPECT_FALSE(Display::s_shown.empty());
}

TEST_F(CharacterSkillsTest, ScriptsHearOfTheNextCastOnce) {
    std::vector<int> heard;
    XSkill* slash = Add(player, T::slash);
    slash->AddDamageEvent(2, [&](int number, bool) { heard.push_back(number); });
    player.ShowSkill(slash);
    // The first cast used the handler up, so this one adds no second entry.
    player.ShowSkill(slash);
    EXPECT_EQ(heard, std::vector{2});
}

TEST_F(CharacterSkillsTest, ReachAndPriceAreThoseOfTheLevel) {
    XSkill* whirl = Add(player, T::whirl);
    EXPECT_EQ(whirl->AttackDistance(), 12);
    EXPECT_EQ(Add(player, T::slash)->AttackDistance(), 1) << "never less";
    EXPECT_EQ(Add(player, T::thrust)->AttackDistance(), 0) << "tells none";
    // The maximum comes first, so that both 19 and 20 lie below it.
    player.DynSet(EPD::PROP_CREATURE_MAXMP, 100);
    player.SetMp(19);
    EXPECT_EQ(whirl->IsLimit(), SkillUseLimit::MP_LIMIT);
    // Level 1 costs 20: 19 is too little, exactly 20 will do.
    player.SetMp(20);
    EXPECT_EQ(whirl->IsLimit(), SkillUseLimit::NO_LIMIT);
    whirl->SetSkillLevelID(2);
    EXPECT_EQ(whirl->AttackDistance(), 15);
}

TEST_F(CharacterSkillsTest, LeapsEndBeforeWallsAndGates) {
    XSkill* leap = Add(wolf, T::whirl);
    wolf.SetPosition({10.2f, 0, 20.7f});
    auto landing = [&] {
        float x = 0, z = 0;
        leap->GetSpellPos(x, z);
        return Vector2(x, z);
    };
    EXPECT_NEAR(landing().y, 24.2, 1e-3);
    // The way is tried in cells: 24.2 lies in cell 24, which is closed, so the leap of 3.5 ends at
    // 3, at 23.7 in cell 23.
    ask::isCellWalkable.AnswerWith([](float, float z) { return z != 24; });
    EXPECT_NEAR(landing().y, 23.7, 1e-3) << "but for the last half";
    // With cell 22 closed, 22.7 can't be reached although the cells behind are open; 21.7 is the
    // last place before it.
    ask::isCellWalkable.AnswerWith([](float, float z) { return z != 22; });
    EXPECT_NEAR(landing().y, 21.7, 1e-3);
    leap->SetSkillLevelID(2);
    EXPECT_NEAR(landing().y, 20.7, 1e-3) << "no leap";
}

TEST_F(CharacterSkillsTest, RaisingTakesWhatTheNextLevelAsksFor) {
    SkillManager& manager = SkillManager::SP();
    XSkill* whirl = Add(player, T::whirl);
    auto has = [&](int level, int bound, int coins) {
        player.DynSet(EPD::PROP_CREATURE_LEVEL, level);
        player.DynSet(EPD::PROP_ACTOR_BIND_COIN, bound);
        player.DynamicAttrs().Set(EPD::PROP_ACTOR_COIN, static_cast<uint32_t>(coins));
    };
    // Bound and free coins count together: 4000 and 6000 are enough, 4000 and 4000 below are not.
    has(30, 4000, 6000);
    EXPECT_TRUE(manager.CanUpGradeSkill(whirl, true));
    EXPECT_EQ(manager.GetIndexByCondition(whirl, SkillTrainCondition::BindMoney), 1);
    // One level short is refused without a word, even when notices are allowed.
    has(29, 4000, 6000);
    EXPECT_FALSE(manager.CanUpGradeSkill(whirl, true));
    EXPECT_EQ(notices.Count(), 0u);
    has(30, 4000, 4000);
    EXPECT_FALSE(manager.CanUpGradeSkill(whirl, false));
    EXPECT_EQ(notices.Count(), 0u);
    // Too few coins bring a notice and a call of guideToGet only when the second argument allows
    // it.
    EXPECT_FALSE(manager.CanUpGradeSkill(whirl, true));
    EXPECT_EQ(notices.Count(), 1u);
    EXPECT_EQ(s_awards, std::vector{5});
    has(30, 9000, 0);
    whirl->IsActive = false;
    EXPECT_FALSE(manager.CanUpGradeSkill(whirl, true));
    whirl->IsActive = true;
    whirl->SetSkillLevelID(2);
    EXPECT_FALSE(manager.CanUpGradeSkill(whirl, true)) << "mastered";
    // The two refusals since the last count, inactive and mastered, have brought one notice
    // between them.
    EXPECT_EQ(notices.Count(), 2u);

    XSkill* stampede = Add(player, T::stampede);
    stampede->IsActive = false; // that of a mount may be raised all the same
    EXPECT_FALSE(manager.CanUpGradeSkill(stampede, false));
    // Items count through this answer: two of 40001 are enough for the next level.
    ask::itemCountInBag.AnswerWith([](uint32_t item) { return item == 40001 ? 2 : 0; });
    EXPECT_TRUE(manager.CanUpGradeSkill(stampede, false));
    // A condition the manager doesn't know refuses the raise instead of being passed over.
    stampede->SetSkillLevelID(2);
    EXPECT_FALSE(manager.CanUpGradeSkill(stampede, false)) << "nobody knows condition 53";
}

} // namespace

} // namespace client
