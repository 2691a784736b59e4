/*
 * Sends the server's messages and the matching events for countdowns, tips and waves, and checks
 * when their panels in the window of hints appear and go. The window is not opened beforehand in
 * the first two tests, as the message itself has to bring it.
 */
#include "client/protocol/Hear.h"
#include "protocol/ActivitySystem.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

// In the window of hints, which opens for them.
class HintPanels : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
    }
    static bool Sees(const std::string& part) { return WidgetDriver::IsVisible("SystemHit/" + part); }
    static std::string Text(const std::string& part) { return WidgetDriver::Text("SystemHit/" + part); }
};

TEST_F(HintPanels, TheCountdownWaitsForItsWindowAndCountsOnce) {
    // Static, so that the lambda needs no capture and the counter outlives the test's frame; it is
    // set to zero for repeated runs.
    static int s_skills;
    s_skills = 0;
    XEventManager::SP().AddHandler(Callback<void(int, Arguments)>([](int, Arguments) { ++s_skills; }),
                                   {EEvent::Skill_Hide});
    Send(EEvent::LostTip, 90, "Too early", "");
    // Replaces the 90 seconds sent just before. Its panel goes after 4 seconds, but Skill_Hide
    // follows at 5, and once, although two countdowns were sent.
    Hear<SActivitySystemLostGraveRefresLeftTime>::Tell(
        {.leftTime = 5, .tip = "Wave<br>in {0}", .addparam = "showicon"});
    ASSERT_TRUE(Shows(EUIPanel::eSystemHitUI));
    EXPECT_EQ(Text("refreshMonster/bglabel"), "Wave\nin 5");
    EXPECT_EQ(Text("refreshMonster/label"), "4");
    StepFor(2);
    EXPECT_EQ(Text("refreshMonster/label"), "2");
    StepFor(2);
    EXPECT_FALSE(Sees("refreshMonster"));
    EXPECT_EQ(s_skills, 0);
    StepFor(1);
    EXPECT_EQ(s_skills, 1);
}

TEST_F(HintPanels, TheLineBelowStaysThreeSecondsFromItsLastText) {
    Hear<SActivitySystemRefreshMonsterTip>::Tell({.tips = "north"});
    ASSERT_TRUE(Shows(EUIPanel::eSystemHitUI));
    StepFor(2);
    Send(EEvent::RefreshMonsterTip, "south");
    // Four seconds after "north" but two after "south", so the line still stands.
    StepFor(2);
    EXPECT_EQ(Text("RefreshMonsterBatch/TipLabel"), "south");
    StepFor(1.2);
    EXPECT_FALSE(Sees("RefreshMonsterBatch"));
}

TEST_F(HintPanels, AWaveShowsAlsoAfterAStoryHasHiddenAll) {
    OpenWindow(EUIPanel::eSystemHitUI);
    Send(EEvent::UI_Hide, EUIPanel::eSystemHitUI);
    Hear<SActivitySystemSendMonsterBatch>::Tell({.batch = 3});
    StepFor(0.1);
    EXPECT_TRUE(Sees("MonsterBatch"));
}

} // namespace

} // namespace client
