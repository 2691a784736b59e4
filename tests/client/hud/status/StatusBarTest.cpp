/*
 * Sends the status bar's events and reads what its widgets show: experience, waiting tips, the
 * time left for a gift, the clock, the digging hint, the progress of work and the automatic modes.
 * Some tests also set the server's time, the scene or the bag first, as the bar draws on them
 * besides the event. The bar slides and counts with time, so most values are read after a step.
 */
#include "client/core/time/CMiniDateTime.h"
#include "client/core/time/DateTime.h"
#include "client/hud/status/XUTStatus.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XFuBenManger.h"
#include "client/world/scene/XSceneManager.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

class StatusBar : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        OpenWindow(EUIPanel::eStatusUI);
    }

    static void SetExp(uint64_t exp, uint64_t most) { Send(EEvent::Attr_Exp, XMainPlayer::Get(), exp, most); }
    static float Bar() { return WidgetDriver::Find("Status/exp/expbar_bg").GetComponent<ProgressBar>()->Value(); }
    static int Tens() {
        SceneObject& tens = WidgetDriver::Find("Status/exp/expbar_bg/point1");
        // Children that are inactive stay in the tree, so it is the active ones that count.
        return static_cast<int>(std::ranges::count_if(tens.Children(), &SceneObject::IsActiveInTree));
    }
    static bool Sees(const std::string& part) { return WidgetDriver::IsVisible("Status/" + part); }
    static constexpr const char* work = "gather/slider";
};

TEST_F(StatusBar, ExperienceIsCountedInTens) {
    // The text may go beyond 100%, but the bar and its tens stop at full: 150 of 100 gives "EXP
    // 150%", 1 and 10. Tens are rounded down, so 55% lights 5. With 0 as the most, it counts as
    // full instead of dividing by zero.
    const struct {
        uint64_t exp, most;
        const char* text;
        float share;
        int tens;
    } cases[] = {
        {55, 100, "EXP 55%", 0.55f, 5}, {100, 100, "EXP 100%", 1, 10}, {30, 100, "EXP 30%", 0.3f, 3},
        {150, 100, "EXP 150%", 1, 10},  {0, 100, "EXP 0%", 0, 0},      {7, 0, "EXP 100%", 1, 10},
    };
    for (const auto& expected : cases) {
        SetExp(expected.exp, expected.most);
        // The bar slides to its value, so it needs time to arrive.
        StepFor(0.5);
        EXPECT_EQ(WidgetDriver::Text("Status/exp/exp_label"), expected.text);
        EXPECT_FLOAT_EQ(Bar(), expected.share) << expected.text;
        EXPECT_EQ(Tens(), expected.tens) << expected.text;
    }
    // Without the main player as its owner the event changes nothing, and the last case's text
    // stays.
    Send(EEvent::Attr_Exp, nullptr, 1ul, 2ul); // somebody else's
    EXPECT_EQ(WidgetDriver::Text("Status/exp/exp_label"), "EXP 100%");
}

TEST_F(StatusBar, ANewLevelEndsTheSlideOfTheLast) {
    SetExp(90, 100);
    StepFor(0.1);
    // Comes while the bar still slides towards 0.9. If that slide went on, it would overwrite the
    // 0 of the new level.
    SetExp(0, 200);
    StepFor(0.5);
    EXPECT_EQ(Bar(), 0);
    EXPECT_EQ(Tens(), 0);
}

TEST_F(StatusBar, TipsWaitForTheOldest) {
    Send(EEvent::MedicalMainTip, 1);
    Send(EEvent::New_Member_Join, true);
    // A tip that is already there is not queued twice, or the tap below would bring it up again
    // instead of the next one.
    Send(EEvent::MedicalMainTip, 1);
    Send(EEvent::MiningTip, 1);
    // Takes the waiting tip out of the queue, so mining follows directly.
    Send(EEvent::New_Member_Join, false); // nobody has seen it yet
    EXPECT_TRUE(Sees("MedicinalTip"));
    EXPECT_FALSE(Sees("MiningTip"));
    WidgetDriver::Tap("Status/MedicinalTip");
    EXPECT_FALSE(Sees("MedicinalTip"));
    EXPECT_FALSE(Sees("GuildWelcomeTip"));
    EXPECT_TRUE(Sees("MiningTip"));
    Send(EEvent::TeamTip, true);
    EXPECT_TRUE(Sees("ApplyJoinTeam")) << "these don't wait";
    WidgetDriver::Tap("Status/MiningTip");
    Send(EEvent::MedicalMainTip, 1);
    EXPECT_TRUE(Sees("MedicinalTip")) << "and nobody waits for them";
}

TEST_F(StatusBar, TipsThatComeWhileThereIsNoBarAreSeenLater) {
    Send(EEvent::UI_Destory, EUIPanel::eStatusUI);
    StepFor(0.1);
    Send(EEvent::MiningTip, 1);
    // Unlike the tip, work that begins without a bar is not kept, even though its 60 seconds are
    // far from over.
    Send(EEvent::Show_Gather, true, 60.0f);
    OpenWindow(EUIPanel::eStatusUI);
    EXPECT_TRUE(Sees("MiningTip"));
    EXPECT_FALSE(Sees(work)) << "that will be over";
}

TEST_F(StatusBar, AGiftCountsDownUntilItIsTooLate) {
    constexpr uint16_t sealedChest = 41007;
    constexpr uint64_t number = 7;
    auto chest = std::make_shared<XUserItem>(sealedChest);
    // The event names the chest by this number, not by its place in the bag.
    chest->series = number;
    constexpr int64_t now = 1'800'000'000;
    GlobalData::SetG_ServerTime(now);
    // An item's time counts from the moment that an empty CMiniDateTime decodes to, so that is
    // subtracted first. 3690 seconds remain, 61 and a half minutes, which read as 01:01; a minute
    // later 3630 are left and read as 01:00.
    chest->time = static_cast<uint32_t>(now - static_cast<int64_t>(CMiniDateTime().decode().UnixTime())) + 3690;
    ask::ownItems()->SetItem(XItemManager::Bag, 0, chest);
    Send(EEvent::GiftStatusInfoShow, 1, number);
    StepFor(0.1);
    EXPECT_EQ(WidgetDriver::Text("Status/GiftTip"), "01:01");
    StepFor(60);
    EXPECT_EQ(WidgetDriver::Text("Status/GiftTip"), "01:00");
    // The bag holds this same object, so the bar sees the change. 30 seconds remain, and the next
    // minute uses them up.
    chest->time -= 3600;
    StepFor(60);
    EXPECT_FALSE(Sees("GiftTip"));
}

TEST_F(StatusBar, TheClockChangesWithTheMinute) {
    DateTime begin = DateTime::Local(2026, 5, 4, 15, 7, 58);
    GlobalData::SetG_ServerTime(static_cast<int64_t>(begin.UnixTime()));
    // Hiding and showing makes the bar read the new server time at once, not at its next change of
    // minute.
    Send(EEvent::UI_Hide, EUIPanel::eStatusUI);
    Send(EEvent::UI_Show, EUIPanel::eStatusUI);
    for (const char* expected : {"PM 15:07", "PM 15:08", "PM 15:09"}) {
        EXPECT_EQ(WidgetDriver::Text("Status/systeminfo/time"), expected);
        // From 15:07:58, 3 seconds lead to 15:08:01 and 60 more to 15:09:01. The string is there
        // to compare the text and not the pointers.
        StepFor(expected == std::string("PM 15:07") ? 3 : 60);
    }
}

TEST_F(StatusBar, OneDigsInOnePlaceOnly) {
    const struct {
        int scene, dungeon;
        bool flag, isSeen;
    } cases[] = {{18, 0, true, true}, {17, 0, false, false}, {17, 0, true, false}, {18, 3, true, false}};
    // The hint needs the flag, scene 18 and no dungeon together; each later case breaks at least
    // one of them.
    for (const auto& expected : cases) {
        XSceneManager::SP().LoadedSceneId = expected.scene;
        XFuBenManger::SP().FubenId = expected.dungeon;
        Send(EEvent::ToDigMineTip, expected.flag);
        EXPECT_EQ(Sees("ToDigMineTip"), expected.isSeen) << expected.scene << " " << expected.dungeon;
    }
    XFuBenManger::SP().FubenId = 0;
    // No flag is sent again: the true one of the last case is remembered and looked at anew once a
    // scene has loaded, now without a dungeon.
    Send(EEvent::Scene_LoadDone, 1003);
    EXPECT_TRUE(Sees("ToDigMineTip"));
    StepFor(0.5); // other windows come with a scene
}

TEST_F(StatusBar, WorkEndsWithItsOwnCallback) {
    std::string ended;
    // Each callback adds its letter, so the string tells which ones ran and in what order. The
    // name is copied, as the parameter is gone by the time the callback runs.
    auto end = [&ended](char name) { return Callback<void()>([&ended, name] { ended += name; }); };
    Callback<void()> next = [&] {
        ended += 'n';
        Send(EEvent::Show_Gather, true, 1.0f, "Digging", false, end('o'));
    };
    Send(EEvent::Show_Gather, true, 1.0f, "Picking", false, end('a'));
    EXPECT_EQ(WidgetDriver::Text("Status/gather/slider/label"), "Picking");
    StepFor(0.5);
    EXPECT_NEAR(WidgetDriver::Find("Status/gather/slider").GetComponent<ProgressBar>()->Value(), 0.5f, 0.05f);
    Send(EEvent::Show_Gather, false, 0.0f); // broken off
    // Breaking off must drop the callback 'a' as well. This work brings none, so the string has to
    // stay empty even when it completes.
    Send(EEvent::Show_Gather, true, 1.0f);
    EXPECT_EQ(WidgetDriver::Text("Status/gather/slider/label"), "Gathering");
    StepFor(1.1);
    EXPECT_EQ(ended, "");
    EXPECT_FALSE(Sees(work));

    Send(EEvent::Show_Gather, true, 1.0f, "", false, next);
    StepFor(1.1);
    EXPECT_EQ(ended, "n");
    // The callback has started new work from within, so ending the old one must not hide the bar
    // or lose 'o'.
    EXPECT_TRUE(Sees(work));
    StepFor(1.1);
    EXPECT_EQ(ended, "no");

    ended.clear();
    // With true the work repeats: rounds of half a second end at 0.5 and 1.0, and the third would
    // end after the 1.3 seconds.
    Send(EEvent::Show_Gather, true, 0.5f, "", true, end('r'));
    StepFor(1.3);
    EXPECT_EQ(ended, "rr") << "again and again";
}

TEST_F(StatusBar, WhoFightsByHimselfIsNotOnHisWay) {
    Send(EEvent::Show_AutoPath, true);
    EXPECT_EQ(WidgetDriver::Text("Status/autopath/Label"), "On the way");
    Send(EEvent::Show_AutoFight, "True");
    // Nobody has ended the path; the fight alone covers its label.
    EXPECT_FALSE(Sees("autopath/Label"));
    EXPECT_TRUE(Sees("autofight/Label"));
    // The event carries a string, and "yes" doesn't count as true, so it switches the label off.
    Send(EEvent::Show_AutoFight, "yes");
    EXPECT_FALSE(Sees("autofight/Label"));
}

} // namespace

} // namespace client
