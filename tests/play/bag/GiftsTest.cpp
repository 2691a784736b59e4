// What players have achieved, and what they get for it.
#include <gmock/gmock.h>

#include "client/features/achievements/XAchieveManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

using testing::ElementsAre;

// Raises levels and deeds by command, claims what they bring, and checks the rows, dots and menu
// that tell of it. Enter waits for the counts of gifts left, and RiseTo waits for the new level,
// so the windows are read after the client knows both. The level gifts are compared as one list of
// texts, which covers their order as well as their state. Dots are read from the icon tip manager
// or from the flags on the buttons, and they must follow the player who is signed in.
constexpr int menu = 62360, levelGifts = EUIPanel::eLevelUpUI, sevenDays = EUIPanel::eSevenDayUI, achievements = 5309;
constexpr int levelFive = 2360, levelTen = 2361, levelTwenty = 2362;
constexpr const char* rows = "LevelUpPageUI/Scroll/ScrollList/Grid";

class Gifts : public Play {
protected:
    // Hides the Enter of Play, so each test here also waits for the counts.
    void Enter(const std::string& account) {
        Play::Enter(account);
        WayIn::Await("his goals", [] { return !XAchieveManager::BattleLeftCount.empty(); });
    }
    void RiseTo(int level) {
        Run("level " + std::to_string(level));
        WayIn::Await("the level", [level] { return XMainPlayer::Get()->Level() == level; });
    }
    static bool Shines(int dot) { return XIconTipManager::SP().GetIconTipBy(dot)->GetRef() > 0; }

    // The rows of the gifts for levels, from above, each with what can be done.
    static std::vector<std::string> Rows() {
        std::vector<std::string> shown;
        for (SceneObject* row : WidgetDriver::Find(rows).Children()) {
            bool canClaim = row->Find("GetBtn")->IsActive();
            // A row shows either its button or its tip. The tip begins with a colour code of eight
            // characters, which is cut off, so a shorter text would throw. A reached level 5 reads
            // "Lv.5: Claim".
            std::string state =
                canClaim ? row->Find("GetBtn/Label")->GetComponent<Label>()->Text()
                         : row->Find("Tip")->GetComponent<Label>()->Text().substr(std::string("[FF9865]").size());
            shown.push_back(row->Find("LevelLabel")->GetComponent<Label>()->Text() + ": " + state);
        }
        return shown;
    }
    static std::string LeftOf(int gift) {
        return WidgetDriver::Text(std::string(rows) + "/" + std::to_string(gift) + "/CountLabel");
    }
    static void AwaitRows(const std::vector<std::string>& expected) {
        // The rows change some frames after a claim. Comparing once more after the wait prints
        // both lists if they still differ.
        StepUntil([&] { return Rows() == expected; });
        EXPECT_EQ(Rows(), expected);
    }
    // The row is found by the gift's number, as its position changes with each claim.
    static void Claim(int gift) { WidgetDriver::Tap(std::string(rows) + "/" + std::to_string(gift) + "/GetBtn"); }
};

TEST_F(Gifts, AClaimedGiftMovesToTheEnd) {
    Enter("ada");
    RiseTo(12);
    WayIn::Await("the dot", [] { return Shines(tagIconTip::enLevelUpGift); });
    OpenWindow(levelGifts);
    AwaitRows({"Lv.5: Claim", "Lv.10: Claim", "Lv.20: Not yet"});
    Claim(levelFive);
    // What can be claimed comes first, then what isn't reached, then what is done.
    AwaitRows({"Lv.10: Claim", "Lv.20: Not yet", "Lv.5: Claimed"});
    EXPECT_GE(CountOf(40001), 10);

    // Other windows come between, and it still follows.
    OpenWindow(sevenDays);
    EXPECT_FALSE(XUIManager::SP().IsShow(levelGifts));
    OpenWindow(levelGifts);
    // The gift for level 10 still waits, so one claim must not put out the dot.
    EXPECT_TRUE(Shines(tagIconTip::enLevelUpGift));
    Claim(levelTen);
    AwaitRows({"Lv.20: Not yet", "Lv.5: Claimed", "Lv.10: Claimed"});
    WayIn::Await("the dot's end", [] { return !Shines(tagIconTip::enLevelUpGift); });
}

TEST_F(Gifts, SomeAreForThoseWhoComeFirst) {
    Enter("ada");
    RiseTo(20);
    OpenWindow(levelGifts);
    AwaitRows({"Lv.5: Claim", "Lv.10: Claim", "Lv.20: Claim"});
    EXPECT_EQ(LeftOf(levelTwenty), "50 left");
    EXPECT_EQ(LeftOf(levelFive), "");
    // The sword is for his class; the others aren't shown.
    size_t slots = 0;
    for (SceneObject* slot : WidgetDriver::Find(std::string(rows) + "/2362/ScrollView/Grid").Children())
        slots += slot->IsActive();
    EXPECT_EQ(slots, 2u);

    Claim(levelTwenty);
    AwaitRows({"Lv.5: Claim", "Lv.10: Claim", "Lv.20: Claimed"});
    // Once claimed, the row is named by its number plus 100: 2362 becomes 2462.
    WayIn::Await("one less", [] { return LeftOf(levelTwenty + 100) == "49 left"; });
    // With none left, the gift for level 10 is lost although he has reached the level.
    Run("left 2361 0");
    AwaitRows({"Lv.5: Claim", "Lv.10: Missed", "Lv.20: Claimed"});
}

TEST_F(Gifts, OneWithoutACountIsMissedAndStillShowsWhatItBrings) {
    Enter("ada");
    RiseTo(12);
    OpenWindow(levelGifts);
    AwaitRows({"Lv.5: Claim", "Lv.10: Claim", "Lv.20: Not yet"});
    XAchieveManager::BattleLeftCount.erase(levelFive);
    // Erasing the count tells nobody; this event makes the rows read it again.
    Send(EEvent::Activity_StatusChange_Event);
    AwaitRows({"Lv.10: Claim", "Lv.20: Not yet", "Lv.5: Missed"});
    auto* slot =
        WidgetDriver::Find(std::string(rows) + "/2360/ScrollView/Grid").Children()[0]->GetComponent<XActionIcon>();
    EXPECT_EQ(slot->IconNum->Text(), "10") << "potions";
}

TEST_F(Gifts, EachPlayerHasHisOwnDots) {
    // The half second gives a dot time to light, so that its absence means something.
    auto shinesFor = [this](const char* account) {
        Enter(account);
        StepFor(0.5);
        return Shines(tagIconTip::enLevelUpGift);
    };
    auto leave = [] {
        XLogicWorld::SP().ReStartAccount();
        WayIn::Await("the login", [] { return WayIn::Sees(WayIn::startButton); });
    };
    EXPECT_FALSE(shinesFor("ada"));
    RiseTo(5);
    leave();
    // The dot that ada's level has lit must not be handed on to the next player.
    EXPECT_FALSE(shinesFor("bram"));
    leave();
    EXPECT_TRUE(shinesFor("ada")) << "it has waited for him";
}

TEST_F(Gifts, AClosedWindowLeavesNothingBehind) {
    Enter("ada");
    auto openAndClose = [](int window) {
        OpenWindow(window);
        Send(EEvent::UI_Destory, window);
        StepFor(0.5);
        return XEventManager::SP().HandlerCount();
    };
    for (int window : {levelGifts, sevenDays, achievements}) {
        // The first round sets the measure, as it may add handlers that stay. After that, four
        // more rounds must each end with the same number, or something is left behind each time.
        size_t handlers = openAndClose(window);
        for (int i = 0; i < 4; ++i)
            EXPECT_EQ(openAndClose(window), handlers) << window;
    }
}

TEST_F(Gifts, TheMenuLeadsToWhatWaits) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eActivityUI));
    constexpr const char* button = "ActivityUI/activity/arrow/btnlist/detail/grid6";
    auto shines = [] { return WidgetDriver::Find(std::string(button) + "/flag").IsActive(); };
    EXPECT_FALSE(shines());
    RiseTo(5);
    WayIn::Await("the dot", shines);
    WidgetDriver::Tap(button);
    ASSERT_TRUE(Shows(menu));
    // The back key closes the menu, and the button must be able to open it again.
    XUIManager::SP().OnClickKeyCodeEscape();
    EXPECT_FALSE(XUIManager::SP().IsShow(menu));
    WidgetDriver::Tap(button);
    ASSERT_TRUE(Shows(menu));
    auto entry = [](int row) {
        std::string path = "Gifts/Menu/Rows/Row" + std::to_string(row);
        return WidgetDriver::Text(path + "/Label") + (WidgetDriver::IsVisible(path + "/flag") ? "!" : "");
    };
    // The inner parentheses keep the commas of the list from splitting the macro's arguments.
    EXPECT_THAT((std::vector{entry(3), entry(2), entry(1)}),
                ElementsAre("Level gift!", "Achievements!", "Gifts for seven days"));
    WidgetDriver::Tap("Gifts/Menu/Rows/Row3");
    EXPECT_TRUE(Shows(levelGifts));
    EXPECT_FALSE(XUIManager::SP().IsShow(menu));
}

TEST_F(Gifts, DeedsCountTowardsAchievements) {
    Enter("ada");
    // One short of the hundred, so that a single wolf finishes the goal.
    Run("deeds 2 99");
    OpenWindow(achievements);
    WidgetDriver::Tap("Achievements/Tabs/Tab2");
    std::string row = "Achievements/List/Content/Rows/Goal";
    EXPECT_EQ(WidgetDriver::Text(row + "/RewardDesc"), "Wolf hunter");
    EXPECT_EQ(WidgetDriver::Text(row + "/BtnExcute/name"), "Not yet");
    Run("spawn 104");
    const SceneObject& dot = WidgetDriver::Find("ActivityUI/activity/arrow/btnlist/detail/grid6/flag");
    EXPECT_FALSE(dot.IsActive());
    WayIn::Await("the hundredth wolf", [this] { return Run("hurt Grey Wolf 100000").empty(); });
    WayIn::Await("the reward", [&] { return WidgetDriver::Text(row + "/BtnExcute/name") == "Claim"; });
    EXPECT_TRUE(dot.IsActive());
    WidgetDriver::Tap(row + "/BtnExcute");
    WayIn::Await("the gift", [&] { return WidgetDriver::IsVisible(row + "/hasFinsh_Btn"); });
    EXPECT_FALSE(dot.IsActive());
}

TEST_F(Gifts, RowsOfAWindowThatNobodyHasSeenLearnOfTheirGoals) {
    Enter("ada");
    Send(EEvent::UI_Show, sevenDays);
    StepFor(0.07); // two frames
    OpenWindow(EUIPanel::eRolePropUI);
    // The level and the deeds change while another window is in front, and the row has to catch up
    // when its own returns.
    RiseTo(12);
    Run("deeds 2 99");
    StepFor(0.5);
    OpenWindow(sevenDays);
    EXPECT_EQ(WidgetDriver::Text("SevenDays/List/Content/Rows/Goal/BtnExcute/name"), "Claim");
}

TEST_F(Gifts, EachSignInBringsADaysGift) {
    Enter("ada");
    OpenWindow(sevenDays);
    std::string row = "SevenDays/List/Content/Rows/Goal";
    // No command came before this: the sign-in alone has earned the gift.
    EXPECT_EQ(WidgetDriver::Text(row + "/BtnExcute/name"), "Claim");
    WidgetDriver::Tap(row + "/BtnExcute");
    WayIn::Await("the gift", [&] { return WidgetDriver::IsVisible(row + "/hasFinsh_Btn"); });
    EXPECT_EQ(CountOf(10078), 1);
}

} // namespace

} // namespace client
