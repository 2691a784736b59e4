#include "tests/client/ui/GameTest.h"

namespace client {

// The window in which developers try out what windows are made of; an error in one of its scripts fails each test.
class WidgetsWindow : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Show, 61102);
        ASSERT_TRUE(Shows(61102));
    }
    static void Open(int page) {
        WidgetDriver::Tap("Widgets/Tabs/" + std::to_string(page));
        StepFor(0.1);
    }
    static std::string Text(const std::string& path) { return WidgetDriver::Text("Widgets/" + path); }
    static bool IsSeen(const std::string& path) { return WidgetDriver::IsVisible("Widgets/" + path); }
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

    WidgetDriver::Tap("Widgets/Page1/Levels/Popup");
    StepFor(0.3);
    WidgetDriver::Tap("Widgets/Page1/Levels/Popup/listpanel/listbg/20");
    EXPECT_EQ(Text("Page1/Levels/Popup/Label"), "Level 20 and above");
}

TEST_F(WidgetsWindow, ListsScrollAndShrink) {
    Open(2);
    EXPECT_EQ(WidgetDriver::Picture("Widgets/Tabs/2"), "row_on");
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
    WidgetDriver::Tap("Widgets/Page3/Frames/Front");
    EXPECT_FALSE(IsSeen("Page3/Frames/Frame3"));
    WidgetDriver::Tap("Widgets/Close");
    EXPECT_FALSE(XUIManager::SP().IsShow(61102));
}

TEST_F(WidgetsWindow, WhatMovesFollowsTheFinger) {
    Open(4);
    WidgetDriver::Press("Widgets/Page4/Stick/Stick");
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
    Color calm = WidgetDriver::ColorOf("Widgets/Page4/Blink/Heart");
    WidgetDriver::Tap("Widgets/Page4/Blink/Blink");
    EXPECT_NE(WidgetDriver::ColorOf("Widgets/Page4/Blink/Heart"), calm);
    StepFor(1.5);
    EXPECT_EQ(WidgetDriver::ColorOf("Widgets/Page4/Blink/Heart"), calm);
}

} // namespace client
