#include "client/world/scene/XFuBenManger.h"

#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class XFuBenMangerTest : public testing::Test {
protected:
    CleanWorld world;
    XFuBenManger& dungeons = XFuBenManger::SP();
};

TEST_F(XFuBenMangerTest, KeepsWhatTheServerSaidOfEachDungeon) {
    EXPECT_EQ(dungeons.GetCurFubenState(2), FubenState::None);
    dungeons.SetFubenState(2, 2);
    dungeons.SetFubenState(2, 3);
    EXPECT_EQ(dungeons.GetCurFubenState(2), FubenState::GetReward);

    const std::vector<SFuBenGetFinishLeastTimeResp::fubenSpendTime_t> best{
        {.fubenId = 2, .spendTime = 90, .name = "Ann"}};
    const std::vector<SFuBenGetMyFinishLeastTime::myFinishTime_t> own{
        {.fubenId = 2, .spendTime = 95, .finishTimes = 4}};
    dungeons.SetFuBenFinishLeastTime({.fubenSpendTime = best});
    dungeons.SetFuBenMyFinishLeastTime({.myFinishTime = own});
    EXPECT_EQ(dungeons.GetFuBenFinishLeastTime(2)->name, "Ann");
    EXPECT_EQ(dungeons.GetFuBenFinishLeastTime(2)->finishTimes, 0);
    EXPECT_EQ(dungeons.GetFuBenMyFinishLeastTime(2)->finishTimes, 4);
    EXPECT_FALSE(dungeons.GetFuBenMyFinishLeastTime(1));

    dungeons.FubenId = 2;
    dungeons.Reset();
    EXPECT_FALSE(dungeons.GetFuBenMyFinishLeastTime(2)) << "that was another character's";
    EXPECT_TRUE(dungeons.GetFuBenFinishLeastTime(2));
    EXPECT_TRUE(dungeons.IsMeInFuben());
}

TEST_F(XFuBenMangerTest, FindsDungeonsWithoutBeingTold) {
    test::FillTable<XCfgFuBen>("index int\tgroupId int\tfubenId int\tcond_type int[]\tcond_param int[]\n"
                               "1\t8\t10\t1,2\t15\n2\t5\t11\t\t\n3\t5\t12\t\t\n4\t8\t12\t5\t3\n");
    EXPECT_EQ(XFuBenManger::GetFuBenConfList(5).size(), 2u);
    EXPECT_EQ(XFuBenManger::GetFubenInfo(12)->index(), 4) << "its group comes first in the table";
    EXPECT_EQ(XFuBenManger::GetFuBenConf(5, 12)->index(), 3);
    EXPECT_FALSE(XFuBenManger::GetFubenInfo(13));
    EXPECT_FALSE(XFuBenManger::GetFuBenConf(8, 11));
    struct {
        int dungeon;
        FubenCondType condition;
        int parameter;
    } cases[] = {{10, FubenCondType::LevelCond, 15},
                 {10, FubenCondType::CircleCond, 0},
                 {12, FubenCondType::VIP, 3},
                 {12, FubenCondType::LevelCond, 0},
                 {13, FubenCondType::LevelCond, 0}};
    for (auto [dungeon, condition, parameter] : cases)
        EXPECT_EQ(XFuBenManger::GetFunbenCond(XFuBenManger::GetFubenInfo(dungeon), condition), parameter) << dungeon;
}

} // namespace

} // namespace client
