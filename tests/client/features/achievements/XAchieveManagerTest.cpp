#include "client/features/achievements/XAchieveManager.h"

#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/slots/rewards/GoalState.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgGameParam.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;

constexpr int levelGift = 4, limitedGift = 5, dayOne = 7, reunion = 8;

struct Tables {
    Tables() {
        test::FillTable<XCfgAchieveGroup>(R"(
id int	group int	isDelete byte	WitchDayShow int[]
11	1
25	3
35	4
47	5
90	14	1	2,3
103	6
)");
        test::FillTable<XCfgAchieve>(R"(
id int	groupId int	innerIndex int	addAttr int[]	MergeServerDay byte[]	eventId int[]
1	25	3	900
2	25	1	100
3	25	2
4	35
5	35
6	11				39
7	47
8	103			2
9	103
10	90
)");
        test::FillTable<XCfgGameParam>("ID int\tValue float\n54\t1\n55\t7\n");
    }
};

class Achievements : public testing::Test {
protected:
    Achievements() {
        XObjectManager::SP().SetMainPlayer(&player);
        SetLevel(30);
        XIconTipManager::SP().Init();
        XEventManager::SP().AddHandler(
            [this](int event, Arguments args) {
                told.push_back(std::to_string(event) + (args.empty() ? "" : " " + args[0].ToText()));
            },
            {EEvent::Achieve_One_Finish, EEvent::Achieve_Reward_Get, EEvent::Activity_StatusChange_Event});
    }
    ~Achievements() override {
        GlobalData::SetOpenDay(0);
        GlobalData::SetCombineDays(0);
    }

    void SetLevel(int level) { player.DynSet(EPD::PROP_CREATURE_LEVEL, level); }
    void Finish(int id) { goals.AchieveFinish({.achieveID = static_cast<uint16_t>(id)}); }
    void Claim(int id, bool isGiven = true) {
        goals.AchieveRewardGetResult({.achieveID = static_cast<uint16_t>(id), .result = isGiven});
    }
    static bool Shines(int dot) { return XIconTipManager::SP().GetIconTipBy(dot)->GetRef() > 0; }

    CleanWorld world;
    Tables tables; // the manager reads them when it is made
    XMainPlayer player;
    XAchieveManager& goals = XAchieveManager::SP();
    std::vector<std::string> told;
};

TEST_F(Achievements, TwoBitsTellOfEachGoal) {
    EXPECT_FALSE(goals.IsAchieveFinished(1)) << "nothing is known yet";
    const uint8_t bytes[] = {0x06};
    goals.AchieveListResp({.achieveFinishState = bytes});
    struct {
        int id;
        bool isFinished, isClaimed, isWaiting;
    } cases[] = {{0, false, true, false}, {1, true, false, true}, {4, false, false, false}, {-1, false, false, false}};
    for (const auto& expected : cases) {
        EXPECT_EQ(goals.IsAchieveFinished(expected.id), expected.isFinished) << expected.id;
        EXPECT_EQ(goals.IsAchieveRewardGet(expected.id), expected.isClaimed) << expected.id;
        EXPECT_EQ(goals.HasRewardGet(expected.id), expected.isWaiting) << expected.id;
    }
    for (int offset : {-3, 7, 1000, INT_MAX}) // scripts ask for anything
        EXPECT_FALSE(goals.GetBoolValue(3, offset)) << offset;
    goals.Forget();
    EXPECT_FALSE(goals.IsAchieveFinished(1));
}

TEST_F(Achievements, WhatIsReachedAndClaimedIsNotedAndTold) {
    Finish(5);
    Claim(5);
    EXPECT_THAT(told, ElementsAre("1825 5")) << "the list will tell the rest";
    const uint8_t bytes[] = {0, 0};
    goals.AchieveListResp({.achieveFinishState = bytes});
    told.clear();
    Finish(5);
    EXPECT_TRUE(goals.HasRewardGet(5));
    Claim(5, false);
    EXPECT_TRUE(goals.HasRewardGet(5));
    Claim(5);
    EXPECT_FALSE(goals.HasRewardGet(5));
    Finish(4000); // beyond what the server has told of
    EXPECT_FALSE(goals.IsAchieveFinished(4000));
    EXPECT_THAT(told, ElementsAre("1830 5", "1825 5", "1830 4000"));
}

// After a broken line it comes to the same player anew.
TEST_F(Achievements, ALaterListTellsWhatHappenedMeanwhile) {
    const uint8_t first[] = {0x04, 0}, later[] = {0x0c, 0x14};
    goals.AchieveListResp({.achieveFinishState = first});
    EXPECT_THAT(told, testing::IsEmpty());
    goals.AchieveListResp({.achieveFinishState = later});
    EXPECT_THAT(told, ElementsAre("1825 1", "1830 5", "1830 6"));
    goals.AchieveListResp({.achieveFinishState = later});
    EXPECT_EQ(told.size(), 3u);
    goals.Forget();
    goals.AchieveListResp({.achieveFinishState = later});
    EXPECT_EQ(told.size(), 3u) << "another one signs in";
}

TEST_F(Achievements, DotsShineWhereARewardWaits) {
    struct {
        const char* what;
        int goal, dot, level, left, mergedFor;
        bool shines;
    } cases[] = {
        {"a gift without a count", levelGift, tagIconTip::enLevelUpGift, 30, -2, 0, true},
        {"one of which some are left", levelGift, tagIconTip::enLevelUpGift, 30, 3, 0, true},
        {"one that others have taken", levelGift, tagIconTip::enLevelUpGift, 30, 0, 0, false},
        {"a day's gift, too early", dayOne, tagIconTip::enSevenDay, 29, -2, 0, false},
        {"a day's gift", dayOne, tagIconTip::enSevenDay, 30, -2, 0, true},
        {"a reunion on its day", reunion, tagIconTip::enCombine0, 30, -2, 2, true},
        {"a reunion on another day", reunion, tagIconTip::enCombine0, 30, -2, 3, false},
        {"a reunion long ago", reunion, tagIconTip::enCombine0, 30, -2, 8, false},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.what);
        const uint8_t bytes[] = {0, 0, 0};
        SetLevel(expected.level);
        GlobalData::SetCombineDays(expected.mergedFor);
        XAchieveManager::BattleLeftCount.clear();
        if (expected.left != -2)
            XAchieveManager::BattleLeftCount[expected.goal] = expected.left;
        goals.AchieveListResp({.achieveFinishState = bytes});
        EXPECT_FALSE(Shines(expected.dot));
        Finish(expected.goal);
        EXPECT_EQ(Shines(expected.dot), expected.shines);
        Claim(expected.goal);
        EXPECT_FALSE(Shines(expected.dot));
    }
}

// The player's own object empties all dots just before that.
TEST_F(Achievements, WhatWaitsWhenThePlayerComesInLightsItsDot) {
    const uint8_t bytes[] = {0, 0x01}; // the gift for his level
    goals.AchieveListResp({.achieveFinishState = bytes});
    XIconTipManager::SP().Reset();
    EXPECT_FALSE(Shines(tagIconTip::enLevelUpGift));
    SendEvent(EEvent::MainPlayer_EnterGame);
    EXPECT_TRUE(Shines(tagIconTip::enLevelUpGift));
}

// Functions that his new level opens let their dots shine.
TEST_F(Achievements, ANewLevelJudgesTheDotsAnew) {
    const uint8_t bytes[] = {0, 0x41}; // the gift for his level, and that of a day
    SetLevel(29);
    goals.AchieveListResp({.achieveFinishState = bytes});
    XIconTipManager::SP().Reset();
    XDynamicAttrMgr mana, level;
    mana.Set(EPD::PROP_CREATURE_MP, 5);
    level.Set(EPD::PROP_CREATURE_LEVEL, 30);
    SendEvent(EEvent::Main_PropLevel, &mana);
    EXPECT_FALSE(Shines(tagIconTip::enLevelUpGift));
    EXPECT_FALSE(Shines(tagIconTip::enSevenDay));
    SetLevel(30);
    SendEvent(EEvent::Main_PropLevel, &level);
    EXPECT_TRUE(Shines(tagIconTip::enLevelUpGift));
    EXPECT_TRUE(Shines(tagIconTip::enSevenDay));
}

TEST_F(Achievements, TheServerSaysHowManyAreLeft) {
    const uint8_t bytes[] = {0, 0x04};
    goals.AchieveListResp({.achieveFinishState = bytes});
    EXPECT_TRUE(Shines(tagIconTip::enLevelUpGift));
    told.clear();
    std::vector<SMiscSendAwardStatus::battleArray_t> left{{.awardID = limitedGift, .leftCount = 0}};
    SendEvent(EEvent::OpenServerActivity_AwardStatus, SMiscSendAwardStatus{.battleArray = left});
    EXPECT_THAT(told, ElementsAre("2159"));
    EXPECT_FALSE(Shines(tagIconTip::enLevelUpGift));
    ASSERT_TRUE(ask::goalState(limitedGift));
    EXPECT_EQ(ask::goalState(limitedGift)->claimsLeft, 0);
    EXPECT_FALSE(ask::goalState(levelGift)) << "the server hasn't told of it";
}

// What comes from the line, up to the events that windows hear.
TEST_F(Achievements, MessagesBecomeEvents) {
    std::vector<std::string> all;
    XEventManager::SP().AddHandler(
        [&all](int event, Arguments args) {
            all.push_back(std::to_string(event));
            for (const Value& value : args)
                all.back() += " " + (value.DescribedClass() ? "message" : value.ToText());
        },
        {EEvent::SevenDay_AchieveFinish, EEvent::OpenServerActivity_AwardStatus, EEvent::NewDayArrive});
    Hear<SAchieveAchieveGetAwardResult>::Tell({.achieveID = 7, .result = 0});
    Hear<SAchieveAchieveGetAwardResult>::Tell({.achieveID = 7, .result = 1});
    Hear<SMiscSendAwardStatus>::Tell({});
    std::vector<SMiscSendAwardStatus::battleArray_t> left{{.awardID = 5, .leftCount = 1}};
    Hear<SMiscSendAwardStatus>::Tell({.battleArray = left});
    Hear<SMiscSendOpenServerTime>::Tell({.openServerTime = 1,
                                         .Days = 2,
                                         .OpenDays = 3,
                                         .CombineDays = 4,
                                         .servertime = 5,
                                         .LastCombineDays = 6,
                                         .openCombineTime = 7,
                                         .ServerCombineCount = 8});
    EXPECT_THAT(all, ElementsAre("1930 7 0", "1930 7 1", "1299 message", "2176"));
    EXPECT_EQ(GlobalData::OpenDay(), 3);
    EXPECT_EQ(GlobalData::CombineDays(), 4);
    EXPECT_NEAR(static_cast<double>(GlobalData::G_ServerTime()), 5, 1);
    EXPECT_EQ(GlobalData::OpenServerActivityLastDay, 2);
    EXPECT_EQ(GlobalData::ServerCombineCnt, 8);
}

TEST_F(Achievements, ProgressIsKeptByEvent) {
    std::vector<SAchieveAchieveListResp::achieveEventData_t> events{{.eventID = 39, .nCount = 3}};
    goals.AchieveListResp({.achieveEventData = events});
    goals.AchieveEventTrigger({.eventID = 2, .progress = 1});
    goals.AchieveEventTrigger({.eventID = 2, .progress = 5});
    EXPECT_EQ(goals.GetAchieveEventCount(39), 3);
    EXPECT_EQ(goals.GetAchieveEventCount(2), 5);
    goals.AchieveListResp({});
    EXPECT_EQ(goals.GetAchieveEventCount(2), 0);
}

TEST_F(Achievements, TheTablesTellWhatThereIs) {
    std::vector<int> medals;
    for (const auto& [level, medal] : goals.GetXunZhangList())
        medals.push_back(medal->id());
    EXPECT_THAT(medals, ElementsAre(2, 3, 1)) << "by their levels";
    EXPECT_EQ(goals.GetNextXunZhangApoint(3), 900);
    EXPECT_EQ(goals.GetNextXunZhangApoint(2), 0) << "a list that is empty";
    EXPECT_EQ(goals.GetNextXunZhangApoint(-5), 0);
    EXPECT_THAT(goals.GetAchieveIdList(), ElementsAre(4, 5, 6));

    GlobalData::SetOpenDay(3);
    goals.CheckAchieveFinished();
    goals.CheckAchieveFinished();
    EXPECT_EQ(goals.openServerActivityAchieveList.size(), 2u);
    EXPECT_TRUE(XAchieveManager::GameHolder.contains(10));
}

} // namespace

} // namespace client
