// Which activities the player is told of, and who may take part.
#include "client/features/activities/list/XActivityWinManager.h"

#include <gmock/gmock.h>

#include "client/core/ask/Activities.h"
#include "client/core/XEventManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr uint8_t boars = 1, war = 9; // the list is shorter than the last number

// A type of its own, so that as a member it fills the tables after the world is set up and before
// the player and the list are.
struct Tables {
    Tables() {
        // Boars leaves canEnterInPrepare empty and War leaves minCircle empty, so the cases below
        // also cover columns without a value.
        test::FillTable<XCfgActivity>("id int\tname string\tminLevel int\tminCircle int\tcanEnterInPrepare "
                                      "byte\n1\tBoars\t50\t2\n9\tWar\t30\t\t1\n");
        test::FillTexts("10003\tlevel {0}\n10004\tcircle {0}, level {1}\n10011\tclosed\n3311\t\\sin {0}\n");
    }
};

class ActivityList : public testing::Test {
protected:
    ActivityList() {
        XObjectManager::SP().SetMainPlayer(&player);
        // Notes the text and the number that follows it. The number is not simply the status of
        // the activity: war gets 0, 1 and 3 below, yet its second notice ends in 2.
        XEventManager::SP().AddHandler(
            [this](int, Arguments args) { told.push_back(args[1].ToText() + " " + args[2].ToText()); },
            {EEvent::Activity_Prepare});
    }

    void SetPlayer(int circle, int level) {
        player.DynSet(EPD::PROP_ACTOR_CIRCLE, circle);
        player.DynSet(EPD::PROP_CREATURE_LEVEL, level);
    }
    void Change(uint8_t id, uint8_t status) { list.HandleActivityChange({.nId = id, .nStatus = status}); }

    CleanWorld world;
    Tables tables;
    XMainPlayer player;
    XActivityWinManager& list = XActivityWinManager::SP();
    std::vector<std::string> told;
    ToldNotices notices;
};

TEST_F(ActivityList, AnnouncesWhatComesAndItsEnd) {
    std::vector<SActivitySendActivityData::activityData_t> all{{.nId = boars, .nStatus = 3},
                                                               {.nId = war, .nStatus = 0}};
    // Both activities arrive in one message, but war, with status 0, becomes the current one and
    // is announced. Boars, with status 3, is merely stored.
    list.HandleSendActivityData({.activityData = all});
    EXPECT_EQ(list.CurActivityId, war);
    EXPECT_EQ(list.ActivityDataDic.Item(boars)->nStatus, 3);
    Change(war, 1);
    EXPECT_TRUE(ask::currentActivity()->isOpen);
    Change(boars, 2); // nobody waits for it
    Change(war, 3);
    // Text 3311 reaches the handlers with its {0} still open, and its leading \s has become a
    // space.
    EXPECT_THAT(told, ElementsAre("[ffbb18][War][-] in {0} 0", "[ffbb18][War][-] in {0} 2"));

    // The reset of the windows also makes the list forget its state. Entries can still be looked
    // up afterwards, but war is back at status 0 from 3.
    XUIManager::SP().Reset();
    EXPECT_FALSE(ask::currentActivity()) << "another player has heard nothing yet";
    EXPECT_EQ(list.ActivityDataDic.Item(war)->nStatus, 0);
}

TEST_F(ActivityList, TellsWhyThePlayerCantTakePart) {
    // The circle outranks the level: circle 3 gets in at level 1, and circle 1 is refused at level
    // 90. The level of 50 counts when the circle is exactly 2. War lets players in at status 0
    // already, where boars says closed. An unknown id is passed over without a notice.
    const struct {
        uint8_t id, status;
        int circle, level;
        const char* notice; // none when he is let in
    } cases[] = {
        {boars, 0, 3, 90, "closed"},
        {boars, 2, 3, 90, "closed"},
        {boars, 1, 1, 90, "circle 2, level 50"},
        {boars, 1, 2, 49, "circle 2, level 50"},
        {boars, 1, 3, 1, nullptr},
        {war, 0, 0, 29, "level 30"},
        {war, 0, 0, 30, nullptr},
        {7, 1, 3, 90, nullptr}, // unknown
    };
    for (const auto& [id, status, circle, level, notice] : cases) {
        // Notices pile up over the cases, so the earlier ones must go before this case is judged.
        notices.Forget();
        Change(id, status);
        SetPlayer(circle, level);
        list.EnterActivity(id);
        if (notice)
            EXPECT_THAT(notices.All(), ElementsAre(notice));
        else
            EXPECT_THAT(notices.All(), IsEmpty()) << int{id} << " at " << level;
    }
}

} // namespace

} // namespace client
