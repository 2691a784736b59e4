/*
 * Drives one window, page by page, the way a finger would: it taps, presses and types through
 * WidgetDriver, lets time pass, and reads the texts, pictures and positions that result. The
 * fixture opens window 61102 before each test, and the tests reach its widgets by paths that begin
 * with Widgets. Most of the answers are compared right after a tap, while whatever is animated or
 * loaded needs StepFor or StepUntil first.
 */
#include "tests/client/ui/GameTest.h"

namespace client {

// The window in which developers try out what windows are made of; an error in one of its scripts fails each test.
class WidgetsWindow : public GameTest {
protected:
    // The base has to be set up first, since OpenWindow relies on the world it prepares.
    void SetUp() override {
        GameTest::SetUp();
        OpenWindow(61102);
    }
    static void Open(int page) {
        WidgetDriver::Tap("Widgets/Tabs/" + std::to_string(page));
        StepFor(0.1);
    }
    static std::string Text(const std::string& path) { return WidgetDriver::Text("Widgets/" + path); }
    static bool IsSeen(const std::string& path) { return WidgetDriver::IsVisible("Widgets/" + path); }
    // The list folds by its vertical scale, so a height of 0 means closed even if the object is
    // still active.
    static bool IsUnfolded() { return WidgetDriver::Find("Widgets/Page1/Levels/Popup/listpanel").LocalScale().y > 0; }
};

TEST_F(WidgetsWindow, ChoicesAnswerTheFinger) {
    EXPECT_EQ(Text("Page1/Radio/Answer"), "Chosen: Sword");
    WidgetDriver::Tap("Widgets/Page1/Radio/Options/3");
    EXPECT_EQ(Text("Page1/Radio/Answer"), "Chosen: Staff");
    WidgetDriver::Tap("Widgets/Page1/Checks/Options/2");
    EXPECT_EQ(Text("Page1/Checks/Answer"), "Snow falls");
    WidgetDriver::Tap("Widgets/Page1/Checks/Options/2");
    EXPECT_EQ(Text("Page1/Checks/Answer"), "The sky is clear");
    WidgetDriver::Tap("Widgets/Page1/Pictures/Options/2");
    EXPECT_EQ(Text("Page1/Pictures/Answer"), "To the East");

    // Folding and unfolding take time: the waits of 0.3 seconds let the list reach its full or
    // zero height before an entry is tapped or the scale is read.
    WidgetDriver::Tap("Widgets/Page1/Levels/Popup");
    StepFor(0.3);
    WidgetDriver::Tap("Widgets/Page1/Levels/Popup/listpanel/listbg/20");
    EXPECT_EQ(Text("Page1/Levels/Popup/Label"), "Lv.20 and above");
    StepFor(0.3);
    EXPECT_FALSE(IsUnfolded()) << "it folds by itself";
    WidgetDriver::Tap("Widgets/Page1/Levels/Popup");
    StepFor(0.3);
    EXPECT_TRUE(IsUnfolded());
    WidgetDriver::Tap("Widgets/Page1/Radio/Options/1");
    StepFor(0.3);
    EXPECT_FALSE(IsUnfolded()) << "a tap beside it folds it, too";
}

TEST_F(WidgetsWindow, ListsScrollAndShrink) {
    Open(2);
    EXPECT_EQ(WidgetDriver::Picture("Widgets/Tabs/2"), "row_on");
    // The arrows show whether there is more in that direction. At the start nothing lies before,
    // in the middle both are seen, and a list cut down to three entries needs neither.
    EXPECT_FALSE(IsSeen("Page2/Players/Entries/Before"));
    WidgetDriver::Tap("Widgets/Page2/Players/Entries/After");
    StepFor(1);
    EXPECT_TRUE(IsSeen("Page2/Players/Entries/Before"));
    EXPECT_TRUE(IsSeen("Page2/Players/Entries/After"));
    WidgetDriver::Tap("Widgets/Page2/Players/Count3");
    StepFor(0.1);
    EXPECT_FALSE(IsSeen("Page2/Players/Entries/Before") || IsSeen("Page2/Players/Entries/After"));
    WidgetDriver::Tap("Widgets/Page2/Items/Each");
    StepFor(1.5);
    EXPECT_TRUE(IsSeen("Page2/Items/Table/5"));
}

TEST_F(WidgetsWindow, FramesComeToTheFront) {
    Open(3);
    WidgetDriver::Tap("Widgets/Page3/Frames/Open");
    StepFor(0.1);
    WidgetDriver::Tap("Widgets/Page3/Frames/Frame1/Tab");
    StepFor(0.1);
    WidgetDriver::Tap("Widgets/Page3/Frames/Frame1/Close");
    EXPECT_FALSE(IsSeen("Page3/Frames/Frame1"));
    // Frame1 is closed by now, so the button acts on the next in front, which is Frame3.
    WidgetDriver::Tap("Widgets/Page3/Frames/Front");
    EXPECT_FALSE(IsSeen("Page3/Frames/Frame3"));
    WidgetDriver::Tap("Widgets/Close");
    EXPECT_FALSE(XUIManager::SP().IsShow(61102));
}

TEST_F(WidgetsWindow, WhatMovesFollowsTheFinger) {
    Open(4);
    WidgetDriver::Press("Widgets/Page4/Stick/Stick");
    // The axis reads 100 for a move that names 200, and pointing right counts as 90 degrees, not
    // 0.
    WidgetDriver::Move({200, 0});
    StepFor(0.1);
    EXPECT_EQ(Text("Page4/Stick/Axis"), "100 right, 0 up");
    EXPECT_EQ(Text("Page4/Stick/Angle"), "90 degrees");
    WidgetDriver::Release();

    for (int i = 0; i < 5; ++i) {
        WidgetDriver::Tap("Widgets/Page4/Messages/Say");
        WidgetDriver::Tap("Widgets/Page4/Chat/Write");
    }
    StepFor(0.2);
    EXPECT_TRUE(IsSeen("Page4/Messages/Line1") && IsSeen("Page4/Messages/Line2") && IsSeen("Page4/Messages/Line3"));
    EXPECT_EQ(WidgetDriver::Find("Widgets/Page4/Chat/View/Content/Rows").ChildCount(), 5);
    WidgetDriver::Tap("Widgets/Page4/Map/Pages/worldmapshow/area-btn");
    EXPECT_EQ(Text("Page4/Map/Pages/Container/Words"), "Willowford");
    // The resting colour is taken before the tap, because the heart changes at once and has to
    // return to exactly this colour.
    Color calm = WidgetDriver::ColorOf("Widgets/Page4/Blink/Heart");
    WidgetDriver::Tap("Widgets/Page4/Blink/Blink");
    EXPECT_NE(WidgetDriver::ColorOf("Widgets/Page4/Blink/Heart"), calm);
    StepFor(1.5);
    EXPECT_EQ(WidgetDriver::ColorOf("Widgets/Page4/Blink/Heart"), calm);
}

TEST_F(WidgetsWindow, ScriptsDriveTheClient) {
    Open(5);
    WidgetDriver::Tap("Widgets/Page5/Questions/Two");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    // The question is still open, so the script must not have received an answer yet; it comes
    // with the button of the box.
    EXPECT_EQ(Text("Page5/Questions/Answer"), "");
    WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    EXPECT_EQ(Text("Page5/Questions/Answer"), "You stay");

    WidgetDriver::Tap("Widgets/Page5/Bars/Run");
    StepFor(2);
    EXPECT_EQ(Text("Page5/Bars/Answer"), "60 of 100");
    WidgetDriver::Tap("Widgets/Page5/Turns/Turn");
    StepFor(0.5);
    // Angles may be reported as 270 or as -90. std::remainder brings both to -90, as 270 - 360 =
    // -90.
    EXPECT_NEAR(std::remainder(WidgetDriver::Find("Widgets/Page5/Turns/Sword").LocalEuler().z, 360), -90, 0.1f);
    WidgetDriver::Tap("Widgets/Page5/Bits/Left");
    WidgetDriver::Tap("Widgets/Page5/Bits/Invert");
    // Inverting all bits of n gives -n - 1, so -3 is what becomes of 2.
    EXPECT_EQ(Text("Page5/Bits/Number"), "-3");
    for (const char* button : {"Grow", "Vanish", "Grow"})
        WidgetDriver::Tap(std::string("Widgets/Page5/Effects/") + button);
    EXPECT_EQ(WidgetDriver::Find("Widgets/Page5/Effects/Fountain").LocalScale(), Vector3(1));

    WidgetDriver::Tap("Widgets/Page5/Gifts/Order");
    EXPECT_FALSE(world.log.Has("GetPhpProductFilepath")) << "the shop is closed";
    WidgetDriver::Tap("Widgets/Page5/Gifts/Open");
    WidgetDriver::Tap("Widgets/Page5/Gifts/Order");
    // The order is finished some frames after the tap, so the test waits for its line in the log.
    EXPECT_TRUE(StepUntil([this] { return world.log.Has("ReqOrder  data is finish"); }));
    WidgetDriver::Tap("Widgets/Page5/Gifts/Open");
}

TEST_F(WidgetsWindow, ABoardFollowsItsFigure) {
    Open(6);
    ASSERT_TRUE(IsSeen("Page6/Boards/Board/Name"));
    // The board's place on the screen is worked out from its figure, so a turning camera moves it
    // left and, 11 seconds on, has hidden its name.
    float before = WidgetDriver::Find("Widgets/Page6/Boards/Board").LocalPosition().x;
    StepFor(1);
    EXPECT_LT(WidgetDriver::Find("Widgets/Page6/Boards/Board").LocalPosition().x, before - 20) << "the camera turns";
    StepFor(10);
    EXPECT_FALSE(IsSeen("Page6/Boards/Board/Name")) << "behind the camera";
    WidgetDriver::Tap("Widgets/Close");
    EXPECT_TRUE(XUIManager::SP().IsShow(workbench)) << "what it had hidden is back";
}

TEST_F(WidgetsWindow, TextsWithFacesAndTags) {
    // The fixture has opened 61102 already; it makes way for the window with the tagged texts.
    Send(EEvent::UI_Destory, 61102);
    OpenWindow(62290);
    WidgetDriver::Tap("Tags/Text/Parts/Link");
    EXPECT_EQ(WidgetDriver::Text("Tags/Answer"), "Mira, Willowford, 7");
    WidgetDriver::Type("Tags/Input", "<labelclick=Anew>%14000001");
    WidgetDriver::Tap("Tags/Show");
    StepFor(0.1);
    WidgetDriver::Tap("Tags/Text/Parts/Link");
    EXPECT_EQ(WidgetDriver::Text("Tags/Answer"), "Anew");
}

} // namespace client
