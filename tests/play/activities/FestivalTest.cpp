// The festival, as players find it: its button, what its parts bring, and the arrow that leads there.
#include "client/features/achievements/XAchieveManager.h"
#include "client/items/XItemManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/inputs/Button.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Plays the festival through commands that set its day or add deeds, then taps widgets and waits
// until the client shows the outcome. The fixture signs in as ada and needs the activity panel up
// before a test begins. The window opens through the festival's button, so the tests await that
// button before they call Open. Signing out and in again shows what lasts and what is dropped.
constexpr int window = 62880, potion = 40001;
constexpr const char* button = "ActivityUI/activity/arrow/btnlist/detail/grid22";
constexpr const char* arrow = "Pointer"; // of its effect

class FestivalTest : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        ASSERT_TRUE(Shows(EUIPanel::eActivityUI));
    }
    // The window counts days 1 to 7; the tests use 0 for no festival and 8 for one that has ended.
    void Hold(int day) { Run("festival " + std::to_string(day)); }
    static bool HasButton() { return WidgetDriver::IsVisible(button); }
    // A failed assertion here leaves just this function, and the test that called it goes on.
    static void Open() {
        WidgetDriver::Tap(button);
        ASSERT_TRUE(Shows(window));
    }
    static bool IsLit(int dot) { return XIconTipManager::SP().GetIconTipBy(dot)->GetRef() > 0; }
    static bool CanClaim() { return WidgetDriver::Find("Festival/Claim").GetComponent<Button>()->IsEnabled(); }
};

TEST_F(FestivalTest, WhatIsReachedWaitsUntilItIsClaimed) {
    EXPECT_FALSE(HasButton());
    Hold(2);
    WayIn::Await("its button", HasButton);
    Open();
    EXPECT_EQ(WidgetDriver::Text("Festival/Day"), "Day 2 of 7");
    EXPECT_EQ(WidgetDriver::Text("Festival/Chosen/State"), "Slimes to go: 10");
    EXPECT_FALSE(CanClaim());
    Run("spawn 101");
    // The command is repeated until it returns empty text, since the slime may not be there at the
    // first try.
    WayIn::Await("the slime", [this] { return Run("hurt Meadow 9999").empty(); });
    WayIn::Await("it counts", [] { return WidgetDriver::Text("Festival/Chosen/State") == "Slimes to go: 9"; });
    WidgetDriver::Tap("Festival/Parts/Part3");
    EXPECT_EQ(WidgetDriver::Text("Festival/Chosen/State"), "From day 5");
    // The claim below works on the chosen part, so the choice has to return to the first.
    WidgetDriver::Tap("Festival/Parts/Part1");

    // The goal began at 10, so ten deeds reach it whether or not the slime counts with them.
    Run("deeds 2880 10");
    WayIn::Await("its dot", [] { return IsLit(tagIconTip::enSpring); });
    Hold(4); // this part is over, but he has earned it
    // The claim must be judged on day 4, so the new day has to arrive first.
    WayIn::Await("the day", [] { return WidgetDriver::Text("Festival/Day") == "Day 4 of 7"; });
    ASSERT_TRUE(CanClaim());
    int before = CountOf(potion);
    WidgetDriver::Tap("Festival/Claim");
    WayIn::Await("his potions", [before] { return CountOf(potion) == before + 10; });
    WayIn::Await("no dot", [] { return !IsLit(tagIconTip::enSpring); });
    EXPECT_FALSE(CanClaim());

    Hold(8);
    WayIn::Await("its end", [] { return !HasButton(); });
    EXPECT_TRUE(WidgetDriver::IsVisible("Festival/Closed"));
}

TEST_F(FestivalTest, ItsDotShinesAgainAfterTheNextSignIn) {
    Hold(1);
    Run("deeds 2880 10");
    WayIn::Await("its dot", [] { return IsLit(tagIconTip::enSpring); });
    XLogicWorld::SP().ReStartAccount();
    WayIn::AwaitLogin();
    Enter("ada");
    WayIn::Await("the dot again", [] { return IsLit(tagIconTip::enSpring); });
    EXPECT_TRUE(HasButton());

    XLogicWorld::SP().ReStartAccount();
    WayIn::AwaitLogin();
    Hold(0);
    Enter("ada");
    // A panel that isn't up yet would hide the button too, and the next check would prove nothing.
    ASSERT_TRUE(Shows(EUIPanel::eActivityUI));
    EXPECT_FALSE(HasButton());
}

TEST_F(FestivalTest, AnArrowLeadsToTheGateAndEndsWithThePlace) {
    auto askTheWay = [] {
        WayIn::Await("its button", HasButton);
        Open();
        WidgetDriver::Tap("Festival/Way");
        WayIn::Await("the arrow", [] { return SceneObject::FindActive(arrow) != nullptr; });
    };
    Hold(1);
    askTheWay();
    XLogicWorld::SP().ReStartAccount();
    WayIn::AwaitLogin();
    Enter("ada");
    StepFor(0.5);
    EXPECT_FALSE(SceneObject::FindActive(arrow)) << "he hasn't asked since he came";

    askTheWay();
    StepFor(0.5);
    // The arrow outlasts half a second here, so its end below comes from the change of place.
    EXPECT_TRUE(SceneObject::FindActive(arrow));
    Go("1002");
    StepFor(0.2);
    EXPECT_FALSE(SceneObject::FindActive(arrow));
}

} // namespace

} // namespace client
