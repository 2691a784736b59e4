// The player's bag as he sees it: he opens, reads, scrolls and taps it, carries things about, and uses his bank.
#include "client/app/XLogicWorld.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/slots/XDragMgr.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/graphics/Display.h"
#include "protocol/Bag.h"
#include "protocol/Equip.h"
#include "protocol/Storage.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Works the bag window with taps, drags and scrolls, and checks it against the widgets, the item
// manager and the messages that the game hears. The fixture signs in and then forgets the messages
// of the sign-in, so counts start with the test itself. Things given fill the places in order,
// which is why the tests can name a cell by the order of their gifts. Cells are found through the
// few row widgets that the list uses again and again, so a place must be scrolled into view before
// its cell is read or tapped.
constexpr int potion = 40001, tonic = 40004, belt = 20401, strap = 41001;

class BagWindow : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        heard.Forget();
        XEventManager::SP().AddHandler([this](int, Arguments args) { tip = args[1].As<XItemManager::Item>(); },
                                       {EEvent::TipsShow});
    }
    // One test enlarges the screen, and the next one must not inherit that.
    void TearDown() override {
        Display::SetSize(1280, 720);
        Play::TearDown();
    }

    static int CountIn(int box) { return Things().GetCurItemSpaceCount(box); }
    // One after the other, each in a place of its own.
    void Give(int item, int count = 1, int times = 1) {
        // Filled places are counted, not things, so each gift has to take a new place: 40 piles of
        // 20 tonics raise the count by 40. A gift that joined an older pile would leave the wait
        // unfulfilled.
        int all = CountIn(XItemManager::Bag) + times;
        for (int i = 0; i < times; ++i)
            Run(fmt::format("give {} {}", item, count));
        WayIn::Await("what was given", [all] { return CountIn(XItemManager::Bag) >= all; });
    }
    static void OpenBag() {
        WidgetDriver::Tap("BagShortKeyUI/bag/bag");
        ASSERT_TRUE(Shows(EUIPanel::eRolePropUI));
    }
    static void OpenBank() {
        WidgetDriver::Tap("RolePropUI/RootWin/scrollbg/left-scroll/grid/bank");
        StepFor(0.5);
    }
    // Six lines stand for all twenty.
    static std::string Cell(int place) {
        // Five cells make a row, and six row widgets take turns. Place 42 is in row 8, and 8 % 6
        // gives List2/cell2. Place 12, in row 2, has the very same widget, so the path alone
        // doesn't tell which of them is shown.
        return fmt::format("BagPage/bagPanel/ItemPanel/panel/List{}/cell{}", place / 5 % 6, place % 5);
    }
    static std::string BankCell(int place) {
        // The bank has six cells in a row: place 29 is in row 4 and becomes List4/cell5.
        return fmt::format("BagBank/ItemPanel/panel/List{}/cell{}", place / 6 % 6, place % 6);
    }
    static std::string CountAt(int place) { return WidgetDriver::Text(Cell(place) + "/countLab"); }
    // The finger rests before it leaves, so that the list stops there.
    static void Scroll(float way) {
        WidgetDriver::PressAt(WidgetDriver::ScreenPoint("BagPage/bagPanel/Behind"));
        WidgetDriver::Move({0, way}, 20);
        StepFor(0.5);
        WidgetDriver::Release();
        StepFor(1);
    }
    static void Carry(const std::string& from, const std::string& to) {
        // The distance is taken before the finger goes down. The rest of 0.6 seconds and the nudge
        // by one unit begin the drag, so the drop ends one unit beyond the target's point.
        Vector2 way = WidgetDriver::ScreenPoint(to) - WidgetDriver::ScreenPoint(from);
        WidgetDriver::Press(from);
        StepFor(0.6);
        WidgetDriver::Move({0, 1}); // now it is held
        WidgetDriver::Move(way, 10);
        WidgetDriver::Release();
        StepFor(0.5);
    }
    template <class Message>
    size_t Count() const {
        return heard.All<Message>().size();
    }

    Heard heard{sandbox.game};
    XItemManager::Item tip; // the last one that was shown
};

TEST_F(BagWindow, ShowsWhatHeHasAndFollowsIt) {
    // More than a signed 32-bit number can hold, which ends at 2147483647.
    Run("money coins 2200000000");
    Give(potion, 12);
    OpenBag();
    EXPECT_EQ(CountAt(0), "12");
    EXPECT_EQ(CountAt(1), "");
    EXPECT_EQ(WidgetDriver::Text("TopCommonGold/Grid/money2/countLab"), UITools::GetCoinString(2'200'000'000));
    Run("money yuanbao 340");
    Give(belt);
    StepFor(0.2);
    EXPECT_TRUE(WidgetDriver::IsVisible(Cell(1) + "/imageSprite"));
    EXPECT_EQ(WidgetDriver::Text("TopCommonGold/Grid/money0/countLab"), "340");

    const std::string worn = "RolePropUI/RootWin/EquipPanel/EquipPanel/equipnode/3/ActionIcon";
    EXPECT_FALSE(WidgetDriver::IsVisible(worn + "/imageSprite"));
    EXPECT_EQ(WidgetDriver::Picture(worn + "/GOODS"), "3");
    // The potions took place 0, so the belt is in place 1.
    EquipFunction::TakeOnEquip(Things().GetItem(XItemManager::Bag, 1)->series, 0);
    WayIn::Await("his belt", [&] { return WidgetDriver::IsVisible(worn + "/imageSprite"); });
    StepFor(0.1);
    EXPECT_FALSE(WidgetDriver::IsVisible(Cell(1) + "/imageSprite"));
    WidgetDriver::Tap(worn);
    WayIn::Await("its tip", [this] { return tip && tip->wItemId == belt; });

    PressBack(); // closes the tip
    EXPECT_TRUE(XUIManager::SP().IsShow(EUIPanel::eRolePropUI));
    PressBack();
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eRolePropUI));
}

TEST_F(BagWindow, EachTipIsThatOfTheThingWhichWasTapped) {
    const std::string full = "BagShortKeyUI/bag/bag/FullLab";
    EXPECT_FALSE(WidgetDriver::IsVisible(full));
    // Forty piles fill all the open cells, places 0 to 39.
    Give(tonic, 20, 40);
    EXPECT_EQ(WidgetDriver::Text(full), "Full");
    EXPECT_TRUE(WidgetDriver::IsVisible(full));
    OpenBag();
    auto check = [this](int first, int last) {
        for (int place = first; place <= last; ++place) {
            // Without this, the tip of the previous cell could pass for a new one.
            tip = nullptr;
            WidgetDriver::Tap(Cell(place));
            StepFor(0.5); // or the next tap would be the second of two
            ASSERT_TRUE(tip) << place;
            EXPECT_EQ(tip->ItemIndex, place);
            Send(EEvent::UI_Hide, 1185);
        }
    };
    Scroll(2000);
    // Twenty rows of five end at place 99, which is still locked.
    EXPECT_EQ(WidgetDriver::Picture(Cell(99) + "/GOODS"), "Lock1");
    Scroll(-2000);
    Scroll(180);
    // Places 12 to 31 lie in rows 2 to 6. Row 6 uses List0 again, so a widget that kept its old
    // place would give the wrong tip.
    check(12, 31);
    Scroll(-2000);
    check(0, 4);
}

TEST_F(BagWindow, ScrollsToWhatSomebodyWantsToShow) {
    Give(tonic, 20, 15);
    Give(potion);
    // The wish is set before the window opens. Fifteen piles of tonics put the potion in place 15,
    // the start of the fourth row.
    XEquipManager::SP().NeddShowBagItemId = potion;
    OpenBag();
    StepFor(2);
    EXPECT_NEAR(WidgetDriver::Find("BagPage/bagPanel/ItemPanel").LocalPosition().y, 100, 1);
}

TEST_F(BagWindow, ClosedCellsOpenForStraps) {
    Give(strap, 3);
    OpenBag();
    Scroll(400);
    EXPECT_EQ(WidgetDriver::Picture(Cell(39) + "/GOODS"), "slot");
    EXPECT_EQ(WidgetDriver::Picture(Cell(40) + "/GOODS"), "Lock1");
    WidgetDriver::Tap(Cell(42));
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    // Place 39 is the last open one, so a tap on 42 asks for 40, 41 and 42, at one strap each.
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), "Cells to open: 3\nBag Straps that it takes: 3");
    WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    WayIn::Await("the cells", [] { return WidgetDriver::Picture(Cell(42) + "/GOODS") == "slot"; });
    EXPECT_EQ(WidgetDriver::Picture(Cell(43) + "/GOODS"), "Lock1");
}

TEST_F(BagWindow, OnALargeScreenPotionsAreCarriedTwoRowsDownOntoOthers) {
    Display::SetSize(3200, 1440);
    Give(potion, 3);
    Give(belt, 1, 9);
    Give(tonic, 2);
    Run(fmt::format("give {} 4 bound", potion)); // so they stand apart
    // The places are now: potions in 0, belts in 1 to 9, tonics in 10 and bound potions in 11.
    // Places 10 and 11 are both two rows below the first.
    WayIn::Await("all of it", [] { return CountIn(XItemManager::Bag) == 12; });
    OpenBag();
    Carry(Cell(0), Cell(10));
    EXPECT_EQ(Count<CBagSendMergeItem>(), 0u) << "tonics are no potions";
    Carry(Cell(0), "RolePropUI/RootWin/scrollbg/left-scroll/grid/bank");
    EXPECT_EQ(Count<CBagSendMergeItem>(), 0u);
    // A tap on that button would have put the bank where the equipment is.
    EXPECT_TRUE(WidgetDriver::IsVisible("RolePropUI/RootWin/EquipPanel")) << "a drop is no tap";
    Carry(Cell(0), Cell(11));
    EXPECT_EQ(Count<CBagSendMergeItem>(), 1u);
}

TEST_F(BagWindow, TheBankStandsBesideIt) {
    Give(potion, 12);
    Give(tonic, 2);
    OpenBag();
    OpenBank();
    EXPECT_FALSE(WidgetDriver::IsVisible("RolePropUI/RootWin/EquipPanel"));
    EXPECT_EQ(WidgetDriver::Picture(BankCell(29) + "/GOODS"), "slot");

    WidgetDriver::Tap(Cell(0));
    // Two taps with no pause between them store the thing, and no tip may come of the first.
    WidgetDriver::Tap(Cell(0));
    WayIn::Await("the potions", [] { return WidgetDriver::Text(BankCell(0) + "/countLab") == "12"; });
    EXPECT_FALSE(tip);
    Carry(Cell(1), BankCell(8));
    // They were dropped on cell 8 but arrive in place 1, the first free one after the potions.
    WayIn::Await("the tonics", [] { return WidgetDriver::Text(BankCell(1) + "/countLab") == "2"; });
    EXPECT_EQ(Count<CStorageDoDeposit>(), 2u);
    WidgetDriver::Tap(BankCell(0));
    WidgetDriver::Tap(BankCell(0));
    WayIn::Await("the potions again", [] { return CountAt(0) == "12"; });

    WidgetDriver::Tap("RolePropUI/RootWin/scrollbg/left-scroll/grid/pack");
    StepFor(0.1);
    EXPECT_FALSE(WidgetDriver::IsVisible("BagBank"));
    EXPECT_TRUE(WidgetDriver::IsVisible("RolePropUI/RootWin/EquipPanel"));
    OpenBank();
    // The bank was opened twice, yet its contents were asked for once.
    EXPECT_EQ(Count<CStorageStorageGetItems>(), 1u);
}

TEST_F(BagWindow, AFilteredListFollowsTheBag) {
    Give(potion, 3);
    Give(belt);
    Give(tonic, 2);
    OpenBag();
    WidgetDriver::Tap("BagPage/bagPanel/topToggle/equip");
    StepFor(0.1);
    EXPECT_TRUE(WidgetDriver::IsVisible(Cell(0) + "/imageSprite"));
    EXPECT_FALSE(WidgetDriver::IsVisible(Cell(1) + "/imageSprite"));
    Give(belt);
    StepFor(0.1);
    EXPECT_TRUE(WidgetDriver::IsVisible(Cell(1) + "/imageSprite")) << "it follows the bag";
    WidgetDriver::Tap(Cell(1));
    // Behind potions, belt and tonics the new belt stands in place 3. The filter shows it as cell
    // 1, but its tip must keep the true place.
    WayIn::Await("its own tip", [this] { return tip && tip->ItemIndex == 3; });
}

TEST_F(BagWindow, IsTheSameWhenItOpensAgain) {
    Give(potion, 3);
    Give(tonic, 2);
    auto expectTheSame = [](const char* after) {
        OpenBag();
        EXPECT_EQ(CountAt(0) + " " + CountAt(1), "3 2") << after;
        // Counts alone would also be right if the cells lay on top of each other.
        EXPECT_NE(WidgetDriver::Find(Cell(0)).Position(), WidgetDriver::Find(Cell(1)).Position()) << after;
        PressBack();
        StepFor(20); // what nobody needs is unloaded meanwhile
    };
    expectTheSame("the start");
    expectTheSame("a while");
    SignOut();
    StepFor(20);
    Enter("ada");
    // The bag is filled some time after the sign-in, so the window waits for both piles.
    WayIn::Await("his things", [] { return CountIn(XItemManager::Bag) == 2; });
    expectTheSame("another start");
}

TEST_F(BagWindow, ClosesUnderTheFingerThatCarriesSomething) {
    Give(potion, 3);
    OpenBag();
    // Begins a drag as Carry does but leaves the finger down, so that the window can close beneath
    // it.
    auto hold = [] {
        WidgetDriver::Press(Cell(0));
        StepFor(0.6);
        WidgetDriver::Move({0, -1});
        StepFor(0.3);
        EXPECT_TRUE(XDragMgr::SP().IsDraging);
    };
    auto expectNothingHeld = [](const char* after) {
        EXPECT_FALSE(XDragMgr::SP().IsDraging) << after;
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eCursor)) << after;
        // The finger leaves after the checks, so the drag was ended by the closing and not by a
        // drop. It also frees the finger for the next press.
        WidgetDriver::Release();
    };
    hold();
    PressBack();
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eRolePropUI));
    expectNothingHeld("the back key");
    OpenBag();
    hold();
    SignOut();
    expectNothingHeld("the way out");
}

TEST_F(BagWindow, ATipClosesWithTheWindowHoweverSoonThatIs) {
    constexpr int toolTip = 62000;
    Give(belt);
    for (double moment : {0.1, 0.25, 1.0}) { // before there is one, while it comes, and when it is there
        OpenBag();
        WidgetDriver::Tap(Cell(0));
        StepFor(moment);
        Send(EEvent::UI_Hide, EUIPanel::eRolePropUI);
        // Long enough for a tip that was still on its way to show itself.
        StepFor(1);
        EXPECT_FALSE(XUIManager::SP().IsShow(toolTip)) << moment;
    }
}

TEST_F(BagWindow, NothingIsCarriedOutOfAnEmptyCell) {
    Give(potion, 3);
    OpenBag();
    OpenBank();
    Carry(Cell(0), BankCell(0));
    WayIn::Await("the potions", [] { return WidgetDriver::Text(BankCell(0) + "/countLab") == "3"; });
    // The same grip that carried the potions a moment ago now meets a cell that they have left.
    WidgetDriver::Press(Cell(0));
    StepFor(0.6);
    WidgetDriver::Move({0, -1});
    StepFor(0.3);
    EXPECT_FALSE(XDragMgr::SP().IsDraging) << "it was there before";
    WidgetDriver::Release();
}

} // namespace

} // namespace client
