// The guild's warehouse as its members use it: they give gear, take some, exchange what they have earned, and destroy
// what nobody wants.
#include "client/core/ask/OwnCharacter.h"
#include "client/features/guild/GuildManager.h"
#include "client/tables/XStringManager.h"
#include "core/EPD.h"
#include "protocol/Storage.h"
#include "sandbox/systems/items/Belongings.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Plays the guild's warehouse page from the tap to the server's answer: giving, buying, filtering
// and destroying. The player enters, founds a guild and opens the page, and the helpers then wait
// for the list to reach an expected length, since each change shows only after an answer. Lengths
// count the guild's own offer as well as what was given. That offer takes place 0 in the normal
// view, so gear starts at place 1; while things are being marked for destruction it is absent and
// gear starts at place 0.
constexpr int window = EUIPanel::eGuildUI, potion = 40002;
constexpr int weapon = 20120, finestWeapon = 20130; // of class 0; those of the others follow
// The class number is added to the base, so the sword is 20121, the staff 20122 and the finest
// sword 20131.
constexpr int sword = weapon + 1, staff = weapon + 2, finestSword = finestWeapon + 1;
constexpr int offered = 1; // what the guild always has
const std::string page = "GuildUI/RootWin/6047/", store = page + "store/", pack = page + "pack/",
                  exchange = store + "ExchangePanel/";

class GuildWarehouse : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        Run("guild Testers");
        heard.Forget();
    }
    // Waits for leadership first, which shows that the members are known. The page counts as ready
    // only when it is open and the list has come, because the flag alone could be set while the
    // list is still empty.
    static void Open() {
        WayIn::Await("the members", [] { return Guild().IsMeLeader(); });
        OpenWindow(window);
        Send(EEvent::GuildStateChange, EGuildState::GuildStore);
        WayIn::Await("the warehouse", [] { return Guild().IsGuildStoreOpen() && Guild().getStoreLength() >= offered; });
        StepFor(0.2);
    }

    static GuildManager& Guild() { return GuildManager::SP(); }
    static int Contribution() { return ask::ownAttribute(EPD::PROP_ACTOR_GUILDEXP); }
    void SetContribution(int count) {
        Run(fmt::format("contribution {}", count));
        WayIn::Await("his contribution", [count] { return Contribution() == count; });
    }
    // Gives one piece at a time and waits for each, so the count taken before the next is up to
    // date. A failed assertion leaves only this helper, and the test itself goes on.
    void Carry(int item, int count = 1) {
        for (int i = 0; i < count; ++i) {
            int before = CountOf(item);
            Run(fmt::format("give {}", item));
            ASSERT_TRUE(StepUntil( // perhaps beneath a question
                [&] { return CountOf(item) > before; }));
        }
    }
    // All that is good enough, without asking him.
    static void GiveAll() {
        Guild().SetGuildList();
        std::vector<CGuildSaveItemToGuildDepot::data_t> things;
        for (const IndexItem& entry : Guild().GetPackDataDic())
            things.push_back({entry.userItem->series});
        // Reckoned before the request goes out, so an early answer can't be counted twice. With
        // only the guild's offer there and seven pieces given, it waits for 1 + 7 = 8.
        int length = Guild().getStoreLength() + static_cast<int>(things.size());
        GuildFunction::SaveItemToGuildDepot(0, 0, things);
        AwaitLength(length);
    }
    static void AwaitLength(int length) {
        WayIn::Await("the warehouse's list", [length] { return Guild().getStoreLength() == length; });
        StepFor(0.1);
    }
    // Five cells to a row, both counted from 0: place 6 is List1/cell1.
    static std::string Cell(int place) {
        return fmt::format("{}ItemPanel/panel/List{}/cell{}", store, place / 5, place % 5);
    }
    static bool IsFilled(int place) { return WidgetDriver::IsVisible(Cell(place) + "/imageSprite"); }
    static bool IsMarked(int place) { return WidgetDriver::IsVisible(Cell(place) + "/SelectIcon"); }
    // Through its item tip.
    static void Fetch(int place) { TapInTip(Cell(place)); }
    static void TapInTip(const std::string& cell) {
        Tap(cell);
        ASSERT_TRUE(Shows(62000));
        Tap(TipButton());
    }
    // As the tip names itself.
    static std::string TipButton() {
        // The path starts with the name of the tip's own object, so the helper doesn't depend on
        // what that object is called.
        return XUIManager::SP().GetUIControl(62000)->GetLogicUI()->Owner().Name() + "/Buttons/Main";
    }

    Heard heard{sandbox.game};
};

TEST_F(GuildWarehouse, OnlyWhatWasCountedIsGiven) {
    Carry(sword, 3);
    Carry(20101); // too plain for the guild
    Open();
    Tap(pack + "donate-btn");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), XStringManager::SP().Format(3320, 3));
    // A fourth sword arrives while the question about three is still open. Confirming must give
    // the three he was asked about and leave this one in his pack.
    Carry(sword);
    Tap("MessageBox/panel/confirmbtn");
    AwaitLength(offered + 3);
    EXPECT_EQ(CountOf(sword), 1);
    WayIn::Await("what is left",
                 [] { return WidgetDriver::IsVisible(pack + "ItemPanel/panel/List0/cell0/imageSprite"); });
    EXPECT_EQ(heard.All<CGuildSaveItemToGuildDepot>().size(), 1u);
    EXPECT_EQ(WidgetDriver::Text(store + "contribute"), "270");
}

TEST_F(GuildWarehouse, ASingleThingGoesToTheGuildAndNotIntoHisBank) {
    Carry(sword);
    Open();
    TapInTip(pack + "ItemPanel/panel/List0/cell0");
    AwaitLength(offered + 1);
    // The same button of the tip could also mean a deposit in his own bank, so the test checks
    // that the server heard no such request.
    EXPECT_TRUE(heard.All<CStorageDoDeposit>().empty());
}

TEST_F(GuildWarehouse, DestroysWhatIsMarkedAndSeen) {
    Open();
    // Picks a class that is never his own: 1 gives 2, 2 gives 3 and 3 gives 1.
    int own = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION), other = own % 3 + 1;
    Carry(weapon + own, 4);
    Carry(weapon + other);
    Carry(finestWeapon + own, 2);
    GiveAll(); // the best come first, and what is for another class last
    Tap(store + "LotDestory");
    EXPECT_FALSE(WidgetDriver::IsVisible(pack + "donate-btn"));
    // Seven pieces fill places 0 to 6, all marked to begin with: two of the finest, four plain
    // ones of his class, and last the one of the other class.
    EXPECT_TRUE(IsMarked(6) && !IsFilled(7)) << "what the guild offers isn't there";
    Tap(Cell(0));
    Tap(Cell(2));
    Carry(finestWeapon + own);
    GiveAll();
    EXPECT_TRUE(!IsMarked(0) && IsMarked(1) && !IsMarked(2)) << "the third has just come in";
    Tap(store + "check_2"); // only what is for his class
    Tap(store + "DeatoryEquip");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    // Eight pieces are there now. The first and third finest and the first plain one are unmarked,
    // which leaves five marked; the filter hides the other class's weapon, so four are counted.
    // What is hidden is neither counted nor destroyed, though it keeps its mark.
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), "Things to destroy: 4. Nobody gets them back.");
    EXPECT_EQ(Guild().getStoreLength(), offered + 8);
    Tap("MessageBox/panel/confirmbtn");
    AwaitLength(offered + 4);
    EXPECT_EQ(heard.All<CGuildRemoveItemToBag>().back().data.size(), 4u);
    Tap(store + "check_2");
    EXPECT_TRUE(IsMarked(3)) << "the other class's weapon is still there";

    Tap(store + "PopUpPanel/PopUpList1");
    Tap(store + "PopUpPanel/PopUpList1/List/2"); // what is orange is spared
    // Four pieces were left, two of them the finest. Sparing those leaves the plain one and the
    // other class's weapon at places 0 and 1.
    EXPECT_TRUE(IsMarked(1) && !IsFilled(2)) << "all that it leaves over are marked again";
    Tap(store + "CancelDestory");
    // Back in the normal view the offer takes place 0 again, so the four pieces fill places 1 to 4
    // and no mark remains on the last.
    EXPECT_TRUE(IsFilled(offered + 3) && !IsMarked(offered + 3));
}

TEST_F(GuildWarehouse, ContributionBuysWhatTheGuildOffers) {
    Open();
    SetContribution(1000);
    Fetch(0);
    auto shown = [] {
        return WidgetDriver::Text(exchange + "ExchangeNum/NumLab") + " for " +
               WidgetDriver::Text(exchange + "CostNum/Num");
    };
    EXPECT_EQ(shown(), "99 for 990");
    // C clears the number, a digit is appended and D takes the last digit off. At 10 apiece the
    // steps run 0, 1, 10, 100 and back to 10.
    const std::pair<const char*, const char*> keys[] = {
        {"C", "0 for 0"}, {"1", "1 for 10"}, {"0", "10 for 100"}, {"0", "100 for 1K"}, {"D", "10 for 100"}};
    for (const auto& [key, expected] : keys) {
        Tap(exchange + "keybord/Grid/" + key);
        EXPECT_EQ(shown(), expected) << key;
    }
    Tap(exchange + "ExChangeBtn");
    WayIn::Await("his potions", [] { return CountOf(potion) == 10; });
    WayIn::Await("the price", [] { return WidgetDriver::Text(exchange + "MyScore/Num") == "900"; });
    // One less than the 100 that ten potions cost. The second tap must send nothing, so the number
    // of requests stays at one.
    SetContribution(99);
    Tap(exchange + "ExChangeBtn");
    StepFor(0.3);
    EXPECT_EQ(heard.All<CGuildRemoveItemToBag>().size(), 1u) << "he can't pay for ten any more";
    Send(EEvent::UI_Hide, window);
    Open();
    // The panel for exchanging belongs to a chosen item, and after reopening none is chosen.
    EXPECT_FALSE(WidgetDriver::IsVisible(exchange + "ExChangeBtn"));
}

TEST_F(GuildWarehouse, WhatHeCanAffordHeTakes) {
    Open();
    Carry(finestSword);
    Carry(sword);
    GiveAll();
    // Exactly the price of the plain sword, so the filter must let through what costs all he has.
    // Afterwards his contribution is 0.
    SetContribution(180);
    Tap(store + "check_1");
    EXPECT_TRUE(!IsFilled(offered) && IsFilled(offered + 1)) << "the dearer one leaves a gap";
    Tap(Cell(offered + 1));
    ASSERT_TRUE(Shows(62000));
    EXPECT_EQ(WidgetDriver::Text("ToolTip/Price/Amount"), "180");
    Tap(TipButton());
    WayIn::Await("the sword", [] { return Things().GetItemByID(sword) != nullptr; });
    WayIn::Await("the price", [] { return Contribution() == 0; });
    AwaitLength(offered + 1);
}

TEST_F(GuildWarehouse, PagesFollowOneAnother) {
    // Hands the manager a page as if the server had sent it. All records are built before the
    // entries made from them and last until the call returns, so an entry may refer to their
    // bytes.
    auto send = [](int number, std::vector<int> items) {
        std::vector<SGuildGetGuildStoreListResp::data_t> things;
        std::vector<std::vector<uint8_t>> records;
        for (int item : items)
            records.push_back(sandbox::ItemRecord({.series = static_cast<uint64_t>(item), .id = item}));
        for (const std::vector<uint8_t>& record : records)
            things.push_back({.userItemData = record});
        Guild().GetGuildStoreListResp({.data = things, .page = number});
    };
    auto shown = [] {
        std::vector<int> items;
        for (const GuildStoreData& entry : Guild().ShowDataList())
            items.push_back(entry.item->wItemId);
        return items;
    };
    send(1, {20401, sword});
    send(2, {finestSword});
    // The second page adds to the first, and the order is made over both: the guild's offer first,
    // then the finest sword, though it came last.
    EXPECT_EQ(shown(), std::vector({potion, finestSword, sword, 20401}));
    send(1, {staff});
    // Page 1 starts the list afresh: everything from the earlier pages is gone, and only the offer
    // and the staff remain.
    EXPECT_EQ(shown(), std::vector({potion, staff}));
}

TEST_F(GuildWarehouse, ItsTipsCloseWithIt) {
    Open();
    Tap(Cell(0));
    ASSERT_TRUE(Shows(62000));
    Send(EEvent::UI_Hide, window);
    StepFor(0.1);
    EXPECT_FALSE(XUIManager::SP().IsShow(62000)) << "what it offers would concern his own bank";
}

// There are two ways out: the page's own button, which leaves the window standing, and the back
// key, which closes the window. Both must clear the flag, and between them the page has to open
// again in a window that is already there.
TEST_F(GuildWarehouse, CountsAsOpenOnlyWhileItIsSeen) {
    Open();
    Tap(page + "CloseBtn");
    EXPECT_TRUE(!Guild().IsGuildStoreOpen() && XUIManager::SP().IsShow(window)) << "the page beneath is there";
    Open();
    PressBack();
    EXPECT_FALSE(Guild().IsGuildStoreOpen()) << "also when the window is gone";
}

} // namespace

} // namespace client
