// What the attribute page reads, and how it shares out points.
#include <gtest/gtest.h>

#include "client/features/character/attributes/PropertyText.h"
#include "client/features/character/attributes/XPropertyBasePage.h"
#include "client/features/character/attributes/XProperyAddPage.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgAttrID.h"
#include "tables/XCfgWorldLevel.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// The world is declared before the player, so it is built first and outlives him. The player is
// registered by address, so code that asks for the main player gets this one.
class Attributes : public testing::Test {
protected:
    Attributes() {
        FakeBody::Provide();
        XObjectManager::SP().SetMainPlayer(&player);
    }

    CleanWorld world;
    XMainPlayer player;
};

TEST_F(Attributes, AreReadFromThePlayerOrFromTheServersList) {
    // The row's number is the case's place below.
    test::FillTable<XCfgRoleProp>(R"(
index int	showIndex int[]	BuffType byte	PercentShow byte
1	27	1
2	19,20	1
3	16	1
4	31	1	1
5	99		1
6	99	1
7	97
8	28,27
9	31,32	1	1
10	119		1
11
12	101
)");
    // This flag goes before the row's own for values from the server's list: 99 has none here, so
    // row 5 reads "30" in spite of its percent mark. 119 is missing here, so row 10 keeps its mark
    // and 12 becomes "1,200.0%".
    test::FillTable<XCfgAttrID>("\nAttrID int\tPercentShow byte\n97\t1\n99\n101\n");
    player.DynSet(EPD::PROP_CREATURE_HITVALUE, 12);
    player.DynSet(EPD::PROP_CREATURE_DODVALUE, 8);
    player.DynSet(EPD::PROP_CREATURE_PHYSICAL_ATTACK_MIN, 20);
    player.DynSet(EPD::PROP_CREATURE_PHYSICAL_ATTACK_MAX, 22);
    player.DynSet(99, 7);
    player.DynamicAttrs().Set(EPD::PROP_CREATURE_CRIT_VALUE, 1.5f);
    player.DynamicAttrs().Set(EPD::PROP_CREATURE_HP_RENEW, 0.025f);
    // The two halves make one number of 64 bits: 2 * 4294967296 + 5 is 8589934597.
    player.DynApply(EPD::PROP_CREATURE_MAXHP, 5);
    player.DynApply(EPD::PROP_CREATURE_MAXHP2, 2);
    auto read = [](int row) { return PropertyText::Of(*XCfgRolePropMgr::SP().GetConfig(row)); };

    PropertyText::Forget();
    EXPECT_EQ(read(5), "0.0%") << "the server alone knows it";
    // 99 and 119 stand in both lists, and the whole number wins: 30 and not 12.5.
    const std::vector<SMiscSendExtentPro::floatArray_t> shares{{97, 0.155f}, {99, 12.5f}, {119, 0.1f}, {101, 0.15f}};
    const std::vector<SMiscSendExtentPro::intArray_t> numbers{{99, 30}, {119, 12}};
    PropertyText::ExtentProperty({.intArray = numbers, .floatArray = shares});
    const char* expected[] = {"12",    "20-22", "8589934597",  "150.0%",   "30", "7",
                              "15.5%", "8-12",  "150.0%-2.5%", "1,200.0%", "",   "0.15"};
    for (int i = 0; i < static_cast<int>(std::size(expected)); ++i)
        EXPECT_EQ(read(i + 1), expected[i]) << "row " << i + 1;

    PropertyText::ExtentProperty({});
    EXPECT_EQ(read(12), std::to_string(player.DynGet(101))) << "the list takes the place of the one before";
}

TEST(AttributePoints, AreSharedOutByWeight) {
    using Counts = XProperyAddPage::Counts;
    // The results match rounding up in turn on what is left: 10 points by 3, 2, 1 give 5, then 5 *
    // 2/3 = 3.33 becomes 4, and 1 remains. Without any weight, all goes to the first.
    struct {
        std::array<float, 4> weights;
        int points;
        Counts expected;
    } cases[] = {
        {{4, 3, 2, 1}, 10, {4, 3, 2, 1}}, {{1, 1, 1, 0}, 10, {4, 3, 3, 0}}, {{0, 0, 5, 5}, 7, {0, 0, 4, 3}},
        {{0, 0, 0, 0}, 7, {7, 0, 0, 0}},  {{0, 3, 2, 1}, 10, {0, 5, 4, 1}}, {{9, 9, 9, 9}, 1, {1, 0, 0, 0}},
    };
    for (const auto& one : cases)
        EXPECT_EQ(XProperyAddPage::Recommend(one.points, one.weights), one.expected);
}

TEST_F(Attributes, WhoeverIsBehindTheWorldLearnsFaster) {
    test::FillTable<XCfgWorldLevel>(
        "\nIsOpenWorldLevel int\tWorldLevelExpParam float\tWorldLevelExpParamMax float\n1\t2.5\t20\n");
    player.DynApply(EPD::PROP_CREATURE_LEVEL, 10);
    // At level 10, a world of 13 gives 3 * 2.5 = 7.5, cut to 7, and one of 20 gives 25, held at
    // the limit of 20. A world below his level gives 100.
    const std::pair<int, int> cases[] = {{10, 0}, {13, 7}, {20, 20}, {9, 100}, {-1, 100}};
    for (auto [world, percent] : cases)
        EXPECT_EQ(WorldLevel::GetWorldLevelRate(world), percent) << world;
}

} // namespace

} // namespace client
