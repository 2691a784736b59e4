// The treasure window as the player uses it: he hunts for yuanbao, free or with a map, and fetches what he has found.
#include "client/app/XLogicWorld.h"
#include "client/features/achievements/XAchieveManager.h"
#include "client/features/trade/treasure/XTreasureManager.h"
#include "client/features/trade/treasure/XTreasurePageUI.h"
#include "client/items/XItemManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XWeUIRoot.h"
#include "client/world/entities/XMainPlayer.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Works the treasure window from the first hunt to the emptied store, and checks requests, counts,
// dots and prizes. Hunt taps a button and waits until the finds have grown by the wanted number;
// they stay in the store until he fetches them into his bag. Known() gives the client's own
// record, the widget texts what the player sees, and heard the requests that went out. The last
// tests call single functions directly, without a hunt.
constexpr int window = EUIPanel::eTreasureUI, tonic = 40004, map = 10084;
// The later paths are built from root when the program starts, so root has to stand first.
const std::string root = "TreasureUI/RootWin/", hunts = root + "TreasurePage/", finds = root + "TreasureShowPage/",
                  store = root + "StoreHousePage/";

constexpr const char* dotOfButton = "ActivityUI/activity/arrow/btnlist/detail/grid9/flag";

class TreasureHunt : public Play {
protected:
    // What signing in sent is forgotten before the window opens, so counts and last messages
    // belong to the window alone.
    void EnterAndOpen() {
        Enter("ada");
        heard.Forget();
        Open();
    }

    static void Open() { OpenWindow(window); }
    static XTreasureManager& Known() { return XTreasureManager::SP(); }
    // No tip at all counts as dark, and so does one whose count of references has fallen to zero.
    static bool IsLit(int dot) {
        const IconTip* tip = XIconTipManager::SP().GetIconTipBy(dot);
        return tip && tip->GetRef() > 0;
    }
    // By a button of the first page or that beneath the finds, until these are there.
    void Hunt(const std::string& button, size_t wanted) {
        // Counts from what is already there, so that hunts can follow one another without the
        // store being emptied.
        size_t before = static_cast<size_t>(Known().GetItemListCount());
        WidgetDriver::Tap(button);
        WayIn::Await("finds", [&] { return static_cast<size_t>(Known().GetItemListCount()) == before + wanted; });
        StepFor(0.2);
    }
    // Needs at least one hunt since the last Forget, as back() of an empty list is undefined.
    int LastKind() const { return heard.All<CHuntTreasureHuntTreasureReq>().back().huntID; }
    static std::string Cell(int place) { return store + "Content/Scroll View/Grid/cell" + std::to_string(place); }
    static bool IsFilled(int place) { return WidgetDriver::IsVisible(Cell(place) + "/imageSprite"); }

    Heard heard{sandbox.game};
};

TEST_F(TreasureHunt, TenFindsWaitUntilTheBagHasRoom) {
    EnterAndOpen();
    // Ten hunts cost 90, so 185 pays for two rounds: 95 are left after the first and 5 after the
    // second.
    Run("money yuanbao 185");
    WayIn::Await("his money", [] { return WidgetDriver::Text(hunts + "YuanbaoCell/countLab") == "185"; });
    Hunt(hunts + "hunt-btn-2", 10);
    EXPECT_FALSE(WidgetDriver::Find(finds + "ItemContainer").Child(9)->LocalScale().x > 0) << "one after another";
    StepFor(3);
    // A hidden find counts as size 0 and fails, so after three seconds all must be both active and
    // fully grown.
    for (const SceneObject* find : WidgetDriver::Find(finds + "ItemContainer").Children())
        EXPECT_EQ(find->IsActiveInTree() ? find->LocalScale().x : 0, 1);
    Hunt(finds + "hunt-btn", 10);
    EXPECT_EQ(WidgetDriver::Text(finds + "YuanbaoCell/countLab"), "5");
    WidgetDriver::Tap(finds + "hunt-btn"); // five are too few for ten more
    StepFor(0.5);
    // Still two: the third tap sent no request and brought up a message box instead.
    EXPECT_EQ(heard.All<CHuntTreasureHuntTreasureReq>().size(), 2u);
    WidgetDriver::Tap("MessageBox/panel/cancelbtn"); // he may buy more

    // 37 lots of 20 tonics leave three places in the bag, fewer than the 20 finds need.
    for (int i = 0; i < 37; ++i)
        Run(fmt::format("give {} 20", tonic));
    WayIn::Await("a nearly full bag", [] { return Things().GetEmptyPosNum(XItemManager::Bag) == 3; });
    WidgetDriver::Tap(finds + "confirm-btn");
    WidgetDriver::Tap(hunts + "treasurebag-btn");
    StepFor(0.2);
    EXPECT_TRUE(IsFilled(19));
    WidgetDriver::Tap(store + "GetOutBtn");
    WayIn::Await("what has room", [] { return Known().GetItemListCount() == 17; });
    StepFor(0.2);
    // One request for each thing that has room, and none for the other 17. These close up, so
    // cells 0 to 16 are filled and 17 is empty.
    EXPECT_EQ(heard.All<CHuntTreasureGetOutItem>().size(), 3u);
    EXPECT_TRUE(IsFilled(0));
    EXPECT_TRUE(IsFilled(16));
    EXPECT_FALSE(IsFilled(17));
    // With a full bag neither the button nor a tap on a single find may take anything out.
    WidgetDriver::Tap(store + "GetOutBtn");
    WidgetDriver::Tap(Cell(0));
    StepFor(0.5);
    EXPECT_EQ(Known().GetItemListCount(), 17) << "the bag is full";
}

TEST_F(TreasureHunt, TakesAFreeOneThenAMapThenYuanbao) {
    EnterAndOpen();
    EXPECT_TRUE(IsLit(tagIconTip::enFreeTreasure));
    EXPECT_TRUE(WidgetDriver::Find(dotOfButton).IsActive());
    EXPECT_EQ(WidgetDriver::Text(hunts + "hunt-btn-1/Label2"), "Free");
    Hunt(hunts + "hunt-btn-1", 1);
    // A free hunt and one with a map are both sent as Unpaid; only yuanbao makes it Single further
    // down.
    EXPECT_EQ(LastKind(), XTreasureManager::Unpaid);
    EXPECT_FALSE(IsLit(tagIconTip::enFreeTreasure));
    EXPECT_EQ(WidgetDriver::Text(hunts + "hunt-btn-1/Label2"), "10");

    Run(fmt::format("give {}", map));
    WayIn::Await("the map", [] { return Known().GetHuntMapCount() == 1; });
    EXPECT_EQ(WidgetDriver::Text(finds + "KeyCell/countLab"), "1");
    Hunt(finds + "hunt-btn", 1);
    EXPECT_EQ(LastKind(), XTreasureManager::Unpaid);
    EXPECT_EQ(Known().GetHuntMapCount(), 0);

    // Neither a free hunt nor a map nor money is left, so the count stays at the two finds he has.
    WidgetDriver::Tap(finds + "hunt-btn");
    StepFor(0.5);
    EXPECT_EQ(Known().GetItemListCount(), 2) << "he has no yuanbao";
    WidgetDriver::Tap("MessageBox/panel/cancelbtn"); // and may buy some
    Run("money yuanbao 10");
    WayIn::Await("his money", [] { return WidgetDriver::Text(finds + "YuanbaoCell/countLab") == "10"; });
    Hunt(finds + "hunt-btn", 1);
    EXPECT_EQ(LastKind(), XTreasureManager::Single);
    // The finds have not been looked at yet, which keeps the dot on the button until the store is
    // opened.
    EXPECT_TRUE(WidgetDriver::Find(dotOfButton).IsActive());
    WidgetDriver::Tap(finds + "confirm-btn");
    WidgetDriver::Tap(hunts + "treasurebag-btn");
    EXPECT_FALSE(WidgetDriver::Find(dotOfButton).IsActive()) << "he has seen his finds, and points buy nothing here";
}

TEST_F(TreasureHunt, ATapTakesOneOutAndLeavesAGap) {
    EnterAndOpen();
    Run("money yuanbao 90");
    WayIn::Await("his money", [] { return WidgetDriver::Text(hunts + "YuanbaoCell/countLab") == "90"; });
    Hunt(hunts + "hunt-btn-2", 10);
    WidgetDriver::Tap(finds + "confirm-btn");
    WidgetDriver::Tap(hunts + "treasurebag-btn");
    EXPECT_TRUE(IsLit(tagIconTip::enTreasure)) << "his points buy something";
    // Read before the tap, since the place is empty afterwards; the number then proves that this
    // very thing reached the bag.
    uint64_t taken = Known().GetItembyPos(5)->series;
    WidgetDriver::Tap(Cell(5));
    WayIn::Await("it", [taken] { return Things().GetItemByGUID(taken) != nullptr; });
    EXPECT_FALSE(IsFilled(5));
    EXPECT_TRUE(IsFilled(9));
    // Nine things now lie in cells 0 to 8, so the gap at 5 is filled and cell 9 becomes empty.
    WidgetDriver::Tap(store + "SortOutBtn");
    EXPECT_TRUE(IsFilled(5));
    EXPECT_FALSE(IsFilled(9));

    // Makes a new gap at the very front. Fetching all must not stop there, or the eight behind it
    // would stay.
    WidgetDriver::Tap(Cell(0));
    WayIn::Await("another", [] { return Known().GetItemListCount() == 8; });
    WidgetDriver::Tap(store + "GetOutBtn");
    WayIn::Await("all others, also behind the gap", [] { return Known().GetItemListCount() == 0; });
    EXPECT_TRUE(WidgetDriver::IsVisible(store + "Empty"));
}

TEST_F(TreasureHunt, ItsDotShinesAsLongAsThereIsAReason) {
    EnterAndOpen();
    // The free hunt has a dot of its own, so it does not light this one.
    EXPECT_FALSE(IsLit(tagIconTip::enTreasure));
    Run(fmt::format("give {}", map));
    WayIn::Await("the dot", [] { return IsLit(tagIconTip::enTreasure); });
    // The free hunt is used before the map, so the map remains as a reason once the finds have
    // been seen.
    Hunt(hunts + "hunt-btn-1", 1); // the free one
    WidgetDriver::Tap(finds + "confirm-btn");
    WidgetDriver::Tap(hunts + "treasurebag-btn");
    EXPECT_TRUE(IsLit(tagIconTip::enTreasure)) << "he has a map";

    SignOut();
    Enter("ada");
    WayIn::Await("the dot again", [] { return IsLit(tagIconTip::enTreasure); });
    Open();
    // No free hunt is left, so this one uses up the map; the find he has not looked at is now the
    // reason.
    Hunt(hunts + "hunt-btn-1", 1);
    EXPECT_TRUE(IsLit(tagIconTip::enTreasure)) << "he has not seen what he found";
}

TEST_F(TreasureHunt, NoDotShinesOnTheButtonWhileItIsClosed) {
    // Set before he enters, so that the button is closed from the start. The free hunt is there as
    // a reason, yet the dot may show only after "quests 3013" has opened the button.
    Run("quests on");
    Enter("ada");
    WayIn::Await("a free hunt", [] { return Known().FreeTime > 0; });
    StepFor(2);
    EXPECT_FALSE(WidgetDriver::Find(dotOfButton).IsActive());
    Run("quests 3013");
    WayIn::Await("the dot", [] { return WidgetDriver::Find(dotOfButton).IsActive(); });
}

TEST_F(TreasureHunt, LeavesNothingBehind) {
    EnterAndOpen();
    Run("money yuanbao 90");
    WayIn::Await("his money", [] { return WidgetDriver::Text(hunts + "YuanbaoCell/countLab") == "90"; });
    Hunt(hunts + "hunt-btn-2", 10);
    auto close = [] {
        PressBack();
        StepFor(2);
        auto widgets = XWeUIRoot::Current()->Owner().GetComponentsBelow<Widget>(true).size();
        return std::pair(XEventManager::SP().HandlerCount(), widgets);
    };
    // Measured after a first visit and not before it, so that what is made once and kept does not
    // count as left behind. Each later visit must come back to the same numbers of handlers and
    // widgets.
    auto left = close();
    EXPECT_FALSE(heard.All<CHuntTreasureEnterTreasureUI>().back().isEnter);
    for (int i = 0; i < 5; ++i) {
        Open();
        // Goes through the other pages too, so that whatever they set up is also part of the
        // count.
        Send(EEvent::TreasurePageChange, ETreasurePage::TreasureShowPage);
        Send(EEvent::TreasurePageChange, ETreasurePage::BagPage);
        EXPECT_EQ(close(), left);
    }
}

TEST_F(TreasureHunt, ItsServerRemembersWhoFoundWhat) {
    constexpr int hunted = 8; // an event of goals
    EnterAndOpen();
    Run("money yuanbao 90");
    WayIn::Await("his money", [] { return WidgetDriver::Text(hunts + "YuanbaoCell/countLab") == "90"; });
    Hunt(hunts + "hunt-btn-2", 10);
    EXPECT_EQ(XAchieveManager::SP().GetAchieveEventCount(hunted), 10);
    auto news = [] { return WidgetDriver::Text(hunts + "treasurenews/log/label"); };
    std::string before = news();
    // Each entry ends in a line break, so ten finds give ten of them.
    EXPECT_EQ(std::ranges::count(before, '\n'), 10);
    PressBack();
    // The client forgets first; otherwise the old news could come from its own memory and not from
    // the state that was loaded.
    Known().ClearData();
    ASSERT_TRUE(sandbox.game.state.Load(sandbox.game.state.Save())) << "as at a restart";
    Open();
    WayIn::Await("the same news", [&] { return news() == before; });
}

TEST_F(TreasureHunt, PointsBuyWhatHisClassCanUse) {
    EnterAndOpen();
    std::string offered;
    // Types, their order and the number of goods go into one string, so a single comparison covers
    // them all.
    for (const auto& [type, goods] : Known().GetCfgList())
        offered += fmt::format("{}: {} ", type, goods.size());
    EXPECT_EQ(offered, "1: 6 2: 1 3: 1 ");
    const XCfgHuntShop& material = *Known().GetCfgList()[0].second[0]; // for 20 points
    // The edge of the price: with 19 points he cannot buy it, with 20 he can.
    XMainPlayer::Get()->DynSet(EPD::PROP_ACTOR_DMKJ_POINT, material.costnum_1() - 1);
    EXPECT_FALSE(XTreasureManager::CanAfford(material));
    XMainPlayer::Get()->DynSet(EPD::PROP_ACTOR_DMKJ_POINT, material.costnum_1());
    EXPECT_TRUE(XTreasureManager::CanAfford(material));
    XMainPlayer::Get()->DynSet(EPD::PROP_ACTOR_DMKJ_POINT, 10000);
    EXPECT_FALSE(XTreasureManager::CanAfford(*Known().GetCfgList()[1].second[0])) << "it also costs five sigils";
    // As a signed int this is -1294967296. Were it compared with its sign, the richest player
    // could buy nothing.
    XMainPlayer::Get()->DynSet(EPD::PROP_ACTOR_DMKJ_POINT, static_cast<int>(3'000'000'000));
    EXPECT_TRUE(XTreasureManager::CanAfford(material)) << "points have no sign";
}

TEST_F(TreasureHunt, ThePrizesSuitTheDay) {
    auto library = [](int openDay, int combineDays) {
        GlobalData::SetOpenDay(openDay);
        GlobalData::SetCombineDays(combineDays);
        const XCfgHuntShow* row = XTreasurePageUI::SelectLib();
        return row ? row->libId() : 0;
    };
    EXPECT_EQ(library(0, 0), 3);
    EXPECT_EQ(library(1, 0), 1);
    // Two rows would fit these days, and the earlier one wins.
    EXPECT_EQ(library(7, 3), 1) << "the first one counts";
    EXPECT_EQ(library(8, 7), 2);
    // The days are global and would outlast this test, so both go back to 0.
    library(0, 0);
}

TEST_F(TreasureHunt, NamesInTheNewsAreNoMarkUp) {
    SceneObject* list = SceneObject::Make("list");
    auto* label = SceneObject::Make("label", list)->AddComponent<Label>();
    // The first name holds what looks like bold and colour. It must survive WithoutMarkup letter
    // by letter, so SetLog has to mark it as plain text. The second entry's item has no name, and
    // its line simply ends after "found".
    XTreasurePageUI::SetLog(label, {{"", std::string("[b]An[FF0000]n\0\0", 14), 41003}, {"", "Bob", 1}}, 3203);
    EXPECT_EQ(WithoutMarkup(label->Text()), "[b]An[FF0000]n found Star Iron\nBob found \n");
    list->Destroy();
}

} // namespace

} // namespace client
