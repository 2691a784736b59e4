// What the player does with a thing from its tip, and in the windows that the tip leads to.
#include <gmock/gmock.h>

#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/services/XItemTip.h"
#include "client/world/entities/XMainPlayer.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr int belt = 20401, gift = 41006, ore = 41011, jade = 40005;
constexpr int tip = 62000, batch = EUIPanel::eBatchUseItem, sale = EUIPanel::eBagSellItemUI, chest = 62001,
              fullJade = 62002;

// Has fills the bag, OpenTip shows the tip of one place, and Tap and Agree then press what the
// player would press. Each of them waits for what it needs, since things and windows come some
// frames after the request.
class TipsTest : public Play {
protected:
    // A new player with these things; gives the place of the last one.
    int Has(std::initializer_list<const char*> things) {
        Enter("ada");
        for (const char* thing : things) {
            // The wait is for one more place in use, so each thing has to open a place of its own;
            // one that joined a pile already there would never be noticed.
            int before = Things().GetCurItemSpaceCount(XItemManager::Bag);
            Run(std::string("give ") + thing);
            WayIn::Await(thing, [=] { return Things().GetCurItemSpaceCount(XItemManager::Bag) > before; });
        }
        // Places count from 0 and fill without gaps in a new bag: after four things the last one
        // is at 3.
        return Things().GetCurItemSpaceCount(XItemManager::Bag) - 1;
    }
    static void OpenTip(int place) {
        XItemTip::ShowXItemTip(XItemManager::Bag, place, 0);
        WayIn::Await("the tip", [] { return XUIManager::SP().IsShow(tip); });
        WidgetDriver::Step(2); // buttons find their places
    }
    static void Tap(int window, const char* path) {
        // An open window may still hide the button, so both are awaited.
        WayIn::Await(path, [=] { return XUIManager::SP().IsShow(window) && WidgetDriver::IsVisible(path); });
        WidgetDriver::Tap(path);
    }
    static void Agree() {
        WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
        WayIn::StepFor(0.3);
        WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    }
    static std::string Tell(const char* path) { return WidgetDriver::Text(path); }
};

TEST_F(TipsTest, ComparesWithWhatOneWearsAndPutsItOn) {
    // The third number is the strength: this belt is +2, and the one given later is +1.
    int place = Has({"20401 1 2"});
    ItemFunc::UseItem(Things().GetItem(XItemManager::Bag, place), 1);
    WayIn::Await("his belt", [] { return Things().GetEquipPosByType(4) >= 0; });
    Run("give 20401 1 1 0 bound");
    // CountOf leaves out what he wears, so the belt on him does not make it two.
    WayIn::Await("another one", [] { return CountOf(belt) == 1; });
    // Putting on the first belt has emptied place 0, and the second one has taken it.
    OpenTip(0);
    EXPECT_THAT(Tell("ToolTip/Name"), testing::HasSubstr("Padded Belt +1"));
    EXPECT_THAT(Tell("ToolTip/Kind"), testing::EndsWith("Bound to you"));
    EXPECT_THAT(Tell("ToolTip/Facts/Fact1/Row/NextAttr"), testing::HasSubstr("-")) << "it is weaker";
    EXPECT_EQ(Tell("ToolTip/Buttons/Main/Label"), "Wear");
    WidgetDriver::Tap("ToolTip/Buttons/Main");
    EXPECT_FALSE(XUIManager::SP().IsShow(tip));
    // A belt was there before, so its strength tells the exchange: +2 has become +1.
    WayIn::Await("it on him", [] { return Things().GetItem(XItemManager::Equip, 3)->btStrong == 1; });
}

TEST_F(TipsTest, NobodyIsToldToWearWhatHasNoPlaceOnHim) {
    OpenTip(Has({"22501"}));
    EXPECT_EQ(Tell("ToolTip/Buttons/More1/Label"), "Sell");
    EXPECT_FALSE(WidgetDriver::IsVisible("ToolTip/Buttons/Main"));
}

TEST_F(TipsTest, OffersOnlyWhatMakesSense) {
    // The strap comes last, so its place is also the number of weapons before it.
    int strap = Has({"20101", "20102", "20103", "41001"}), wearable = 0;
    for (int weapon = 0; weapon < strap; ++weapon) {
        OpenTip(weapon);
        wearable += WidgetDriver::IsVisible("ToolTip/Buttons/Main");
    }
    EXPECT_EQ(wearable, 1) << "the others are for other classes";
    OpenTip(strap);
    EXPECT_EQ(Tell("ToolTip/Buttons/More1/Label"), "Store") << "nobody pays for it";
}

TEST_F(TipsTest, SellsOneThingAfterAQuestionAndOfAPileAsManyAsChosen) {
    int place = Has({"20401", "40001 5"});
    Run("money coins 0");
    OpenTip(place);
    Tap(tip, "ToolTip/Buttons/More1");
    // The window starts with the whole pile of 5, so one tap on Fewer leaves 4 to sell and one in
    // the bag.
    Tap(batch, "Batch/panel/Fewer");
    EXPECT_EQ(Tell("Batch/panel/confirmbtn/Label"), "Sell 4");
    Tap(batch, "Batch/panel/confirmbtn");
    WayIn::Await("the sale", [] { return CountOf(40001) == 1; });

    // The place is looked up by the thing, not taken from the order in which the two were given.
    OpenTip(Things().GetItemByID(belt)->ItemIndex);
    Tap(tip, "ToolTip/Buttons/More1");
    // The tap alone sells nothing: the belt is still there until he has agreed.
    EXPECT_EQ(CountOf(belt), 1);
    Agree();
    WayIn::Await("the sale", [] { return CountOf(belt) == 0; });
    // His purse was emptied before, so the sum is exact: four of the pile at 20 and the belt at 30
    // make 110.
    WayIn::Await("the money", [] { return XMainPlayer::Get()->Coin() == 4 * 20 + 30; });
}

TEST_F(TipsTest, UsesAWholePile) {
    OpenTip(Has({"41006 3"}));
    Tap(tip, "ToolTip/Buttons/Main");
    Tap(batch, "Batch/panel/confirmbtn");
    // Three gifts with ten pieces each make 30. Opening only one would leave two gifts and give
    // 10.
    WayIn::Await("all contents", [] { return CountOf(gift) == 0 && CountOf(40001) == 30; });
}

TEST_F(TipsTest, WhatOneCanSpareGoesInOneSale) {
    Has({"20401", "20501", "30101", "41011 4", "20401 1 3"}); // the last one is strengthened
    Run("wear 20401");                                        // or he would spare the others
    Run("wear 20501");
    WayIn::Await("what he wears", [] { return Things().GetEquipPosByType(5) >= 0; });
    // With nothing in his purse, what he has after the sale is the gain itself.
    Run("money coins 0");
    Send(EEvent::UI_Show, EUIPanel::eBagSellItemUI);
    Tap(sale, "Sale/Quick/Quick5");
    // The label counts pieces, not places: the four ores lie in one. The next button adds the two
    // plain pieces of equipment, which makes 6, and leaves out the strengthened belt and the gem.
    EXPECT_EQ(Tell("Sale/Sell/Label"), "Sell 4");
    Tap(sale, "Sale/Quick/Quick1");
    EXPECT_EQ(Tell("Sale/Sell/Label"), "Sell 6");
    // A tap on a chosen thing takes it out again. It is one of the two pieces, so 5 remain, and
    // that piece stays in the bag.
    Tap(sale, "Sale/Things/Content/Grid/1");
    EXPECT_EQ(Tell("Sale/Sell/Label"), "Sell 5");
    // Read before the sale, since it is the promise that his purse is compared with afterwards.
    std::string gain = Tell("Sale/Gain");
    Tap(sale, "Sale/Sell");
    WayIn::Await("the sale", [] { return CountOf(ore) == 0; });
    WayIn::Await("what it promised",
                 [&] { return gain == fmt::format("You get {} coins.", XMainPlayer::Get()->Coin()); });
    EXPECT_EQ(Things().GetCurItemSpaceCount(XItemManager::Bag), 3) << "two pieces, and the gem";
}

TEST_F(TipsTest, AChestShowsWhatIsInsideAndOpensForYuanbao) {
    int place = Has({"41007"});
    Run("money yuanbao 50");
    // The price is paid from this money, so it has to be there before the chest is opened.
    WayIn::Await("his money", [] { return XMainPlayer::Get()->YuanBao() == 50; });
    OpenTip(place);
    Tap(tip, "ToolTip/Buttons/Main");
    WayIn::Await("its contents",
                 [] { return XUIManager::SP().IsShow(chest) && WidgetDriver::IsVisible("Chest/panel/Inside/Thing3"); });
    Tap(chest, "Chest/panel/confirmbtn");
    Agree();
    WayIn::Await("the ruby", [] { return CountOf(30102) == 1; });
}

TEST_F(TipsTest, AJadeWaitsUntilItIsFull) {
    int place = Has({"40005"});
    Run("level 30");
    WayIn::Await("his level", [] { return XMainPlayer::Get()->Level() == 30; });
    OpenTip(place);
    Tap(tip, "ToolTip/Buttons/Main");
    // An absence cannot be awaited, so the window gets half a second in which it could wrongly
    // open.
    WayIn::StepFor(0.5);
    EXPECT_FALSE(XUIManager::SP().IsShow(fullJade));
    XItemManager::Item thing = Things().GetItemByID(jade);
    // The amount is wider than one field: the low 16 bits go into wDura and the rest into
    // wDuraMax. 70000 is 1 * 65536 + 4464, so they hold 4464 and 1.
    thing->wDura = 70000 & 0xFFFF;
    thing->wDuraMax = 70000 >> 16;
    // Only the client's own copy has been filled, so the use is called directly and what counts is
    // the window it opens.
    ItemFunc::HanbleUseItem(thing);
    WayIn::Await("its window", [] { return XUIManager::SP().IsShow(fullJade); });
}

} // namespace

} // namespace client
