// The status bar and the player's own panel while somebody plays.
#include "client/core/time/DateTime.h"
#include "tests/play/Play.h"

namespace client {

namespace {

TEST_F(Play, TheStatusBarTellsHowSlowTheLineIs) {
    constexpr const char* label = "Status/systeminfo/qiangdu";
    Enter("ada");
    // The label is empty before the first answer, and stoi throws on an empty text.
    WayIn::Await("an answer", [] { return !WidgetDriver::Text(label).empty(); });
    auto shown = [] { return std::stoi(WidgetDriver::Text(label)); };
    EXPECT_LT(shown(), 550);
    Run("lag 600");
    WayIn::Await("a slower one", [&] { return shown() >= 550; });
    EXPECT_LT(shown(), 1500) << "a busy machine adds a little";
    // The number has a ceiling: a lag of 20000 is shown as 1996ms. The whole text of the Label is
    // compared here, with its colour tag.
    Run("lag 20000");
    StepFor(30);
    EXPECT_EQ(WidgetDriver::Find(label).GetComponent<Label>()->Text(), "[C80000]1996ms");
}

TEST_F(Play, TheStatusBarTellsTheTime) {
    Enter("ada");
    std::string shown = WidgetDriver::Text("Status/systeminfo/time");
    // The text has no seconds, so it may change between reading and comparing. Read at 12:00:01,
    // it fits 11:59 (two seconds back) or 12:00 (two seconds on).
    auto near = [](double seconds) { return DateTime::Now().AddSeconds(seconds).ToText("t\\M HH:mm"); };
    EXPECT_TRUE(shown == near(-2) || shown == near(2)) << shown; // a minute may just begin
}

TEST_F(Play, HisPanelCountsTheCoinsThatShopsTake) {
    Enter("ada");
    // The two kinds are given different amounts, so that a mix-up shows: the bound ones alone
    // would be 21, and both together 321.
    Run("money bound-coins 21");
    Run("money coins 300");
    WayIn::Await("them", [] { return WidgetDriver::Text("MainPlayerInfo/Silver") == "300"; });
}

TEST_F(Play, HisPanelShowsTheHeadOfHisClass) {
    Enter("ada");
    // The picture is named after the class with 01 behind it: class 2 has 201.
    std::string head = std::to_string(XMainPlayer::Get()->Vocation) + "01";
    WayIn::Await("it", [&head] { return WidgetDriver::Picture("MainPlayerInfo/RoleHeadTex/Icon") == head; });
}

} // namespace

} // namespace client
