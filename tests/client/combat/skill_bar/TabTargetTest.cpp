/*
 * Presses the key for the next target again and again and compares the order of the choices.
 * Enemies stand at different distances, and each result is given as the distance of the one
 * chosen, 0 for none. After each press the choice becomes the player's target, as the next one
 * depends on what was chosen before.
 */
#include "client/combat/skill_bar/TabTarget.h"

#include <gmock/gmock.h>

#include "client/combat/casting/XSkillSpellManager.h"
#include "tests/client/combat/casting/Fighting.h"

namespace client {

namespace {

using testing::ElementsAre;

// Enemies are known by their distances.
class TabTargetTest : public Fighting {
protected:
    TabTargetTest() {
        test::FillTable(
            XCfgGameParam::schema,
            {{{"ID", 31.0f}, {"Value", 16.0f}}, {{"ID", 32.0f}, {"Value", 3.0f}}, {{"ID", 33.0f}, {"Value", 8.0f}}});
    }
    void Stand(int monster, int distance) { handles[Add(monster, static_cast<float>(distance)).ID] = distance; }
    std::vector<int> Press(int times) {
        std::vector<int> chosen;
        for (int i = 0; i < times; ++i) {
            const XGameObject* next = target.Next();
            player->TargetID = next ? next->ID : 0;
            chosen.push_back(next ? handles[next->ID] : 0);
        }
        return chosen;
    }

    std::map<uint64_t, int> handles;
    TabTarget target;
};

TEST_F(TabTargetTest, GoesFromTheNearestOutwardAndBeginsAnew) {
    for (int distance : {5, 3, 7, 20})
        Stand(slime, distance);
    // The one at 20 is too far off and never comes up. After 7 nobody new is left, so it starts
    // again at 3.
    EXPECT_THAT(Press(4), ElementsAre(3, 5, 7, 3));
}

TEST_F(TabTargetTest, TheOldestIsForgottenFirst) {
    for (int distance : {2, 4, 6, 8})
        Stand(slime, distance);
    // On the fifth press the one chosen longest ago, at 2, is free again, and then the one at 4.
    EXPECT_THAT(Press(6), ElementsAre(2, 4, 6, 8, 2, 4));
}

TEST_F(TabTargetTest, AfterAWhileTheNearestComesFirstAgain) {
    for (int distance : {3, 5, 7})
        Stand(slime, distance);
    EXPECT_THAT(Press(2), ElementsAre(3, 5));
    // Without the pause 7 would be next; after it the earlier choices no longer count.
    StepFor(8.1);
    EXPECT_THAT(Press(1), ElementsAre(3));
}

TEST_F(TabTargetTest, WhileABossIsThereNobodyElseCounts) {
    Stand(slime, 3);
    Stand(boss, 9);
    // The boss wins although the slime is nearer. On the second press he has been chosen already,
    // and the answer is nobody rather than the slime.
    EXPECT_THAT(Press(2), ElementsAre(9, 0));
}

} // namespace

} // namespace client
