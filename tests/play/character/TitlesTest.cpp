// The player's titles: the card that grants one, wearing it, and how long it lasts.
#include <gmock/gmock.h>

#include "client/features/character/titles/XTitleManager.h"
#include "client/items/XEquipManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/Sprite.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Follows titles from the card in the bag to the name over his head, and to the end of those that
// last for a time. Cards and titles come by command, and the window has to show both in one list:
// a card that can be used, or a title that can be worn. The dot depends on cards that wait in the
// bag. Rows are found by path and told apart by their pictures and by whether their Tick is there.
constexpr int deed = 41009, wolfSlayer = 1, lanternBearer = 4;
constexpr int lanternDeed = 62340;
constexpr int page = 4;
const std::string rows = "Title/GainTitlePanel/scrollview/grid/";

class Titles : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    static void Open() {
        // Has to come before the window opens, since it decides which page is shown first.
        XEquipManager::SP().SetRolePropPage(page);
        OpenWindow(EUIPanel::eRolePropUI);
        StepFor(0.5);
    }
    static bool IsDotLit() { return XIconTipManager::SP().GetIconTipBy(tagIconTip::enRoleTitle)->GetRef() > 0; }
};

TEST_F(Titles, ACardIsUsedFromItsTipAndTheTitleCanBeWorn) {
    Open();
    EXPECT_TRUE(WidgetDriver::IsVisible("Title/panel/None"));
    EXPECT_FALSE(WidgetDriver::IsVisible("RolePropUI/RootWin/EquipPanel/attr"));
    Run(fmt::format("give {}", deed));
    const std::string row = rows + "TitleItem";
    // The card in the bag and the dot are awaited together; the short step after them lets the row
    // be drawn.
    WayIn::Await("its row", [&] { return XMainPlayer::Get()->ItemManager().GetItemByID(deed) && IsDotLit(); });
    StepFor(0.1);
    // As long as it is only a card there is nothing to wear, so the row has no box to tick.
    EXPECT_FALSE(WidgetDriver::IsVisible(row + "/Tick"));
    EXPECT_EQ(WidgetDriver::Picture(row + "/Icon"), "not_active");

    WidgetDriver::Tap(row);
    EXPECT_EQ(WidgetDriver::Text("Title/TitleTipsPanel/Time"), "For good, once you use it");
    WidgetDriver::Tap("Title/TitleTipsPanel/sure");
    WayIn::Await("the title", [&] { return WidgetDriver::IsVisible(row + "/Tick"); });
    EXPECT_FALSE(WidgetDriver::IsVisible("Title/TitleTipsPanel"));
    EXPECT_FALSE(IsDotLit());

    // Tick is the box, and tick inside it is the mark. The box shows that he has the title, the
    // mark that he wears it.
    auto isWorn = [&] { return WidgetDriver::IsVisible(row + "/Tick/tick"); };
    WidgetDriver::Tap(row + "/Tick");
    WayIn::Await("it over his head", isWorn);
    EXPECT_EQ(XMainPlayer::Get()->TitleId(), wolfSlayer);
    EXPECT_EQ(WidgetDriver::Picture("RolePropUI/RootWin/EquipPanel/title/titleicon"), "title_1");
    // The same box takes the title off again.
    WidgetDriver::Tap(row + "/Tick");
    WayIn::Await("it off", [&] { return !isWorn(); });
    EXPECT_FALSE(WidgetDriver::IsVisible("RolePropUI/RootWin/EquipPanel/title/titleicon"));
}

TEST_F(Titles, CardsComeFirstAndLightTheDotAtSignIn) {
    for (int item : {deed, lanternDeed})
        Run(fmt::format("give {}", item));
    WayIn::Await("the dot", IsDotLit);
    // The cards are still in the bag after signing in again, and the page stays closed, so the dot
    // has to come from the bag alone.
    StartAgain();
    Enter("ada");
    WayIn::Await("the dot, though nobody has looked", IsDotLit);

    for (int title : {wolfSlayer, 2, 11})
        Run(fmt::format("title {}", title));
    // Three, not four: title 4 exists only as a card so far and is not in the manager's list.
    WayIn::Await("her titles", [] { return XTitleManager::SP().GetTitleList().size() == 3; });
    Open();
    std::string order;
    for (const SceneObject* row : WidgetDriver::Find("Title/GainTitlePanel/scrollview/grid").Children())
        order += row->GetComponent<Sprite>()->PictureName() + (row->Find("Tick")->IsActive() ? " " : "* ");
    // A star marks a row without a box. Titles 1 and 4 have cards and come first, then 2 and 11.
    // Title 1 is owned and also has a card, yet it gets one row and not two.
    EXPECT_EQ(order, "title_1* title_4* title_2 title_11 ") << "with another card for it, none can be worn";
}

TEST_F(Titles, TheTimeOfOneRunsDownAndItsEndTakesIt) {
    // 604800 - 3000 = 601800 seconds, which is 6 days, 23 hours and 10 minutes. Those ten minutes
    // are slack, so the text still begins with 6d 23h after the time the test itself takes.
    constexpr int weekWithoutFiftyMinutes = 7 * 86400 - 50 * 60;
    Run(fmt::format("title {} {}", lanternBearer, weekWithoutFiftyMinutes));
    WayIn::Await("the title", [] { return XTitleManager::SP().Find(lanternBearer) != nullptr; });
    Open();
    WidgetDriver::Tap(rows + "TitleItem");
    EXPECT_THAT(WidgetDriver::Text("Title/TitleTipsPanel/Time"), testing::StartsWith("6d 23h "));
    WidgetDriver::TapAt({4, 4}); // beside the tip
    EXPECT_FALSE(WidgetDriver::IsVisible("Title/TitleTipsPanel"));

    // Granting the title again with 1 cuts the long time short, so its end can be awaited.
    Run(fmt::format("title {} 1", lanternBearer));
    WayIn::Await("its end", [] { return WidgetDriver::IsVisible("Title/panel/None"); });
}

TEST_F(Titles, AllOfThemStandInTheirGroups) {
    Run("title 2");
    WayIn::Await("the title", [] { return XTitleManager::SP().Find(2) != nullptr; });
    Open();
    WidgetDriver::Tap("Title/panel/topToggle/AllTitle");
    StepFor(0.1);
    const std::string all = "Title/AllTitlePanel/TltleList/Table/";
    EXPECT_EQ(WidgetDriver::Text(all + "Deeds/0/Title"), "Deeds");
    EXPECT_EQ(WidgetDriver::Picture(all + "Deeds/1/Icon"), "not_obtain");
    // Title 2 was granted and title 1 was not, so the two icons have to differ.
    EXPECT_EQ(WidgetDriver::Picture(all + "Deeds/2/Icon"), "activate");
    EXPECT_LT(WidgetDriver::Find(all + "Deeds/2").Position().y, WidgetDriver::Find(all + "Deeds/1").Position().y);
    float top = WidgetDriver::Find(all + "Deeds").Position().y;
    WidgetDriver::Drag(all + "Deeds/0", {0, 40});
    EXPECT_GT(WidgetDriver::Find(all + "Deeds").Position().y, top) << "a heading moves the list, too";
    WidgetDriver::Tap(all + "Deeds/1");
    EXPECT_EQ(WidgetDriver::Text("Title/TitleTipsPanel/content"), "Slay 100 wolves\nin the Amber Fields.");

    Run("title 1");
    // The page of all titles is open at this moment, so a new title has to switch back to his own
    // by itself.
    WayIn::Await("a new one among her own", [] { return WidgetDriver::IsVisible("Title/GainTitlePanel"); });
    // Destroys the window where other tests only hide it. The next opening has to build both lists
    // from the titles he has, 2 and 1, and not from rows left over.
    Send(EEvent::UI_Destory, EUIPanel::eRolePropUI);
    StepFor(0.1);
    Open();
    EXPECT_EQ(WidgetDriver::Find("Title/GainTitlePanel/scrollview/grid").ChildCount(), 2u);
    WidgetDriver::Tap("Title/panel/topToggle/AllTitle");
    EXPECT_EQ(WidgetDriver::Picture(all + "Deeds/1/Icon"), "activate");
}

} // namespace

} // namespace client
