/*
 * Plays the tutorial through level changes, arrivals, server days and finished steps, and checks
 * which step is current and which functions are open. The fixture fills a small step table, enters
 * the game at level 1 and records when quests are held, freed or sent on. Groups whose turn has
 * not come wait in a queue, and a dungeon holds that queue back. Several tests depend on order:
 * the player must be in the game and at a place before a step can begin.
 */
#include "client/features/tutorial/XGuideManager.h"

#include <limits>

#include <gmock/gmock.h>

#include "client/core/ask/Functions.h"
#include "client/core/ask/Places.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XSceneManager.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Groups: 1 leads from level 2 over two buttons to a function that opens silently, 2 opens one at level 5, 3 another at
// level 6, 4 waits for a script, 7 opens a function on the ninth day.
constexpr std::string_view steps = R"(
id int	groupID int	groupInnderID int	cond_type int[]	cond_param int[]	oper_type int	functionOpenPanel int	isContinueMission byte =	isGuide int =	isShowPanel byte =	changeScene byte =
10	1	1	1	2	1		isContinueMission=1
11	1	2	3	1	1		isContinueMission=1	changeScene=2
12	1	3	3	2		5190	isContinueMission=1
20	2	1	1	5		5028
30	3	1	1	6		5125
31	3	2	3	1	3	5193
40	4	1	6	1	1
70	7	1	4	9	3	5135
)";

class Tutorial : public testing::Test {
protected:
    Tutorial() {
        test::FillTable<XCfgGuide>(steps);
        test::FillTexts("11294\tfrom level {0}\n");
        FakeBody::Provide();
        XObjectManager::SP().SetMainPlayer(&player);
        Rise(1);
        s_dungeon = 0;
        // The answer captures nothing and reads a static value, which is why the constructor
        // resets it first.
        ask::dungeonId.AnswerWith([] { return s_dungeon; });
        XEventManager::SP().AddHandler([this](int event, Arguments args) { Note(event, args); },
                                       {EEvent::Quest_ForceStop, EEvent::Quest_ExcuteQuest});
        // Sent last, when the player, the tables and the handlers are ready; without it no step
        // would begin.
        XEventManager::SP().SendEvent(EEvent::MainPlayer_EnterGame);
    }
    void Note(int event, Arguments args) {
        // An argument that is no boolean counts as "free", because the comparison with true then
        // fails.
        quests.push_back(event == EEvent::Quest_ForceStop ? (args[0].To<bool>() == true ? "held" : "free") : "goes on");
    }
    void Rise(int level) {
        XDynamicAttrMgr changes;
        changes.Set(EPD::PROP_CREATURE_LEVEL, level);
        // The player must hold the new level before the event goes out, as handlers may ask him
        // rather than read the changes.
        player.DynamicAttrs().Set(EPD::PROP_CREATURE_LEVEL, level);
        XEventManager::SP().SendEvent(EEvent::Main_PropLevel, &changes);
    }
    void Arrive(int scene = 1001, int dungeon = 0) {
        // Dungeon and scene are set before the event, so whoever hears of the arrival already
        // finds the new place.
        s_dungeon = dungeon;
        XSceneManager::SP().LoadedSceneId = scene;
        XEventManager::SP().SendEvent(EEvent::Scene_LoadDone, scene);
    }
    // Zero stands for no current step; the ids in the table begin at 10.
    int Current() const { return tutorial.GetCurGudieCfg() ? tutorial.GetCurGudieCfg()->id() : 0; }

    CleanWorld world;
    XMainPlayer player;
    XGuideManager& tutorial = XGuideManager::SP();
    std::vector<std::string> quests;
    static inline int s_dungeon = 0;
};

TEST_F(Tutorial, LeadsThroughAGroupAndLetsQuestsGoOn) {
    Arrive();
    EXPECT_EQ(Current(), 0);
    Rise(2);
    EXPECT_EQ(Current(), 10);
    EXPECT_TRUE(tutorial.IsGuideUIShow());
    tutorial.TriggerByFinishedPrefixGuide();
    EXPECT_EQ(Current(), 11);
    EXPECT_THAT(quests, IsEmpty());
    // Step 11 ends here and step 12 merely opens 5190 without showing anything, so the group is
    // over and quests are released just once, at its end.
    tutorial.TriggerByFinishedPrefixGuide();
    EXPECT_EQ(Current(), 0);
    EXPECT_TRUE(tutorial.IsBtnOpen(5190));
    EXPECT_FALSE(tutorial.IsGuideUIShow());
    EXPECT_THAT(quests, ElementsAre("free", "goes on"));
}

TEST_F(Tutorial, WhoRisesBeyondAllLevelsWaitsNoLonger) {
    Arrive();
    // One jump meets the conditions of groups 1, 2 and 3 together: the first begins and the others
    // queue. A level above the one asked for is enough.
    Rise(std::numeric_limits<int>::max());
    EXPECT_EQ(Current(), 10);
    EXPECT_FALSE(tutorial.IsFinishGuideQueueEmpty()) << "what opens later levels has its turn, too";
}

TEST_F(Tutorial, BeginsWhicheverComesLastThePlaceOrThePlayer) {
    // Takes back the entry into the game that the fixture has already announced.
    tutorial.Reset();
    Rise(2);
    Arrive();
    EXPECT_EQ(Current(), 0); // there is no player to see yet
    XEventManager::SP().SendEvent(EEvent::MainPlayer_EnterGame);
    EXPECT_EQ(Current(), 10);
}

TEST_F(Tutorial, AGroupThatHeHasHadDoesNotComeAgain) {
    // The bit number is the group number, so bit 1 marks group 1 as done.
    player.SetGuideFlag(1 << 1);
    Rise(2);
    Arrive();
    EXPECT_EQ(Current(), 0);
}

TEST_F(Tutorial, WhatOpensWaitsForItsTurnAndForTheWayOut) {
    Arrive();
    Rise(2);
    Rise(6); // past two more
    EXPECT_FALSE(tutorial.IsFinishGuideQueueEmpty());
    EXPECT_EQ(Current(), 10);
    // Entering the dungeon drops step 10 but leaves the queue alone; it runs only on arrival
    // outside, where the dungeon id is 0 again.
    Arrive(3001, 7);
    EXPECT_EQ(Current(), 0);
    EXPECT_FALSE(tutorial.IsFinishGuideQueueEmpty());
    Arrive(1001);
    EXPECT_TRUE(tutorial.IsFinishGuideQueueEmpty());
    EXPECT_TRUE(tutorial.IsBtnOpen(5028) && tutorial.IsBtnOpen(5125) && tutorial.IsBtnOpen(5193));
}

TEST_F(Tutorial, ATriggerThatDropsAStepAndStartsNoneLeavesNothingBehind) {
    Arrive();
    Rise(2);
    ASSERT_EQ(Current(), 10);
    GlobalData::SetOpenDay(9);
    // Step 70 waits for day 9 and just opens a function. It pushes out step 10 without taking its
    // place, so the quests must be freed here too.
    tutorial.TriggerByServerTimeChange(9);
    EXPECT_EQ(Current(), 0);
    EXPECT_FALSE(tutorial.IsGuideUIShow());
    EXPECT_THAT(quests, ElementsAre("free", "goes on"));
}

TEST_F(Tutorial, PlacesEndAStepAsItSays) {
    Arrive();
    Rise(2);
    // Arriving at the same scene again is no change of scene, so step 10 stays although it has no
    // changeScene value.
    Arrive(); // his line broke, and he is back
    EXPECT_EQ(Current(), 10);
    tutorial.TriggerByFinishedPrefixGuide();
    // Step 11 has changeScene=2 and outlasts the way to another scene, but not the way into a
    // dungeon.
    Arrive(2001);
    EXPECT_EQ(Current(), 11); // this one stays
    Arrive(3001, 7);
    EXPECT_EQ(Current(), 0);
    tutorial.TriggerGuide(40);
    Arrive(1001);
    EXPECT_EQ(Current(), 0);
}

TEST_F(Tutorial, FunctionsOpenWithTheirSteps) {
    // With group 1 marked as done, no step on the screen holds up the groups that open functions,
    // and they run as soon as the level is reached.
    player.SetGuideFlag(1 << 1);
    Arrive();
    EXPECT_FALSE(tutorial.IsBtnOpen(5028));
    EXPECT_TRUE(tutorial.IsBtnOpen(4711)); // no step knows it
    ToldNotices told;
    ask::tellWhenFunctionOpens(5028);
    // The 5 is the condition of step 20, the one that opens this function.
    EXPECT_EQ(told.Last(), "from level 5");
    int opened = 0;
    tutorial.RegisterResponseOpenFunc(5193, [&opened](SceneObject*) { ++opened; });
    Rise(6);
    EXPECT_TRUE(ask::isFunctionOpen(5028));
    EXPECT_EQ(opened, 1);
    // Reset forgets the character's progress but must keep the registered callback, so the next
    // opening calls it a second time.
    tutorial.Reset();
    tutorial.ExecuteOpenFunc(5193); // the next character's windows are the same
    EXPECT_EQ(opened, 2);
}

TEST_F(Tutorial, AMissingStepIsToldAndSkipped) {
    Arrive();
    // Step 99 is not in the table; it must neither become current nor stop the list before 40.
    tutorial.TriggerGuide(XGuideManager::Steps{99, 40});
    EXPECT_TRUE(world.log.Has("get guide config error,ID:99"));
    EXPECT_EQ(Current(), 40);
}

} // namespace

} // namespace client
