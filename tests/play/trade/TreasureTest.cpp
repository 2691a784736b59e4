// Maps lead to treasure, and digging takes a while.
#include "client/slots/ItemFunc.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XMainPlayerAutoMove.h"
#include "protocol/Bag.h"
#include "protocol/Misc.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Follows a treasure map from the question to the digging, and checks the progress bar that stops
// a walking player. UseMap goes through the client's own use of the item, while Tell sends a place
// straight to the client, so that near and far can be tried with exact numbers. Whether he digs at
// once or is asked first depends on the scene and the distance.
constexpr int village = 1003, fields = 2001;

class Treasure : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    static int Maps() { return CountOf(GlobalData::DigTreasureItemID); }
    // Leaves the box open, so the caller must confirm or cancel it before the next question.
    static std::string UseMap() {
        ItemFunc::UseItem(XMainPlayer::Get()->ItemManager().GetItemByID(GlobalData::DigTreasureItemID), 1);
        WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
        return WayIn::Box();
    }
    void Tell(int place, int x, int z) {
        sandbox.game.Visitors().front()->Send(SMiscSendDigTreasurePlace{.sceneID = place, .xPos = x, .yPos = z});
    }
};

TEST_F(Treasure, AMapLeadsThroughTheGateToWhereHeDigs) {
    Run("give 10084 2");
    WayIn::Await("the maps", [] { return Maps() == 2; });
    EXPECT_EQ(UseMap(), "The map shows a place in Amber Fields. Go there?");
    WayIn::ConfirmBox();
    // One confirmation is enough: the way, the gate and the digging follow by themselves, and one
    // map is used up.
    WayIn::Await("the treasure", [] { return Maps() == 1; });
    EXPECT_EQ(XSceneManager::SP().LoadedSceneId, fields);
    EXPECT_FALSE(GlobalData::isFindTreasure);

    // The next one he would rather not follow, until he stands there by chance.
    EXPECT_EQ(UseMap(), "The map shows a place in Willowford. Go there?");
    WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    WayIn::Await("no question", [] { return WayIn::Box().empty(); });
    Vector3 here = XMainPlayer::Get()->Position();
    auto x = static_cast<int>(here.x), z = static_cast<int>(here.z);
    Heard heard(sandbox.game);
    // His own coordinates but another scene, so he is still asked.
    Tell(village, x, z);
    WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
    WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    WayIn::Await("no question", [] { return WayIn::Box().empty(); });
    Tell(fields, x + 4, z);
    WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
    WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    WayIn::Await("no question", [] { return WayIn::Box().empty(); });
    EXPECT_TRUE(heard.All<CBagSendUseItem>().empty());
    // 4 along one axis was too far and brought a question; 3 along both is near enough, and he
    // digs unasked, once.
    Tell(fields, x + 3, z - 3);
    WayIn::Await("his wish to dig", [&] { return !heard.All<CBagSendUseItem>().empty(); });
    EXPECT_EQ(heard.All<CBagSendUseItem>().size(), 1u);
}

TEST_F(Treasure, WhatTakesAWhileStopsHimAndIsBrokenOffByTheStick) {
    constexpr const char* bar = "Status/returnCity/slider";
    Heard heard(sandbox.game);
    auto brokenOff = [&] { return heard.All<CMiscLoadProgressDialogFail>().size(); };
    XMainPlayer& player = *XMainPlayer::Get();
    // Sets him walking first, so that the bar has something to stop. A failed ASSERT in here
    // leaves only this lambda, not the test.
    auto begin = [&] {
        ASSERT_TRUE(player.AutoMoveTo(player.Position() + Vector3(12, 0, 0)));
        StepFor(0.5);
        ASSERT_TRUE(XMainPlayerAutoMove::SP().m_isMoving);
        Run("progress 3 Thinking");
        WayIn::Await("the bar", [=] { return WayIn::Sees(bar); });
        EXPECT_FALSE(XMainPlayerAutoMove::SP().m_isMoving);
    };
    begin();
    double start = Frame::Time();
    WayIn::Await("its end", [=] { return !WayIn::Sees(bar); });
    EXPECT_NEAR(Frame::Time() - start, 2.5, 0.2);
    // A bar that runs to its end must not be reported as broken off.
    EXPECT_EQ(brokenOff(), 0u);

    begin();
    WidgetDriver::Drag("JoyStickUI/stick", {40, 0});
    WayIn::Await("the end", [&] { return brokenOff() > 0; });
    StepFor(0.5);
    EXPECT_EQ(brokenOff(), 1u);
    EXPECT_FALSE(WayIn::Sees(bar));
}

} // namespace

} // namespace client
