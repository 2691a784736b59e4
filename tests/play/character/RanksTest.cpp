// The player rises in rank: what he needs, the dot that tells him when, and where his new rank shows.
#include "client/hud/boards/XPlayerHead.h"
#include "client/items/XEquipManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Touxian.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

// Lets the player rise in rank and follows the rise from the bag to every place that shows it. A
// rise needs battle power and a set of items; the fixture sees to the power first, so that a test
// can decide by its gifts what is still lacking. The dot and the open page are then expected to
// follow the bag by themselves. Where something is missing, the client has to say so without
// asking the server.
constexpr int stone = 10078, starIron = 41003, potion = 40001;
constexpr int page = 2;
const std::string costs = "Touxian/botton/grid/";

bool IsDotLit() {
    return XIconTipManager::SP().GetIconTipBy(tagIconTip::enTouxianUp)->GetRef() > 0;
}

class Ranks : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        Run("level 10");
        // Waits for the client's value, because the power follows the level with a delay. Without
        // it the first test could find the dot dark for lack of power, not of items.
        WayIn::Await("his strength", [] { return XMainPlayer::Get()->BattlePower() > 500; });
    }
    void SetRank(int rank) {
        Run(fmt::format("rank {}", rank));
        WayIn::Await("his rank", [rank] { return XMainPlayer::Get()->TouxianId() == rank; });
    }
    static void Open() {
        // The page is chosen before the window opens, so that it opens on the ranks.
        XEquipManager::SP().SetRolePropPage(page);
        OpenWindow(EUIPanel::eRolePropUI);
        StepFor(0.5);
    }
};

TEST_F(Ranks, TheDotWaitsForTheLastThingAndTheRiseShowsEverywhere) {
    SetRank(1);
    Give(stone, 5);
    Give(starIron);
    // He has one of the two star irons here, so the dot must stay dark. The pause gives it the
    // time to light wrongly.
    StepFor(2);
    EXPECT_FALSE(IsDotLit());
    Give(potion);
    Give(starIron);
    WayIn::Await("the dot", IsDotLit);

    Open();
    EXPECT_EQ(WidgetDriver::Picture("Touxian/top/now/Sprite"), "rank_1");
    EXPECT_EQ(WidgetDriver::Text(costs + "item1/count"), "5/5");
    EXPECT_EQ(WidgetDriver::Text(costs + "item2/count"), "2/2");
    WidgetDriver::Tap("Touxian/upbtn");
    WayIn::Await("the second rank", [] { return WidgetDriver::Picture("Touxian/top/now/Sprite") == "rank_2"; });
    StepFor(0.1);
    // The rise has used up both irons, and the next rank asks for 4.
    EXPECT_EQ(WidgetDriver::Text(costs + "item2/count"), "0/4");
    EXPECT_EQ(WidgetDriver::Picture("RolePropUI/RootWin/EquipPanel/attr/touxian"), "rank_2");
    // The board over his head is a separate object outside the window, so it is checked on its
    // own.
    SceneObject& head = XMainPlayer::Get()->Head()->Owner();
    EXPECT_EQ(head.Find("BeyondMainUI/Touxian")->GetComponentBelow<Sprite>(true)->PictureName(), "rank_2");
    WayIn::Await("the dot's end", [] { return !IsDotLit(); });
    Give(starIron);
    StepFor(0.1);
    EXPECT_EQ(WidgetDriver::Text(costs + "item2/count"), "1/4") << "the open page follows the bag";
}

TEST_F(Ranks, WhatIsMissingIsToldAndNothingIsAsked) {
    ToldNotices told;
    SetRank(2);
    Open();
    Heard heard(sandbox.game);
    // Old notices are forgotten before the tap, so an empty text means that this tap raised none.
    auto expect = [&](const std::string& text) {
        told.Forget();
        WidgetDriver::Tap("Touxian/upbtn");
        EXPECT_EQ(told.Last(), text);
    };
    expect("You need more power to rise.");
    // Now the power suffices and only the items are lacking. In that case no notice comes, but the
    // window that tells where to get them.
    Run("level 60");
    WayIn::Await("his strength", [] { return XMainPlayer::Get()->BattlePower() > 2000; });
    expect("");
    ASSERT_TRUE(Shows(EUIPanel::eNewGetWayUI)) << "how to get what he lacks";
    Send(EEvent::UI_Hide, EUIPanel::eNewGetWayUI);
    // At the top there is neither a next rank nor a price, so both have to vanish from the open
    // page.
    SetRank(6);
    StepFor(0.1);
    EXPECT_TRUE(WidgetDriver::IsVisible("Touxian/top/dingji"));
    EXPECT_FALSE(WidgetDriver::IsVisible("Touxian/top/next"));
    EXPECT_FALSE(WidgetDriver::IsVisible("Touxian/botton/grid"));
    expect("There is no higher rank.");
    // Leaves time for a late request. The count then covers all three taps.
    StepFor(0.5);
    EXPECT_EQ(heard.All<CTouxianUpTouxian>().size(), 0u);
}

TEST_F(Ranks, TheFirstOneComesWithTheFirstLook) {
    // No command gives him a rank here: opening the page alone takes him from 0 to 1.
    EXPECT_EQ(XMainPlayer::Get()->TouxianId(), 0);
    Open();
    WayIn::Await("his first rank", [] { return WidgetDriver::Picture("Touxian/top/now/Sprite") == "rank_1"; });
}

} // namespace

} // namespace client
