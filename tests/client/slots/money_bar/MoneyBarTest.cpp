/*
 * Checks the bar of money boxes at the top of a window: which boxes it shows, how they follow the
 * player's money, and where a tap on them or on the exit leads. Each test hands a bar its
 * configuration through Show, which waits until the bar's objects exist, and then finds the boxes
 * by their paths. Events sent by the test stand for changes in the game, and the widgets are read
 * or tapped as the player would.
 */
#include <gmock/gmock.h>

#include "client/core/ask/Notices.h"
#include "client/slots/money_bar/XUTTopCommonGold.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XWeUIRoot.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/Panel.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

class MoneyBar : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        SceneObject* anchor = XWeUIRoot::Anchor(EUIAnchor::eCenter);
        window = SceneObject::Make("Window", anchor);
        window->SetLayer(anchor->Layer());
        auto* panel = window->AddComponent<Panel>();
        panel->SetBlock(true);
        panel->SetSortingOrder(60);
    }
    void TearDown() override { window->Destroy(); }

    void Show(XUTTopCommonGold& bar, int showType, int panel = 0, const XTopCommonGold::Action& leave = {}) {
        bar.SetShowConfig(panel, window.Get(), "title_bag", {}, leave, showType);
        bar.OnShow();
        // The bar isn't there right after OnShow, so frames must pass first. Its layer can be set
        // only then, because SetLayerOfAll reaches just the children that exist.
        ASSERT_TRUE(StepUntil([&] { return bar.Bar() != nullptr; }));
        window->SetLayerOfAll(window->Layer());
        StepFor(0.1);
    }
    static std::string Box(int index) { return "TopCommonGold/Grid/money" + std::to_string(index); }
    // Joins the numbers of the visible boxes, so "02" means that the first and the third are
    // shown.
    static std::string Shown() {
        std::string shown;
        for (int i = 0; i < 4; ++i)
            shown += WidgetDriver::IsVisible(Box(i)) ? std::to_string(i) : "";
        return shown;
    }

    Ref<SceneObject> window;
};

TEST_F(MoneyBar, ShowsTheKindsThatItsWindowWants) {
    const struct {
        int type;
        const char* shown;
    } cases[] = {{0, "012"}, {1, "012"}, {6, "1"}, {8, "02"}, {16, ""}};
    for (auto [type, shown] : cases) {
        XUTTopCommonGold bar;
        Show(bar, type);
        EXPECT_EQ(Shown(), shown) << type;
        // The next bar has the same paths, so this one must be gone before Shown looks again.
        window->Child(0)->Destroy();
        StepFor(0.05);
    }
}

TEST_F(MoneyBar, FollowsWhatHeOwnsAndShowsStorePointsBesideTheShop) {
    XDynamicAttrMgr& own = XMainPlayer::Get()->DynamicAttrs();
    own.Set(EPD::PROP_ACTOR_COIN, 3'000'000'000u);
    own.Set(EPD::PROP_ACTOR_STOREPOINT, 77u);
    XUTTopCommonGold bar;
    Show(bar, 1);
    EXPECT_EQ(WidgetDriver::Text(Box(2) + "/countLab"), UITools::GetCoinString(3'000'000'000));

    // Only the property in changes is renewed. Box 2 keeps its amount, though changes holds
    // nothing for it.
    XDynamicAttrMgr changes;
    changes.Set(EPD::PROP_ACTOR_YUANBAO, 12u);
    Send(EEvent::Main_PropMoney, &changes);
    EXPECT_EQ(WidgetDriver::Text(Box(0) + "/countLab"), "12");
    EXPECT_EQ(WidgetDriver::Text(Box(2) + "/countLab"), UITools::GetCoinString(3'000'000'000));

    // Opening the shop adds the fourth box with the store points, and closing it takes that box
    // away again.
    Send(EEvent::OpenedShopUI, true);
    EXPECT_EQ(Shown(), "0123");
    EXPECT_EQ(WidgetDriver::Text(Box(3) + "/countLab"), "77");
    EXPECT_EQ(WidgetDriver::Find(Box(3)).LocalPosition(), Vector3(-630, 0, 0));
    Send(EEvent::OpenedShopUI, false);
    EXPECT_EQ(Shown(), "012");

    bar.OnHide();
    EXPECT_FALSE(WidgetDriver::IsVisible("TopCommonGold"));
}

TEST_F(MoneyBar, LeadsToMoreMoneyAndOut) {
    // Static, so the answer given to guideToGet needs no capture and may outlive the test; cleared
    // because a repeated run would find the old entries.
    static std::vector<int> asked;
    asked.clear();
    ask::guideToGet.AnswerWith([](int award, int panel, int) { asked.insert(asked.end(), {award, panel}); });
    std::vector<int> hidden;
    XEventManager::SP().AddHandler([&](int, Arguments args) { hidden.push_back(args[0].To<int>().value_or(0)); },
                                   {EEvent::UI_Hide});
    XUTTopCommonGold bar;
    Show(bar, 1);
    EXPECT_FALSE(WidgetDriver::IsVisible("TopCommonGold/ExitBtn")) << "it would lead nowhere";
    EXPECT_FALSE(WidgetDriver::IsVisible("TopCommonGold/wenhao")) << "nobody helps";
    WidgetDriver::Tap(Box(0));
    // With a callback the exit button appears, and a tap runs the callback without sending
    // UI_Hide, so -1 is all that hidden gets.
    bar.SetExitCallBack([&] { hidden.push_back(-1); });
    WidgetDriver::Tap("TopCommonGold/ExitBtn");
    window->Child(0)->Destroy();
    StepFor(0.05);

    // This bar has a panel but no callback, so its exit hides that panel through UI_Hide.
    Show(bar, 1, EUIPanel::eGuildUI);
    WidgetDriver::Tap(Box(2));
    WidgetDriver::Tap("TopCommonGold/ExitBtn");
    // Pairs of award and panel. The first bar had panel 0 and names eRolePropUI instead; the
    // second names its own panel.
    EXPECT_THAT(asked, testing::ElementsAre(15, EUIPanel::eRolePropUI, 6, EUIPanel::eGuildUI));
    EXPECT_THAT(hidden, testing::ElementsAre(-1, EUIPanel::eGuildUI));
}

} // namespace

} // namespace client
