// The mall and the shop beside the bag: what the player finds there, how many he can take, and what he gets for which
// money.
#include "client/core/ask/Notices.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/ShopSystem.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

// Buys in the mall, in its window of gifts, in the shop beside the bag and from the list for hunt
// points. A test opens a window, often with a wish for a certain label, chooses a good and a
// number, and taps to buy. The request goes to the server, and the goods, the money and what is
// left for today come back from there, so the tests wait for those. Heard counts the requests that
// arrived and ToldNotices keeps what the player was told, which tells a purchase held back by the
// client from one refused by the server.
constexpr int mall = EUIPanel::eShopSystemUI, gifts = 5479, fruit = 41013, potion = 40001;
// These are built in the order in which they stand, so detail must come before number, which
// starts with it.
const std::string goods = "ShopSystemUI/ItemPage/Scroll/Grid/", labels = "ShopSystemUI/ClassListLeftTop/",
                  detail = "ShopSystemUI/BuyDetail_UI/Detail_Item/", number = detail + "Prop_Count/",
                  keys = "ShopSystemUI/keybord/Grid/";

// Begins each test inside the world with nothing heard yet, so that requests can be counted from
// zero.
class Mall : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        // Drops what the sign-in sent. It has to come after Enter.
        heard.Forget();
        told.Listen();
    }

    // With what others ask of it at once, before it can be there.
    template <class... Args>
    static void Open(int event = 0, Args... wish) {
        Send(EEvent::UI_Show, mall);
        // An event of 0 means no wish. The wish is sent before anything waits for the window, so
        // the window has to find it once it is there.
        if (event != 0)
            Send(event, wish...);
        ASSERT_TRUE(Shows(mall));
    }
    static std::string Good(int place) { return WidgetDriver::Text(goods + fmt::format("Row{}/Item_Name", place)); }
    // The chosen label is known by its picture alone.
    static bool IsLit(const std::string& button) { return WidgetDriver::Picture(button) == "common_btn_normal"; }
    static std::string Number() { return WidgetDriver::Text(number + "Count"); }
    // Waits until the purse holds exactly this amount. Any word but yuanbao is checked against his
    // coins.
    void Earn(const std::string& money, uint32_t amount) {
        Run(fmt::format("money {} {}", money, amount));
        WayIn::Await("his money", [&] {
            XMainPlayer& player = *XMainPlayer::Get();
            return money == "yuanbao" ? player.YuanBao() == amount : player.Coin() == amount;
        });
    }
    std::vector<CShopSystemBuyItemFromStore> Purchases() const { return heard.All<CShopSystemBuyItemFromStore>(); }

    // Takes the game from the base class, which is complete before this member is made.
    Heard heard{sandbox.game};
    ToldNotices told;
};

// A wish may come before the window is there or while it is open, and through either of two
// events. It must work once and then be forgotten, whether the window was hidden or destroyed in
// between.
TEST_F(Mall, ShowsAtOnceWhatItWasOpenedFor) {
    Open(EEvent::Shop_LabelChange, 3);
    EXPECT_EQ(Good(0), "Ruby Lv.1");
    EXPECT_TRUE(IsLit(labels + "3"));
    EXPECT_FALSE(IsLit(labels + "0"));
    Send(EEvent::Shop_LabelChange, 2);
    EXPECT_TRUE(IsLit(labels + "2")) << "also while it is open";
    Send(EEvent::UI_Destory, mall);
    Open(EEvent::Shop_LabelchangeOutUI, 4);
    EXPECT_EQ(Good(0), "Small Healing Potion");
    EXPECT_TRUE(IsLit(labels + "4"));
    Send(EEvent::UI_Hide, mall);
    Open();
    EXPECT_EQ(Good(0), "Fruit of Strength") << "a wish holds once";

    Send(EEvent::UI_Destory, mall);
    // Show, wish and close follow each other without a frame between them. The wish must go with
    // the closing, or it would turn up at the next opening.
    Send(EEvent::UI_Show, mall);
    Send(EEvent::Shop_LabelChange, 3);
    Send(EEvent::UI_Destory, mall);
    Open();
    EXPECT_EQ(Good(0), "Fruit of Strength") << "he had closed it before it was there";
}

TEST_F(Mall, EachTabHasItsOwnLabels) {
    Open();
    WidgetDriver::Tap("ShopSystemUI/ClassListRight/Item1");
    EXPECT_EQ(WidgetDriver::Text(labels + "7/Name"), "Growth");
    // The second tab has fewer labels than the list has places, and those left over must be off.
    EXPECT_EQ(WidgetDriver::Find("ShopSystemUI/ClassListLeftTop").Child(2)->IsActive(), false);
    WidgetDriver::Tap(labels + "8");
    EXPECT_EQ(Good(0), "Lightning Tonic");

    WidgetDriver::Tap("ShopSystemUI/ClassListRight/Item2");
    ASSERT_TRUE(Shows(gifts));
    // The gifts have a window of their own, so the mall's labels and goods must not show beneath
    // it.
    EXPECT_FALSE(WidgetDriver::IsVisible("ShopSystemUI/ClassListLeftTop"));
    EXPECT_FALSE(WidgetDriver::IsVisible(goods + "Row0"));
    const std::string gift = "MallGifts/Scroll/Grid/Card1/";
    EXPECT_EQ(WidgetDriver::Text(gift + "Buy/Label"), "From VIP 1");
    WayIn::Await("its limit", [&] { return WidgetDriver::Text(gift + "Left") == "Left for today: 1"; });
    Run("money yuanbao 60");
    ::sandbox::Player& player = ServersPlayer();
    // The grade is set directly on the server's player, so the change has to be marked as well for
    // the client to hear of it.
    player.Kept().vip = 1;
    player.changes |= ::sandbox::Fighter::Looks;
    WayIn::Await("his grade", [&] { return WidgetDriver::Text(gift + "Buy/Label") == "Buy"; });
    WidgetDriver::Tap(gift + "Buy");
    WayIn::Await("the gift", [] { return CountOf(62600) == 1; });
    WayIn::Await("what is left", [&] { return WidgetDriver::Text(gift + "Buy/Label") == "Tomorrow again"; });
    // One press has to close both windows, although they are separate.
    PressBack();
    EXPECT_FALSE(XUIManager::SP().IsShow(mall) || XUIManager::SP().IsShow(gifts));

    // The 2 means the second tab, the one that a tap on Item1 opened above, and so its first
    // label, 7, is lit.
    Send(EEvent::UI_Show, mall, 2);
    ASSERT_TRUE(Shows(mall));
    EXPECT_EQ(Good(0), "Strengthening Stone") << "tabs count from 1";
    EXPECT_TRUE(IsLit(labels + "7"));
}

// One fruit costs 100 and ten may be bought a day. Eight go first for 800, then two, and the tests
// in between try to get beyond the two that are left by button and by keys.
TEST_F(Mall, TheNumberStopsAtWhatIsLeftForToday) {
    Earn("yuanbao", 800);
    Open();
    WayIn::Await("the limit", [] { return WidgetDriver::Text(detail + "number_limit/number") == "10"; });
    EXPECT_EQ(WidgetDriver::Text(goods + "Row0/Prop_Price_Sprite/Label"), "-20%");
    WidgetDriver::Tap(number + "Count/Sprite");
    // The number starts at 1. Without taking that digit away, the 8 would be added to it.
    WidgetDriver::Tap(keys + "back");
    WidgetDriver::Tap(keys + "8");
    EXPECT_EQ(Number(), "8");
    EXPECT_EQ(WidgetDriver::Text(detail + "totalPrice/Count"), "800");
    WidgetDriver::Tap(detail + "Buy_btn");
    WayIn::Await("the fruits", [] { return CountOf(fruit) == 8; });
    WayIn::Await("what is left", [] { return WidgetDriver::Text(detail + "number_limit/number") == "2"; });
    // The purse is at 0 now, so even a single fruit is too dear and the number turns red.
    WayIn::Await("his empty purse", [] { return WidgetDriver::ColorOf(number + "Count") == Color(1, 0, 0, 1); });

    Earn("yuanbao", 500);
    // Choosing another good and coming back sets the number to 1 again, so one tap on the plus
    // makes 2.
    WidgetDriver::Tap(goods + "Row1");
    WidgetDriver::Tap(goods + "Row0");
    WidgetDriver::Tap(number + "Add_btn");
    EXPECT_EQ(Number(), "2");
    // Forgets earlier notices, so that the one read below must come from this tap. With 500 he
    // could pay for five, so it is the day's limit that stops him.
    told.Forget();
    WidgetDriver::Tap(number + "Add_btn");
    EXPECT_EQ(Number(), "2");
    EXPECT_EQ(told.Last(), "That is all you can buy for yuanbao.");
    WidgetDriver::Tap(number + "Count/Sprite");
    WidgetDriver::Tap(keys + "9");
    EXPECT_EQ(Number(), "2") << "not 29";
    // Takes away the last digit, which leaves nothing to buy. The purchases stay at the one made
    // before.
    WidgetDriver::Tap(keys + "back");
    WidgetDriver::Tap(detail + "Buy_btn");
    StepFor(0.5);
    EXPECT_EQ(Purchases().size(), 1u) << "nobody buys none";

    // Touches a point on the screen and so reaches whatever lies there, which shows that the
    // picture does not swallow the tap.
    WidgetDriver::TapAt(WidgetDriver::ScreenPoint(goods + "Row1/imageSprite"));
    EXPECT_EQ(WidgetDriver::Text("ShopSystemUI/BuyDetail_UI/Item_Name"), Good(1)) << "its picture chooses a good, too";
    WidgetDriver::Tap(goods + "Row0");
    WidgetDriver::Tap(number + "Add_btn");
    WidgetDriver::Tap(detail + "Buy_btn");
    WayIn::Await("an empty shelf", [] { return WidgetDriver::Text(goods + "Row0/totalPrice/name") == "Sold out"; });
    // Eight and two make the ten of the day, so the number has nothing to offer and falls to 0.
    EXPECT_EQ(Number(), "0");
    WidgetDriver::Tap(detail + "Buy_btn");
    EXPECT_EQ(told.Last(), "Sold out for today. There is more tomorrow.");
}

// While a request is under way, another tap must not send a second one. The lock has to open again
// after the answer, and also when no answer ever comes.
TEST_F(Mall, TwoQuickTapsBuyOnce) {
    auto count = [] { return CountOf(30101); };
    Earn("yuanbao", 100);
    Open(EEvent::Shop_LabelChange, 3);
    // The answer is delayed so that the second tap, 0.2 seconds later, surely falls before it.
    Run("lag 1000");
    auto tapTwice = [] {
        WidgetDriver::Tap(detail + "Buy_btn");
        StepFor(0.2);
        WidgetDriver::Tap(detail + "Buy_btn");
    };
    tapTwice();
    WayIn::Await("a ruby", [&] { return count() == 1; });
    // The next pair of taps waits for this word as well as for the ruby, so that the first
    // purchase is wholly settled.
    WayIn::Await("a word", [this] { return told.Last() == "Bought. It is in your bag."; });
    tapTwice();
    WayIn::Await("the next one", [&] { return count() == 2; });
    Run("lag 0");
    // Gives a surplus request that is still on its way time to arrive and be counted.
    StepFor(1.5);
    EXPECT_EQ(Purchases().size(), 2u);

    sandbox.game.CutAll(); // with it goes the request
    WidgetDriver::Tap(detail + "Buy_btn");
    WayIn::Await("his line", [this] { return sandbox.game.Visitors().size() == 1; });
    WayIn::StepFor(3);
    // Counted afresh, so that the test does not depend on what became of the request at the break.
    int before = count();
    WidgetDriver::Tap(detail + "Buy_btn");
    WayIn::Await("one more", [&] { return count() == before + 1; });
}

// The red number is a hint and no lock: the request still goes out, the server gives nothing, and
// the player is offered a way to more money.
TEST_F(Mall, WhoHasTooLittleMoneyIsToldByColourAndByTheServer) {
    Open(EEvent::Shop_LabelChange, 7);
    EXPECT_EQ(WidgetDriver::ColorOf(number + "Count"), Color(1, 0, 0, 1));
    WidgetDriver::Tap(detail + "Buy_btn");
    constexpr int offer = 5488;
    EXPECT_TRUE(Shows(offer)) << "there is a way to more bound yuanbao";
    WayIn::Await("the request", [this] { return Purchases().size() == 1; });
    // Goods would arrive a little after the request, so their absence is checked only after a
    // pause.
    StepFor(0.5);
    EXPECT_EQ(CountOf(10078), 0);
}

// Ten potions for 200 coins empty the purse. Unlike in the mall, a second try is held back by the
// client, which asks how to get more coins and sends nothing.
TEST_F(Mall, PacksBesideTheBagCostAllThatHeHas) {
    Earn("coins", 200);
    // The page is chosen before the window opens, as the window is to come up with the shop beside
    // it.
    XEquipManager::SP().SetRolePropPage(6);
    OpenWindow(EUIPanel::eRolePropUI);
    const std::string packs = "Shop/panel/scroll/Grid";
    WayIn::Await("the page", [&] { return WidgetDriver::IsVisible("Shop/panel"); });
    // Looks the pack up anew at each call, because another page may fill the list with others.
    auto pack = [&](size_t place) { return WidgetDriver::Find(packs).Children()[place]; };
    auto buy = [&] { WidgetDriver::TapAt(WidgetDriver::ScreenPoint(pack(0)->Find("buy")->Path())); };
    StepFor(0.5);
    // Static, as the answer given below captures nothing and can reach no local.
    static int s_guide;
    s_guide = 0;
    ask::guideToGet.AnswerWith([](int award, int, int) { s_guide = award; });
    buy();
    WayIn::Await("ten potions", [] { return CountOf(potion) == 10; });
    WayIn::Await("a word", [this] { return told.Last().starts_with("Bought: 10 × "); });
    WayIn::Await("an empty purse", [] { return XMainPlayer::Get()->Coin() == 0; });
    buy();
    StepFor(0.2);
    EXPECT_EQ(Purchases().size(), 1u);
    EXPECT_EQ(s_guide, 6) << "how to get more coins";

    WidgetDriver::Tap("Shop/panel/topToggle/item");
    EXPECT_EQ(WidgetDriver::Text(pack(0)->Path() + "/name"), "Fly Sheet");
    EXPECT_FALSE(pack(2)->IsActive()) << "there are only two of these";
}

// The list has a single page, so turning on must leave it at 1/1. The number in brackets is how
// many sigils he has, and it must follow the bag while the window is open.
TEST_F(Mall, WhatHuntsPayForMayTakeSomethingBesides) {
    constexpr int list = 62600, sigil = 41005;
    OpenWindow(list);
    EXPECT_EQ(WidgetDriver::Text("HuntPoints/Page"), "1/1");
    WidgetDriver::Tap("HuntPoints/After");
    EXPECT_EQ(WidgetDriver::Text("HuntPoints/Page"), "1/1");
    EXPECT_EQ(WidgetDriver::Text("HuntPoints/List/5/itemname"), "Fruit of Strength");
    WidgetDriver::Tap("HuntPoints/Kinds/2");
    auto tip = [] { return WidgetDriver::Text("HuntPoints/List/0/tip"); };
    EXPECT_EQ(tip(), "River Sigil(0)+points");
    Run(fmt::format("give {}", sigil));
    WayIn::Await("the sigil", [&] { return tip() == "River Sigil(1)+points"; });
}

} // namespace

} // namespace client
