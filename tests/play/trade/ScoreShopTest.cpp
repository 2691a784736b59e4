// The points shop in the treasure window: it shows what the points of hunts buy, and sells nothing.
#include <gmock/gmock.h>

#include "client/features/trade/treasure/XTreasureManager.h"
#include "protocol/HuntTreasure.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

using testing::ElementsAre;

// Checks the page of the treasure window that shows what points from hunts would buy. SetUp opens
// the window, Hunt pays for hunts and so gains points, and Goods reads the list into short lines
// that can be compared as a whole. The words on the buttons follow his points even while the page
// is open. The second test watches the requests instead, since the page may report that it opens
// and closes but must not ask for any hunt.
const std::string root = "TreasureUI/RootWin/", shop = root + "ScorePage/", goods = shop + "bg/right-scroll/Grid";

// Starts each test with the treasure window open but its points page not yet chosen.
class ScoreShop : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        OpenWindow(EUIPanel::eTreasureUI);
    }
    // Ten points each.
    void Hunt(int times) {
        Run("money yuanbao 1000");
        // Waits for the money to show in the window, where 1000 is shortened to 1K, so that the
        // hunt is not asked for before he can pay.
        WayIn::Await("his money",
                     [] { return WidgetDriver::Text(root + "TreasurePage/YuanbaoCell/countLab") == "1K"; });
        // The second argument tells a single hunt from a series, 1 or 2, and the third how many
        // there are.
        HuntTreasureFunction::HuntTreasureReq(0, times == 1 ? 1 : 2, static_cast<uint8_t>(times));
        WayIn::Await("finds", [times] { return XTreasureManager::SP().GetItemListCount() >= times; });
    }
    static void Open() {
        WidgetDriver::Tap(root + "TreasurePage/scoreexchange-btn");
        StepFor(0.3);
    }
    static std::string Tab(int index) { return shop + "bg/left-scroll/" + std::to_string(index); }
    static std::string TextOf(const SceneObject& row, const char* part) {
        return row.Find(part)->GetComponentBelow<Label>(true)->Text();
    }
    // All goods, from above: price, word on the button, and a star for the chosen one.
    static std::vector<std::string> Goods() {
        std::vector<std::string> all;
        // A row becomes, for example, "20 points: Exchange *" when it is affordable and chosen.
        for (const SceneObject* row : WidgetDriver::Find(goods).Children())
            all.push_back(TextOf(*row, "tip") + ": " + TextOf(*row, "buybtn/label") +
                          (row->Find("selectSprite")->IsActive() ? " *" : ""));
        return all;
    }
};

TEST_F(ScoreShop, PricesTellWhatHisPointsBuy) {
    Open();
    EXPECT_THAT(Goods(), testing::Each(testing::HasSubstr("Not enough")));
    WidgetDriver::Tap(shop + "bg/ExitBtn");
    EXPECT_FALSE(WidgetDriver::IsVisible(shop + "title"));

    Hunt(10);
    Send(EEvent::TreasurePageChange, ETreasurePage::ScorePage);
    StepFor(0.3);
    EXPECT_EQ(WidgetDriver::Text(shop + "bg/JinbiCell/countLab"), "100");
    // Ten hunts at ten points make 100. The good for exactly 100 can be had, the one for 120
    // cannot, and the first is chosen from the start.
    EXPECT_THAT(Goods(), ElementsAre("20 points: Exchange *", "40 points: Exchange", "100 points: Exchange",
                                     "120 points: Not enough", "400 points: Not enough", "500 points: Not enough"));

    // He gains more while he looks on.
    Hunt(10);
    WayIn::Await("dearer goods", [] { return Goods()[3] == "120 points: Exchange"; });
    Send(EEvent::TreasurePageChange, ETreasurePage::ScorePage); // the finds lay over it

    WidgetDriver::Tap(Tab(1));
    // This good needs a thing besides the points, and both have to be named in its price.
    EXPECT_THAT(Goods(), ElementsAre("800 points and 5 × River Sigil: Not enough *")) << "of his class";
    const SceneObject& list = WidgetDriver::Find(shop + "bg/right-scroll");
    float start = list.LocalPosition().y;
    // The drag begins on the good itself, so a row must pass it on to the list. Its name is looked
    // up, as it is not fixed here.
    WidgetDriver::Drag(goods + "/" + std::string(WidgetDriver::Find(goods).Child(0)->Name()), {0, -60});
    EXPECT_LT(list.LocalPosition().y, start);
    StepFor(2);
    EXPECT_NEAR(list.LocalPosition().y, start, 1) << "a short list springs back";
    WidgetDriver::Tap(Tab(0));
    EXPECT_EQ(Goods().size(), 6u);
}

TEST_F(ScoreShop, ATapChoosesAndNoButtonBuys) {
    // Made after the window was opened, so that the first report heard is that of the points page.
    Heard heard(sandbox.game);
    Open();
    SceneObject& list = WidgetDriver::Find(goods);
    WidgetDriver::TapAt(WidgetDriver::ScreenPoint(goods + "/" + std::string(list.Child(1)->Name())));
    WidgetDriver::Tap(shop + "bg/GetBtn");
    // Leaves time for a wrong request to arrive, before the one report and the lack of hunts are
    // checked.
    StepFor(0.5);
    ASSERT_EQ(heard.All<CHuntTreasureEnterTreasureUI>().size(), 1u);
    EXPECT_EQ(heard.All<CHuntTreasureEnterTreasureUI>()[0].nUIid, 0);
    EXPECT_TRUE(heard.All<CHuntTreasureEnterTreasureUI>()[0].isEnter);
    EXPECT_TRUE(heard.All<CHuntTreasureHuntTreasureReq>().empty());

    // The server's news is sent by hand, and the line must name who got something while the page
    // is open.
    Run(R"(send SHuntTreasureHuntJiFenExNews {"news":[{"date":"","name":"Bob","id":41003}]})");
    WayIn::Await("the news",
                 [] { return WidgetDriver::Text(shop + "Record/treasurenews/log/label").starts_with("Bob got "); });
    // Forgets the report of the opening, so that what is found below comes from closing.
    heard.Forget();
    PressBack();
    StepFor(0.5);
    std::vector<CHuntTreasureEnterTreasureUI> left = heard.All<CHuntTreasureEnterTreasureUI>();
    // Closing may report other pages as well, so it is enough that the points page is among those
    // left.
    EXPECT_TRUE(std::ranges::any_of(left, [](const auto& page) { return page.nUIid == 0 && !page.isEnter; }));
}

} // namespace

} // namespace client
