// Activities as the player takes part in them: the ways there, the way out, and what the screen tells meanwhile.
#include <gmock/gmock.h>

#include "client/features/activities/bar/XUTActivity.h"
#include "client/features/activities/bosses/XChallengeBossManager.h"
#include "client/features/activities/festival/SpringFestival.h"
#include "client/features/activities/list/XActivityWinManager.h"
#include "client/features/activities/worship/XActivitySystemManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XFuBenManger.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/Sprite.h"
#include "protocol/ActivitySystem.h"
#include "protocol/FuBen.h"
#include "protocol/Move.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Commands given with Run, Go or Send bring about a situation, taps on widgets answer it, and a
// Heard tells which requests the client sent because of it. What takes time is awaited by a
// condition; where something must not happen, the test lets some time pass before it looks.
// Several tests sign out, break the line or change the place halfway, because managers reached
// through SP() keep their state across such moments and must not show what no longer holds.
constexpr const char* leave = "ActivityUI/fuben/Leave";
constexpr const char* countdown = "ActivityUI/fuben/countdown/countdown";

class Activities : public Play {
protected:
    static std::string Text(int id) { return std::string(XStringManager::SP().GetString(id)); }
    // Measured along the ground, so the height given as 0 doesn't matter. Four units of tolerance
    // allow for a walk that ends beside its goal.
    static bool IsNear(float x, float z) {
        return XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), {x, 0, z}) < 4;
    }
};

// Leaving takes two steps here: the tap brings up a question, and the confirmation sends the
// request. The last lines check that a dungeon of another kind offers the way out as well.
TEST_F(Activities, TheWayOutOfADungeonAsksFirst) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eActivityUI));
    EXPECT_FALSE(WidgetDriver::IsVisible(leave));
    Run("level 90");
    Go("3001");
    int dungeon = XFuBenManger::SP().FubenId;
    ASSERT_GT(dungeon, 0);
    WayIn::Await("the way out", [] { return WidgetDriver::IsVisible(leave); });
    // The message is sent by hand, so the client learns of state 2 without a fight. The wait after
    // it matters, since the question that is expected depends on the client having left the state
    // Begin.
    Run(fmt::format(R"(send SFuBenSendFubenStateResp {{"fubenId":{},"state":2}})", dungeon)); // won, but for the reward
    WayIn::Await("it", [dungeon] { return XFuBenManger::SP().GetCurFubenState(dungeon) != FubenState::Begin; });
    Heard heard(sandbox.game);
    WidgetDriver::Tap(leave);
    WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
    EXPECT_EQ(WayIn::Box(), Text(10070));
    // Checked before the box is confirmed: the tap alone must not have sent anything.
    EXPECT_TRUE(heard.All<CFuBenRequestQuitFuBen>().empty());
    WayIn::ConfirmBox();
    WayIn::Await("the request", [&] { return !heard.All<CFuBenRequestQuitFuBen>().empty(); });
    // A second request, if the confirmation caused one, would arrive in this time and spoil the
    // count of one.
    WayIn::StepFor(0.3);
    ASSERT_EQ(heard.All<CFuBenRequestQuitFuBen>().size(), 1u);
    EXPECT_EQ(heard.All<CFuBenRequestQuitFuBen>()[0].fubenId, dungeon);
    WayIn::Await("the town", [] { return !WidgetDriver::IsVisible(leave); });
    Go("5003"); // a painted one
    WayIn::Await("its way out", [] { return WidgetDriver::IsVisible(leave); });
}

// The window is destroyed and opened anew while the clock moves on, so the remaining time must be
// worked out from the server's time and not from what the old window had counted.
TEST_F(Activities, ACountdownGoesOnWhileNobodySeesIt) {
    Enter("ada");
    Run("level 90");
    Go("3001");
    EXPECT_EQ(Run(R"(send SMiscSendActivityCountDown {"type":1,"seconds":600,"title":"","isShowArrow":1})"), "");
    WayIn::Await("the countdown", [] { return WidgetDriver::IsVisible(std::string(leave) + "/arrow"); });
    // Of 600 seconds a few may be gone before the text is read, hence either 10:00 or anything
    // from 09:50 to 09:59.
    EXPECT_TRUE(WidgetDriver::Text(countdown).starts_with("09:5") || WidgetDriver::Text(countdown) == "10:00");
    Send(EEvent::UI_Destory, EUIPanel::eActivityUI);
    // 600 less 302 leaves 298 seconds, which is 04:58. The test may lose up to 58 seconds more and
    // still find 04: at the beginning.
    GlobalData::SetG_ServerTime(GlobalData::G_ServerTime() + 302);
    OpenWindow(EUIPanel::eActivityUI);
    EXPECT_TRUE(WidgetDriver::Text(countdown).starts_with("04:")) << WidgetDriver::Text(countdown);
}

// Two things are checked for a prisoner: the dungeon's countdown goes when he is taken to prison,
// and the way out asks him text 5096. Between them another player takes the same client, to show
// that his countdown isn't handed on.
TEST_F(Activities, WhoIsInPrisonIsAskedWhetherHeStaysGuilty) {
    Enter("ada");
    Run("level 90");
    Go("3001");
    WayIn::Await("the countdown", [] { return WidgetDriver::IsVisible(countdown); });
    Run("jail");
    AwaitPlace(4001);
    WayIn::Await("no countdown", [] { return !WidgetDriver::IsVisible(countdown); });
    SignOut();
    Enter("bob");
    Run("level 90");
    Go("3001");
    WayIn::Await("the countdown", [] { return WidgetDriver::IsVisible(countdown); });
    // Bob signs out while his countdown is still on the screen; that is the state which must not
    // reach the next player.
    SignOut();
    Enter("ada");
    EXPECT_FALSE(WidgetDriver::IsVisible(countdown)) << "that was another one's";
    // The colour of his name shows that the client has heard of his guilt. Tapping before that
    // might bring up another question.
    WayIn::Await("his shame", [] { return XMainPlayer::Get()->HeadNameColorIndex == 1; });
    WayIn::Await("the way out", [] { return WidgetDriver::IsVisible(leave); });
    WidgetDriver::Tap(leave);
    WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
    EXPECT_EQ(WayIn::Box(), Text(5096));
}

// EnterActivity sends him walking to the host. Once he has arrived, that errand must be over:
// neither a broken line nor a change of place may set him walking there again.
TEST_F(Activities, WhoWasSentToAnActivityStandsStillInThePlaceAfterIt) {
    constexpr int boarHunt = 1;
    const Vector2 host(96, 98);
    Enter("ada");
    Run("level 25");
    Go("2001");
    Run("activity 1 1");
    WayIn::Await("its beginning", [] {
        return XActivityWinManager::SP().ActivityDataDic.Item(boarHunt)->nStatus == ACTIVITY_STATUS_RUN;
    });
    XActivityWinManager::SP().EnterActivity(boarHunt);
    WayIn::Await("his arrival", [&] { return IsNear(host.x, host.y); });
    // After a second to settle he is watched for three more. Both signs are needed: his position
    // must be exactly the same, and no request to move may have been sent.
    auto standsStill = [this] {
        WayIn::StepFor(1);
        Vector3 place = XMainPlayer::Get()->Position();
        // Made after the settling second, so that the end of an earlier walk isn't held against
        // him.
        Heard heard(sandbox.game);
        WayIn::StepFor(3);
        return XMainPlayer::Get()->Position() == place && heard.All<CMoveMoveTo>().empty();
    };
    WayIn::StepFor(1);
    // He is taken away from the host first. If he were still beside him, a walk begun again by
    // mistake would hardly show.
    Go("2001 60 20");
    sandbox.game.CutAll();
    StepFor(0.5);
    WayIn::Await("his return", [this] { return !sandbox.game.Visitors().empty(); });
    EXPECT_TRUE(standsStill()) << "his line was broken";
    XActivityWinManager::SP().EnterActivity(boarHunt);
    WayIn::Await("his arrival", [&] { return IsNear(host.x, host.y); });
    WayIn::StepFor(1);
    Go("1002");
    EXPECT_TRUE(standsStill());
}

// Only one of them has room there.
TEST_F(Activities, WhatStandsBelowTheTabsGoesAsideWithThem) {
    constexpr const char *arrow = "Task2TeamUI/task_button/task_icon", *worship = "ActorState";
    // The windows are moved and not hidden, so their x tells where they are: 0 is their proper
    // place, and less than -300 is aside.
    auto place = [](const char* window) { return WidgetDriver::Find(window).LocalPosition().x; };
    auto hasBosses = [] { return XUIManager::SP().IsShow(EUIPanel::eRightActivityPanelUI); };
    Enter("ada");
    Run("level 60");
    // This tap sends the tabs aside, and what stands below them has to follow, including the
    // bosses' window that comes later.
    WidgetDriver::Tap(arrow);
    Run("worship 12");
    WayIn::Await("the display", [] { return WayIn::Sees("ActorState/End"); });
    EXPECT_LT(place(worship), -300);
    Go("3001 10 64");
    WayIn::Await("the bosses", hasBosses);
    EXPECT_LT(place("RightActivityPanelUI"), -300);
    // The tabs return and the bosses with them, but the worship display has to stay aside as long
    // as the bosses take the room. It comes back in the town, where their window is gone.
    WidgetDriver::Tap(arrow);
    WayIn::Await("the bosses", [&] { return place("RightActivityPanelUI") == 0; });
    EXPECT_LT(place(worship), -300);
    Go("1003");
    WayIn::Await("the display again", [&] { return !hasBosses() && place(worship) == 0; });
}

// Festival, hunt and boss all change while the client can't be told, so it has to learn the new
// state of each when the line is mended.
TEST_F(Activities, WhatChangesWhileHisLineIsBrokenIsToldAfterwards) {
    constexpr int boarHunt = 1, brine = 2830;
    Enter("ada");
    Run("worship 12");
    WayIn::Await("the display", [] { return WayIn::Sees("ActorState/End"); });
    WhileHisLineIsBroken([&] {
        // This request is lost. It must not leave the client thinking that the worship has been
        // ended, or the tap on End at the bottom would send nothing.
        XActivitySystemManager::SP().OnClickEndWorshipBtn(nullptr); // which nobody hears
        Run("festival 2");
        Run("activity 1 0 300");
        Run(fmt::format("respawn {} 600", brine));
    });
    WayIn::Await("the festival", [] { return SpringFestival::SP().IsOpen(); });
    WayIn::Await("the hunt", [] {
        return XActivityWinManager::SP().ActivityDataDic.Item(boarHunt)->nStatus == ACTIVITY_STATUS_WAIT;
    });
    // The hunt was set to begin in 300 seconds, and some of them pass before the line is back; so
    // the announcement has to count from the true beginning and read 04: and not 05:00.
    EXPECT_THAT(WidgetDriver::Text("ChatUI/sys/label"), testing::HasSubstr("begins in 04:"));
    XChallengeBossManager& bosses = XChallengeBossManager::SP();
    auto boss = std::ranges::find(bosses.MapBossDatasList, brine, [](const auto& one) { return one->BossId; });
    WayIn::Await("the boss to be away", [&] { return !(*boss)->IsUp(); });
    Heard heard(sandbox.game);
    WidgetDriver::Tap("ActorState/End");
    WayIn::Await("his wish", [&] { return !heard.All<CActivitySystemWorshipOPHandle>().empty(); });
}

// Rows for the panel are sent as text, then changed, tapped and folded away. While the panel is
// shown it takes the place of the quest list, which must return where a place has nothing to tell.
TEST_F(Activities, TheSidePanelTellsAboutThePlaceAndLeadsThere) {
    const std::string root = "RightActivityPanelUI/MsgPanel/", grid = root + "win/content/content_Scroll/Grid/";
    constexpr const char* errand = "QuestList/Quest/State";
    Enter("ada");
    Run("level 90");
    Run("quests 3012");
    WayIn::Await("what he is asked to do", [&] { return WidgetDriver::IsVisible(errand); });
    Go("3001");
    ASSERT_TRUE(StepUntil([] { return XUIManager::SP().IsShow(EUIPanel::eRightActivityPanelUI); }));
    EXPECT_FALSE(WidgetDriver::IsVisible(errand));
    // Three entries arrive but two rows are expected: the last one has the number 2 again and adds
    // none. What follows the & becomes the name of the row, so the first is found as pos*70*70 and
    // leads to that point.
    Send(EEvent::Activity_RightPanelInfo, uint8_t(0),
         "1_label_0_0_Vhal$LV30$soon&pos*70*70|2_label_0_0_Salt$LV33$here&pos*60*64|2_label_0_0_Twice$1$2&pos*1*1|",
         uint8_t(0), "Bosses", 5);
    StepFor(0.2);
    EXPECT_EQ(WidgetDriver::Text(root + "title_Click/title"), "Bosses");
    // The path ends in a slash so that row names can be joined to it; the slash is cut off to find
    // the grid itself.
    EXPECT_EQ(WidgetDriver::Find(grid.substr(0, grid.size() - 1)).ChildCount(), 2);
    // With 1 as the first argument, the entries change rows that are there already. Entry 1 turns
    // from soon to now and keeps its name, although no position is sent this time.
    Send(EEvent::Activity_RightPanelInfo, uint8_t(1), "1_label_Vhal$LV30$now|3_label_A$B$C|", uint8_t(0), "", 5);
    EXPECT_EQ(WidgetDriver::Text(grid + "pos*70*70/State"), "now");

    auto isLit = [&](const std::string& row) {
        return WidgetDriver::Find(grid + row + "/item").GetComponent<Sprite>()->PictureName() == "popitem-highlight";
    };
    // A tap does two things: it lights this row alone and sets him walking to 60, 64, the numbers
    // in its name.
    WidgetDriver::Tap(grid + "pos*60*64");
    EXPECT_TRUE(isLit("pos*60*64"));
    EXPECT_FALSE(isLit("pos*70*70"));
    WayIn::Await("his way", [] { return IsNear(60, 64); });

    WidgetDriver::Tap(root + "title_Click");
    EXPECT_FALSE(WidgetDriver::IsVisible(grid + "pos*70*70"));
    Go("1003");
    WayIn::Await("its end", [] { return !XUIManager::SP().IsShow(EUIPanel::eRightActivityPanelUI); });
    Go("3002"); // of which there is nothing to tell
    // Time for a panel to appear by mistake before the quest list is looked for.
    StepFor(3);
    EXPECT_TRUE(WidgetDriver::IsVisible(errand));

    // Its effect is still to come when he signs out, and must not bring the panel back afterwards.
    XMainUIManager::SP().ShowGoldPig(); // after a moment
    SignOut();
    StepFor(3);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eRightActivityPanelUI));
}

// The display has to survive a new entry and a death, and goes away when the player ends the
// worship himself.
TEST_F(Activities, WorshipIsShownUntilHeRises) {
    Enter("ada");
    Run("worship 12 2500");
    constexpr int display = 62802;
    auto isShown = [] { return XUIManager::SP().IsShow(display); };
    WayIn::Await("the display", isShown);
    SignOut();
    Enter("ada");
    WayIn::Await("the display again", isShown);
    Run("kill"); // which hides it for a moment
    // Hiding may last just a moment, so it is awaited together with the death; otherwise the next
    // wait could end on the display from before.
    WayIn::Await("his death", [&] { return XMainPlayer::Get()->IsDead() && !isShown(); });
    WayIn::Await("the display", isShown);
    WayIn::Await("his return", [] { return !XMainPlayer::Get()->IsDead() && !WayIn::Sees("ReliveUI"); });
    StepFor(1.5);
    EXPECT_TRUE(WidgetDriver::Text("ActorState/Body").starts_with("You have knelt for 00:0"));
    // The second tap must not ask for a second confirmation: the box is confirmed once, and the
    // display has to close.
    WidgetDriver::Tap("ActorState/End");
    WidgetDriver::Tap("ActorState/End");
    ASSERT_TRUE(StepUntil([] { return WayIn::Box().starts_with(Text(10007)); }));
    WayIn::ConfirmBox();
    WayIn::Await("its end", [] { return !XUIManager::SP().IsShow(display); });
}

// Both lists are opened from the bar. The dungeon can be entered at once, while the activity's
// button stays dead until the activity runs.
TEST_F(Activities, TheListsLeadIntoActivitiesAndDungeons) {
    Enter("ada");
    Run("level 16");
    WayIn::Await("his level", [] { return XMainPlayer::Get()->Level() == 16; });
    ASSERT_TRUE(Shows(EUIPanel::eActivityUI));
    WidgetDriver::Tap("ActivityUI/activity/arrow/btnlist/detail/grid12");
    ASSERT_TRUE(Shows(62801));
    EXPECT_EQ(WidgetDriver::Text("Dungeons/Detail/Name"), "Sunken Crypt");
    Heard heard(sandbox.game);
    WidgetDriver::Tap("Dungeons/Enter");
    WayIn::Await("the request", [&] { return !heard.All<CFuBenStartFuBen>().empty(); });
    // The request carries the dungeon's number, 1, which is not that of the place it leads to,
    // 3001.
    EXPECT_EQ(heard.All<CFuBenStartFuBen>()[0].fubenId, 1);
    AwaitPlace(3001);

    WayIn::Await("the bar", [] { return WidgetDriver::IsVisible("ActivityUI/activity/arrow/btnlist/detail/grid3"); });
    WidgetDriver::Tap("ActivityUI/activity/arrow/btnlist/detail/grid3");
    ASSERT_TRUE(Shows(62800));
    EXPECT_FALSE(WidgetDriver::Find("Activities/Enter").GetComponent<engine::Button>()->IsEnabled()) << "not yet";
    // The window stays open meanwhile, so its button has to follow the change of status by itself.
    Run("activity 1 1");
    WayIn::Await("its beginning",
                 [] { return WidgetDriver::Find("Activities/Enter").GetComponent<engine::Button>()->IsEnabled(); });
}

} // namespace

} // namespace client
