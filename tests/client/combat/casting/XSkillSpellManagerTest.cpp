/*
 * Plays the server's side for the skill bar: messages about skills go in through Tell, and the
 * tests look at the order of the manager's list and at the events fired on the way. The fixture
 * writes each event down as a line, its number followed by its arguments, and starts with one
 * message that gives the player five skills. Tests about later changes clear those lines first.
 */
#include "client/combat/casting/XSkillSpellManager.h"

#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/client/world/entities/SkillTables.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using T = SkillTables;
using testing::ElementsAre;

// The server tells the main player's skills.
class XSkillSpellManagerTest : public testing::Test {
protected:
    XSkillSpellManagerTest() {
        FakeBody::Provide();
        XObjectManager::SP().SetMainPlayer(&player);
        // Registered before the first message goes out, because the first test checks the events
        // of that message too.
        XEventManager::SP().AddHandler(
            [this](int evt, Arguments args) {
                std::string line = std::to_string(evt);
                for (const Value& value : args)
                    line += value.Is<CharacterSkills::List>() ? " list" : " " + value.ToText();
                told.push_back(line);
            },
            {EEvent::Skill_Active, EEvent::Skill_Open, EEvent::Skill_Level, EEvent::Skill_Rank, EEvent::MountSkillUp,
             EEvent::Skill_Init, EEvent::Reset_Skill, EEvent::Reset_CommonAttack, EEvent::Skill_Reset_SkillPos});
        // Deliberately out of order. Gap and thrust share place 2 without a clash, because thrust
        // goes into the list of common attacks and gap into the other one.
        const SSkillInitPlayerSkill::skillData_t skills[] = {
            {.skillID = T::toughness, .skillLevel = 1, .isActive = 1, .pos = 0},
            {.skillID = T::whirl, .skillLevel = 1, .isActive = 0, .pos = 4},
            {.skillID = T::gap, .skillLevel = 1, .isActive = 1, .pos = 2},
            {.skillID = T::thrust, .skillLevel = 1, .isActive = 1, .pos = 2},
            {.skillID = T::slash, .skillLevel = 1, .isActive = 1, .pos = 1}};
        Tell(SSkillInitPlayerSkill{.skillData = skills});
    }
    template <class Message>
    static void Tell(const Message& message) {
        Hear<Message>::Tell(message);
    }
    static std::vector<int> Ids(const CharacterSkills::List& skills) {
        std::vector<int> ids;
        for (const Ref<XSkill>& skill : skills)
            ids.push_back(skill->SkillID());
        return ids;
    }

    CleanWorld world;
    T tables;
    XMainPlayer player;
    std::vector<std::string> told;
};

TEST_F(XSkillSpellManagerTest, TheBarHasThemBySlots) {
    EXPECT_THAT(Ids(player.CommonAttack), ElementsAre(T::slash, T::thrust));
    // Sorted by place, gap at 2 before whirl at 4. Toughness has place 0, and that puts it last,
    // not first.
    EXPECT_THAT(Ids(XSkillSpellManager::SP().Skills()), ElementsAre(T::gap, T::whirl, T::toughness));
    // In the 1728 lines, place 0 is the common attack and the other skills follow from 1: gap is
    // active at 1, whirl isn't at 2, toughness is at 3.
    EXPECT_THAT(told, ElementsAre("1725 ", "2134 False", "1728 0 True", "1724", "1728 1 True", "1728 2 False",
                                  "1728 3 True", "1732"));
}

TEST_F(XSkillSpellManagerTest, TheBarFollowsHisOwnSkills) {
    // Whirl moves from place 4 to 1 and so passes gap at 2, while toughness at 0 stays at the end.
    SkillManager::SP().SetSkillPos(T::whirl, 1);
    SkillManager::SP().resetSkillUIPos();
    EXPECT_THAT(Ids(XSkillSpellManager::SP().Skills()), ElementsAre(T::whirl, T::gap, T::toughness));
    player.ClearSkill();
    EXPECT_THAT(Ids(XSkillSpellManager::SP().Skills()), ElementsAre()) << "nothing is left for the next character";
}

TEST_F(XSkillSpellManagerTest, EachChangeIsToldWithItsPlace) {
    told.clear();
    Tell(SSkillUpGradeSkill{.skillID = T::whirl, .skillLevel = 2});
    // He doesn't have this skill yet. The message gives it to him, but as it has no place on the
    // bar, no line with a place is told, only the one with its level.
    Tell(SSkillUpGradeSkill{.skillID = T::stampede, .skillLevel = 1});
    Tell(SSkillUpRankSkill{.skillID = T::slash, .skillExp = 5});
    // An unknown skill can't gain experience: no event comes of it, and the list below has no line
    // for it.
    Tell(SSkillUpRankSkill{.skillID = 4711, .skillExp = 5});
    Tell(SSkillActiveSkill{.skillID = T::whirl, .isActive = 1});
    // Whirl is at place 2 and slash, a common attack, at 0, as in the bar of the first test. The
    // first upgrade alone accounts for two lines.
    EXPECT_THAT(told, ElementsAre("1730 2", "1959 9 2", "1959 30 1", "1731 0", "1729 2 True"));
    EXPECT_TRUE(player.GetSkill(T::whirl)->IsActive);
    EXPECT_TRUE(player.GetSkill(T::stampede)) << "he has learned it";
}

TEST_F(XSkillSpellManagerTest, AnotherShapeHasSkillsOfItsOwn) {
    told.clear();
    // The second skill is unknown and is left out, so the new shape has whirl alone, which also
    // serves as its common attack.
    const SSkillBatchActiveSkills::skillList_t set[] = {{.skillID = T::whirl}, {.skillID = 4711}};
    SSkillBatchActiveSkills message{
        .skillClass = ESkillClass::eSkillClass_ChangeModelSkill, .isActive = 1, .skillList = set};
    Tell(message);
    EXPECT_THAT(Ids(XSkillSpellManager::SP().Skills()), ElementsAre(T::whirl));
    EXPECT_EQ(XSkillSpellManager::SP().ChangeModelCommonAttackSkill(), player.GetSkill(T::whirl));
    EXPECT_THAT(told, ElementsAre("1725 ", "1732 list", "1724 list", "1728 1 True", "2134 True"));
    // Switching the shape off brings back his own three skills; they were put aside, not lost.
    message.isActive = 0;
    Tell(message);
    EXPECT_EQ(XSkillSpellManager::SP().Skills().size(), 3u);
    told.clear();
    // Sets of another class leave the bar alone and tell nothing.
    message.skillClass = 1;
    Tell(message);
    EXPECT_THAT(told, ElementsAre());
}

} // namespace

} // namespace client
