// A trade with another player, by taps in its window.
#include "client/features/players/XPlayerListManager.h"
#include "client/features/trade/exchange/XUTDealSystem.h"
#include "client/items/XItemManager.h"
#include "client/ui/services/XItemTip.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/DealSystem.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Trades with a bot through the real window and checks both tables, the money, the locks and how a
// trade ends. The fixture signs in and finds a partner; Trade opens the window, Offer and TapThing
// work its cells by way of the item tip, and Shown reads what a cell holds. Run("offer ...") moves
// the partner's side. Nearly every step travels to the game and back, so a tap is followed by a
// wait for its effect before the next check.
constexpr int potion = 40001, sparedSword = 20111, dress = 21301, window = EUIPanel::eDealSystemUI, tip = 62000;

constexpr const char *lockButton = "DealSystemUI/leftWin/lockbtn", *dealButton = "DealSystemUI/leftWin/dealbtn",
                     *tipButton = "ToolTip/Buttons/Main", *countPanel = "ToolTip/input";

class TradeTest : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        Run("bots 1");
        // Taken by reference, since the wait below needs to see the list fill up.
        const XObjectManager::Bucket& players = XObjectManager::SP().GetEntityList(tagEntityType::enActor);
        WayIn::Await("another player", [&] { return !players.empty(); });
        partner = players.begin()->second->Name();
    }
    // Nothing here accepts for the partner, so the wait for the window also covers his consent.
    void Trade() {
        XPlayerListManager::SP().DirectTrade(partner);
        WayIn::Await("the trade", [] { return XUIManager::SP().IsShow(window); });
        WayIn::StepFor(0.4); // it fades in
    }
    static void Has(const std::string& gift, int item, int count) {
        WayIn::Await(gift.c_str(), [=] { return CountOf(item) == count; });
    }
    // Needs the window to exist, since the control is dereferenced; a control of another type
    // makes the reference cast throw instead of giving null.
    static XDealSystemUI& View() {
        return *dynamic_cast<XUTDealSystem&>(*XUIManager::SP().GetUIControl(window)).LogicUI();
    }
    // The cell that shows it; none when there is no such thing.
    static const XActionIcon* CellOf(std::span<const Ref<XActionIcon>> cells, int item) {
        for (const Ref<XActionIcon>& cell : cells) {
            // The item is tested first because a cell may be empty; one without IconNum is passed
            // over even if the id fits.
            if (cell->GetUserItem() && cell->GetUserItem()->wItemId == item && cell->IconNum)
                return cell.Get();
        }
        return nullptr;
    }
    // Gives the count of the first fitting cell, not a sum: a thing spread over two cells would
    // show only one part.
    static int Shown(std::span<const Ref<XActionIcon>> cells, int item) {
        const XActionIcon* cell = CellOf(cells, item);
        return cell ? cell->GetUserItem()->btCount : 0;
    }
    // The thing must be on show, for the cell found is used without a check. The tip counts as
    // open only when its button can be seen too.
    static void TapThing(std::span<const Ref<XActionIcon>> cells, int item) {
        WidgetDriver::Tap(CellOf(cells, item)->Owner().Path());
        WayIn::Await("the tip", [] { return XUIManager::SP().IsShow(tip) && WidgetDriver::IsVisible(tipButton); });
        WayIn::StepFor(0.2);
    }
    static void Offer(int item, int count) {
        TapThing(View().BagItemArray, item);
        // The counter stands at one when the tip opens, so three take two taps. For a single thing
        // it is not touched, which lets this serve things without a counter.
        for (int i = 1; i < count; ++i)
            WidgetDriver::Tap("ToolTip/input/increase");
        WidgetDriver::Tap(tipButton);
    }
    static bool IsLit(const char* button) { return WidgetDriver::Picture(button) == "green-btn-1"; }

    std::string partner;
};

TEST_F(TradeTest, BothKeepEachOthersThings) {
    Run("give 40001 10");
    Run("money coins 500");
    Has("potions", potion, 10);
    XItemTip::ShowItemTip(XTipType::XEquip, XMainPlayer::Get()->ItemManager().GetItemByID(potion));
    WayIn::Await("its tip", [] { return XUIManager::SP().IsShow(tip); });
    Trade();
    EXPECT_FALSE(XUIManager::SP().IsShow(tip)) << "its button would offer what he wanted to store";
    EXPECT_EQ(Shown(View().CustomDealItemArray, sparedSword), 1) << "it was there before the window";
    EXPECT_EQ(WidgetDriver::Text("DealSystemUI/leftWin/titlebg/title"), "With " + partner);

    Offer(potion, 3);
    WayIn::Await("three", [] { return Shown(View().MyDealItemArray, potion) == 3; });
    EXPECT_EQ(Shown(View().BagItemArray, potion), 7);
    // A second offer of the same thing adds to the first: 3 and 2 make 5 in one cell.
    Offer(potion, 2);
    WayIn::Await("five", [] { return Shown(View().MyDealItemArray, potion) == 5; });
    // Taking back asks for no number; all five return and the bag shows 10 again.
    TapThing(View().MyDealItemArray, potion);
    EXPECT_FALSE(WidgetDriver::IsVisible("DealSystemUI/input"));
    WidgetDriver::Tap(tipButton);
    WayIn::Await("all of them", [] { return Shown(View().BagItemArray, potion) == 10; });
    Offer(potion, 4);

    WidgetDriver::Tap("DealSystemUI/leftWin/myselfbg/gold/bg");
    // Three nines would be 999, but he owns 500 and the pad stops there. Deleting the last digit
    // then leaves 50, which is what he offers.
    for (const char* key : {"num9", "num9", "num9"})
        WidgetDriver::Tap(std::string("DealSystemUI/insertWin/rightbg/grid/") + key);
    EXPECT_EQ(WidgetDriver::Text("DealSystemUI/insertWin/leftbg/item/Label"), "500");
    WidgetDriver::Tap("DealSystemUI/insertWin/rightbg/grid/delete");
    WidgetDriver::Tap("DealSystemUI/insertWin/leftbg/confirmBtn");
    WayIn::Await("the money", [] { return WidgetDriver::Text("DealSystemUI/leftWin/myselfbg/gold/Label") == "50"; });
    EXPECT_FALSE(WidgetDriver::IsVisible("DealSystemUI/insertWin"));

    // Only his own lock is tapped; the partner's follows by itself. With both shut the deal button
    // lights up and the lock button goes dark.
    auto bothLock = [] {
        WidgetDriver::Tap(lockButton);
        WayIn::Await("both locks", [] {
            return WidgetDriver::IsVisible("DealSystemUI/leftWin/myselfbg/shadowbg/Lock") &&
                   WidgetDriver::IsVisible("DealSystemUI/leftWin/customerbg/shadowbg/Lock");
        });
        EXPECT_TRUE(IsLit(dealButton) && !IsLit(lockButton));
    };
    bothLock();
    // A change on the partner's side opens the locks again, so nobody can close a deal on an offer
    // he has not seen; both must lock once more.
    EXPECT_EQ(Run("offer coins 70"), "");
    WayIn::Await("his change", [] { return IsLit(lockButton); });
    EXPECT_FALSE(IsLit(dealButton));
    EXPECT_EQ(WidgetDriver::Text("DealSystemUI/leftWin/customerbg/gold/Label"), "70");
    bothLock();
    WidgetDriver::Tap(dealButton);
    WayIn::Await("the end", [] { return !XUIManager::SP().IsShow(window); });
    Has("the sword", sparedSword, 1);

    EndClient();
    // The client is gone while the game's state is saved and loaded, so what he finds after
    // signing in again comes from that state and not from the client's memory.
    ASSERT_TRUE(sandbox.game.Load(sandbox.game.state.Save()));
    Start();
    Enter("ada");
    Has("the sword", sparedSword, 1);
    EXPECT_EQ(CountOf(potion), 6);
    // 500 of his own, less the 50 given, plus the partner's 70. The potions above are 10 less 4.
    EXPECT_EQ(XMainPlayer::Get()->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_COIN), 520u);
}

TEST_F(TradeTest, ClothesCanBeOffered) {
    Run("give 21301");
    Has("a dress", dress, 1);
    Trade();
    TapThing(View().BagItemArray, dress);
    EXPECT_TRUE(WidgetDriver::IsVisible("SelectedEff"));
    WidgetDriver::Tap(tipButton);
    WayIn::Await("it on the table", [] { return Shown(View().MyDealItemArray, dress) == 1; });
}

TEST_F(TradeTest, MoneyEndsWhereARequestDoes) {
    // More than a signed 32-bit number holds: the window must show the full sum, while the offer
    // stops at 2147483647.
    Run("money yuanbao 3000000000");
    WayIn::Await("the money", [] { return XMainPlayer::Get()->YuanBao() == 3000000000; });
    Trade();
    WidgetDriver::Tap("DealSystemUI/leftWin/myselfbg/diamond/bg");
    EXPECT_EQ(WidgetDriver::Text("DealSystemUI/insertWin/leftbg/myItem/Label"), "3000000000");
    WidgetDriver::Tap("DealSystemUI/insertWin/rightbg/grid/max");
    WidgetDriver::Tap("DealSystemUI/insertWin/leftbg/confirmBtn");
    WayIn::Await("the offer", [] {
        return WidgetDriver::Text("DealSystemUI/leftWin/myselfbg/diamond/Label") == std::to_string(INT32_MAX);
    });
}

TEST_F(TradeTest, HoweverTheWindowClosesTheTradeIsOver) {
    Run("give 40001 10");
    Has("potions", potion, 10);
    Heard heard(sandbox.game);
    // Each way of closing starts with a thing's tip open, so that this has to go as well. Three
    // seconds later there must still be exactly one cancel, as a closing window could easily send
    // it twice.
    auto isCancelledBy = [&](auto close) {
        Trade();
        TapThing(View().BagItemArray, potion);
        EXPECT_TRUE(WidgetDriver::IsVisible(countPanel));
        close();
        WayIn::Await("its end", [&] { return !heard.All<CDealSystemcCancelDeal>().empty(); });
        WayIn::StepFor(3); // until he can ask again
        EXPECT_EQ(heard.All<CDealSystemcCancelDeal>().size(), 1u);
        EXPECT_FALSE(XUIManager::SP().IsShow(window));
        EXPECT_FALSE(XUIManager::SP().IsShow(tip)) << "its button would store the thing";
        heard.Forget();
    };
    isCancelledBy([] {
        PressBack(); // the tip
        // The first step back took only the tip, and the trade goes on. Of the two below, one
        // takes this new tip and the other the window.
        TapThing(View().BagItemArray, potion);
        EXPECT_TRUE(WidgetDriver::IsVisible(countPanel));
        PressBack();
        PressBack();
    });
    isCancelledBy([] { Send(EEvent::UI_Show, EUIPanel::eRolePropUI); });
    // Clears the other window away, so that the next trade does not begin beneath it.
    Send(EEvent::UI_Destory, EUIPanel::eRolePropUI);
    isCancelledBy([] { WidgetDriver::Tap("DealSystemUI/rightWin/closebtn"); });

    auto isCancelledUnseen = [&](int event, int panel) {
        heard.Forget();
        // Acts within the very event that starts the trade, before anyone could see the window.
        // That is why DirectTrade is called here and not Trade, which would wait for a window that
        // may never show.
        XEventManager::XGlobalEventHandler atOnce([=](int, Arguments) { Send(event, panel); });
        XEventManager::SP().AddHandler(atOnce, {EEvent::Deal_StartDeal});
        XPlayerListManager::SP().DirectTrade(partner);
        WayIn::Await("its end", [&] { return !heard.All<CDealSystemcCancelDeal>().empty(); });
        // Left in place, the handler would also break off the next trade.
        XEventManager::SP().DelHandler(atOnce, EEvent::Deal_StartDeal);
        WayIn::StepFor(3);
    };
    isCancelledUnseen(EEvent::UI_Destory, window);
    isCancelledUnseen(EEvent::UI_Show, EUIPanel::eRolePropUI);
}

// He would agree to something else than he sees.
TEST_F(TradeTest, ABrokenLineEndsIt) {
    // While he is cut off the partner either empties his table or "go 2001" is run. Run gives an
    // empty string when a command worked, so the words it returns after the reconnection mean that
    // the partner has no trade left.
    for (const char* meanwhile : {"offer nothing", "go 2001"}) {
        Trade();
        WhileHisLineIsBroken([&] { EXPECT_EQ(Run(meanwhile), ""); });
        WayIn::Await("its end", [] { return !XUIManager::SP().IsShow(window); });
        EXPECT_NE(Run("offer nothing"), "") << "he trades no more";
    }
}

TEST_F(TradeTest, ASwipeTurnsThePagesOfTheBag) {
    for (int i = 0; i < 21; ++i)
        Run("give 20101");
    Has("swords", 20101, 21);
    Trade();
    XDealSystemUI& view = View();
    // A drag to the right goes back a page and one to the left goes on; at either end the page
    // stays as it is.
    auto swipe = [&](float way) { WidgetDriver::Drag(view.BagItemArray[2]->Owner().Path(), {way, 0}); };
    ASSERT_EQ(view.MaxDealBagPage(), 2);
    swipe(100);
    EXPECT_EQ(view.CurPageID(), 0) << "it is the first one";
    // Marks a thing on the first page, so that the check after the turn can show that the mark
    // does not stay behind.
    TapThing(view.BagItemArray, 20101);
    PressBack();
    swipe(-100);
    EXPECT_EQ(view.CurPageID(), 1);
    EXPECT_TRUE(view.BagItemArray[0]->GetUserItem());
    EXPECT_FALSE(WidgetDriver::IsVisible("SelectedEff"));
    swipe(-100);
    EXPECT_EQ(view.CurPageID(), 1);
    EXPECT_EQ(WidgetDriver::Picture("DealSystemUI/rightWin/pageNav/page4"), "yema-2") << "two stand around the middle";
    // 21 swords need two pages and 20 fit on one. The page he looks at vanishes, and the view must
    // fall back to the first.
    Offer(20101, 1);
    WayIn::Await("one page", [&] { return view.MaxDealBagPage() == 1; });
    EXPECT_EQ(view.CurPageID(), 0);
    EXPECT_TRUE(WidgetDriver::IsVisible("DealSystemUI/rightWin/pageNav/page1"));
}

TEST_F(TradeTest, ThePartnersPiecesOfOneStackLieTogether) {
    Trade();
    // Every call makes a new item, so pieces can be matched only by what they hold, here the same
    // id and series. 300 is more than a byte can count.
    auto pieces = [](uint16_t count) {
        auto item = std::make_shared<XUserItem>(uint16_t{potion});
        item->series = 7;
        item->btCount = count;
        return item;
    };
    auto shown = [] { return Shown(View().CustomDealItemArray, potion); };
    Send(EEvent::Deal_CustomAddDealItem, pieces(300));
    Send(EEvent::Deal_CustomAddDealItem, pieces(2));
    EXPECT_EQ(shown(), 302);
    // Taking away 100 of 302 leaves the cell with 202; only when the rest goes too is it empty.
    Send(EEvent::Deal_CustomDeleteDealItem, pieces(100));
    EXPECT_EQ(shown(), 202);
    Send(EEvent::Deal_CustomDeleteDealItem, pieces(202));
    EXPECT_EQ(shown(), 0);
    ASSERT_EQ(Run("offer 40001 3"), "");
    WayIn::Await("his potions", [&] { return shown() == 3; });
    Run("offer nothing");
    WayIn::Await("an empty hand", [&] { return shown() == 0; });
    EXPECT_EQ(Shown(View().CustomDealItemArray, sparedSword), 0);
    Send(EEvent::Deal_DealCancel);
    EXPECT_FALSE(XUIManager::SP().IsShow(window));
}

} // namespace

} // namespace client
