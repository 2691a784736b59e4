// The cards that make players VIPs, the table of all privileges, and what stands beside each level.
#include <gmock/gmock.h>

#include "client/features/vip/invest/InvestPage.h"
#include "client/features/vip/showcase/LevelShowcase.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "protocol/VipRechargeSystem.h"
#include "tests/play/Leftovers.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr int vip = EUIPanel::eVipUI, vipParts = 62960;
const std::string levels = "VipUI/RootWin/vip-bg/vipItemList/", cards = "VipUI/RootWin/vip-bg/vipCard/",
                  table = "VipUI/RootWin/welfare-page/", rows = table + "privilege-scroll";

class VipCards : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    void Rise(int level) {
        Run("vip " + std::to_string(level));
        WayIn::Await("the level", [level] { return Own(EPD::PROP_ACTOR_VIP_GRADE) == level; });
    }
    void Earn(int yuanbao) {
        Run("money yuanbao " + std::to_string(yuanbao));
        WayIn::Await("the money", [yuanbao] { return Own(EPD::PROP_ACTOR_YUANBAO) == yuanbao; });
    }
    static int Own(int attribute) { return XMainPlayer::Get()->DynGet(attribute); }
    // The numbers of the cards that the server was asked for.
    static std::vector<int> Asked(const Heard& heard) {
        std::vector<int> keys;
        for (const auto& request : heard.All<CVipRechargeSystemBuyMonthCard>())
            keys.push_back(request.actorID == 0 ? request.CardType : -1);
        return keys;
    }
    static void TapLevel(int level) { WidgetDriver::Tap(levels + fmt::format("vip-scroll/VIP{}", level)); }
    // The name of the texture that a figure is drawn into, once it is there.
    static std::string Figure() {
        const auto* widget = WidgetDriver::Find(levels + "ModelPanel/Model").GetComponent<TextureWidget>();
        return widget->Owner().IsActive() && widget->GetTexture() ? widget->GetTexture()->name : "";
    }
    static bool ShowsPicture() { return WidgetDriver::Find(levels + "arrowPanel/pic").IsActive(); }
    // As the table XCfgVip may ask for it.
    struct Showcase {
        LevelShowcase beside{WidgetDriver::Find("VipUI/RootWin/vip-bg/vipItemList")};
        void ShowFigure(int model) {
            beside.ShowVipTheme(LevelShowcase::Figure, std::to_string(model), {1.6f, 0, 1.3f, 0}, "");
        }
        void ShowPicture() { beside.ShowVipTheme(LevelShowcase::Picture, "vip_gift_5", {1, 0, 0, 0}, "vip_text_5"); }
    };
    // Of the one that stands before a camera of its own.
    static float FigureTurn() {
        for (const SceneObject* corner : LogicApp::SP()->Owner().Children()) {
            if (corner->Name().starts_with("ModelRTT_"))
                return corner->Child(1)->Euler().y;
        }
        throw DriverError("there is no figure");
    }
};

TEST_F(VipCards, ATapInThePanelBuysACard) {
    const std::string panel = levels + "VipCardSmallPanel/", card = panel + "ItemPanel/Grid/";
    Heard heard(sandbox.game);
    Earn(2000);
    OpenWindow(vip);
    EXPECT_FALSE(WidgetDriver::IsVisible(panel + "Title"));
    WidgetDriver::Tap(levels + "btn-bg");
    EXPECT_EQ(WidgetDriver::Find(panel + "ItemPanel/Grid").ChildCount(), 3);
    EXPECT_EQ(WidgetDriver::Text(card + "2/name"), "Gold Card");
    EXPECT_EQ(WidgetDriver::Picture(card + "2/itemSprite"), "2");

    Run("lag 3000");
    WidgetDriver::Tap(card + "3/BuyBtn");
    StepFor(2.5);
    WidgetDriver::Tap(card + "3/BuyBtn"); // before the answer has come
    WayIn::Await("the level", [] { return Own(EPD::PROP_ACTOR_VIP_GRADE) == 6; });
    WayIn::Await("the first day's gift", [] { return Own(EPD::PROP_ACTOR_BIND_YUANBAO) == 1980 + 200; });
    EXPECT_THAT(Asked(heard), testing::ElementsAre(3));
    EXPECT_EQ(Own(EPD::PROP_ACTOR_YUANBAO), 20);
    WidgetDriver::Tap(card + "3/BuyBtn");
    WayIn::Await("the second request", [&] { return Asked(heard).size() == 2; });
    EXPECT_TRUE(WidgetDriver::IsVisible(panel + "Title"));
    WidgetDriver::Tap(panel + "CloseBtn");
    EXPECT_FALSE(WidgetDriver::IsVisible(panel + "Title"));
}

TEST_F(VipCards, ThePageOfCardsTellsWhatEachBringsAndLeavesOnceOneIsPaid) {
    auto line = [] { return WidgetDriver::Find(cards + "desc").Child(1)->GetComponentBelow<Label>()->Text(); };
    Heard heard(sandbox.game);
    Earn(400);
    OpenWindow(vipParts);
    WidgetDriver::Tap("VipParts/Try/Cards");
    WayIn::Await("the page", [] { return WayIn::Sees("VipUI/RootWin/vip-bg/vipCard/get-btn"); });
    EXPECT_FALSE(WidgetDriver::IsVisible(levels + "viptip"));
    EXPECT_EQ(WidgetDriver::Text(cards + "get-btn"), "Become a VIP");
    EXPECT_TRUE(WidgetDriver::IsVisible(cards + "1/select"));
    EXPECT_TRUE(WidgetDriver::IsVisible(cards + "desc-3"));
    EXPECT_EQ(line(), "Experience +2%, jades included");

    WidgetDriver::Tap(cards + "2");
    EXPECT_FALSE(WidgetDriver::IsVisible(cards + "1/select"));
    EXPECT_TRUE(WidgetDriver::IsVisible(cards + "2/select"));
    EXPECT_TRUE(WidgetDriver::IsVisible(cards + "desc-2"));
    EXPECT_EQ(WidgetDriver::Picture(cards + "viptitle"), "vip_4");
    EXPECT_EQ(line(), "Experience +8%, jades included");
    EXPECT_THAT(WidgetDriver::Text(cards + "desc-2/Contents"), testing::HasSubstr("Now: 980 bound yuanbao"));
    WidgetDriver::Tap(cards + "get-btn");
    EXPECT_TRUE(WidgetDriver::IsVisible(cards + "2/select")) << "he has too little for it";

    WidgetDriver::Tap(cards + "1");
    WidgetDriver::Tap(cards + "get-btn");
    EXPECT_TRUE(WidgetDriver::IsVisible(levels + "viptip"));
    WayIn::Await("the level", [] { return Own(EPD::PROP_ACTOR_VIP_GRADE) == 1; });
    EXPECT_THAT(Asked(heard), testing::ElementsAre(2, 1));
    EXPECT_EQ(WidgetDriver::Find(cards + "get-btn/Label").GetComponent<Label>()->Text(), "Buy a card");
}

TEST_F(VipCards, ThePurchasePanelComparesTheOldCardWithTheNewOne) {
    const std::string panel = "VipParts/BuyPanel/";
    Heard heard(sandbox.game);
    Earn(2000);
    OpenWindow(vipParts);
    WidgetDriver::Tap("VipParts/Try/Buy3");
    EXPECT_EQ(WidgetDriver::Picture(panel + "sourIcon"), "no-vip");
    EXPECT_FALSE(WidgetDriver::IsVisible(panel + "sourName"));
    EXPECT_EQ(WidgetDriver::Text(panel + "destName"), "Jade Card");
    EXPECT_EQ(WidgetDriver::Text(panel + "tipbg-2/label"), "The Jade Card lasts 30 days.");
    EXPECT_THAT(WidgetDriver::Text(panel + "Contents"), testing::HasSubstr("Now: 1,980 bound yuanbao"));
    WidgetDriver::Tap(panel + "get-btn");
    WayIn::Await("the level", [] { return Own(EPD::PROP_ACTOR_VIP_GRADE) == 6; });
    EXPECT_THAT(Asked(heard), testing::ElementsAre(3));
    WidgetDriver::Tap(panel + "close-btn");
    EXPECT_FALSE(WidgetDriver::IsVisible(panel + "destName"));

    WidgetDriver::Tap("VipParts/Try/Buy1");
    EXPECT_EQ(WidgetDriver::Text(panel + "sourName"), "Silver Card");
    EXPECT_TRUE(WidgetDriver::Find(panel + "sourName").GetComponent<Label>()->HasGradient());
    EXPECT_EQ(WidgetDriver::Picture(panel + "sourIcon"), "card_1");
}

TEST_F(VipCards, PagesForInvestingOpenWindowsOfTheirOwn) {
    OpenWindow(vipParts);
    EXPECT_THAT(WidgetDriver::Text("VipParts/Activities"), testing::HasSubstr("Buying together: 20"));
    InvestPage page;
    for (int window : {EUIPanel::eWelfareTouZhiUI, EUIPanel::eSevenDaysInvestment, EUIPanel::eVipInvestment}) {
        WidgetDriver::Tap(fmt::format("VipParts/Try/Invest{}", ++page.InvestType));
        WayIn::Await("its window", [window] { return XUIManager::SP().IsShow(window); });
        page.SetShow(false);
        WayIn::Await("its end", [window] { return !XUIManager::SP().IsShow(window); });
        Send(EEvent::UI_Destory, vip); // it covers the buttons
    }
}

TEST_F(VipCards, TheTableOfPrivilegesLightsHisOwnColumn) {
    auto lit = [] {
        std::vector<std::string> columns;
        for (const SceneObject* cell : WidgetDriver::Find(rows).Child(5)->Children()) {
            const auto* ground = cell->GetComponent<Sprite>();
            if (ground && ground->PictureName() == "privilege-bg3")
                columns.push_back(cell->Name());
        }
        return columns;
    };
    auto cell = [](int row, const char* path) { return WidgetDriver::Find(rows).Child(row)->Find(path); };
    OpenWindow(vip);
    WidgetDriver::Tap(levels + "welfare-bg");
    EXPECT_EQ(WidgetDriver::Find(rows).ChildCount(), 6) << "those that this game has";
    EXPECT_EQ(WidgetDriver::Text(table + "title/12"), "VIP 12");
    EXPECT_EQ(cell(5, "7/selected")->GetComponent<Sprite>()->PictureName(), "uncheck");
    EXPECT_EQ(cell(5, "8/selected")->GetComponent<Sprite>()->PictureName(), "check");
    EXPECT_EQ(cell(1, "4/title")->GetComponent<Label>()->Text(), "+8%");
    EXPECT_FALSE(cell(1, "4/selected")->IsActive());
    EXPECT_TRUE(lit().empty());
    for (int level : {12, 3}) {
        Rise(level);
        WayIn::Await("the column", [&] { return lit() == std::vector{std::to_string(level)}; });
    }
    WidgetDriver::Tap(table + "close-btn");
    EXPECT_TRUE(WidgetDriver::IsVisible(levels + "viptip"));
    EXPECT_FALSE(WidgetDriver::Find(table).IsActive());
}

TEST_F(VipCards, EachLevelShowsItsOwnPictureOrFigure) {
    OpenWindow(vip);
    EXPECT_TRUE(ShowsPicture());
    std::string power = WidgetDriver::Text(levels + "viptitleDesp/titleAttackLabel");
    TapLevel(4);
    EXPECT_EQ(WidgetDriver::Picture(levels + "arrowPanel/pic"), "vip_gift_4");
    EXPECT_NE(WidgetDriver::Text(levels + "viptitleDesp/titleAttackLabel"), power);

    Showcase showcase;
    showcase.ShowFigure(501);
    showcase.ShowPicture(); // before the figure has loaded
    WayIn::StepFor(1);
    EXPECT_TRUE(ShowsPicture());
    EXPECT_EQ(Figure(), "");

    showcase.ShowFigure(501);
    EXPECT_FALSE(ShowsPicture());
    WayIn::Await("the figure", [] { return Figure() == "Rtt_501"; });
    float before = FigureTurn();
    WidgetDriver::Drag(levels + "ModelPanel/Model", {-40, 0});
    EXPECT_NEAR(std::remainder(FigureTurn() - before, 360), 30, 1);

    for (int figure : {502, 501, 502})
        showcase.ShowFigure(figure);
    WayIn::Await("the last figure", [] { return Figure() == "Rtt_502"; });
}

TEST_F(VipCards, NothingStaysBehindWhenFiguresAreShownOrLoad) {
    auto look = [] {
        OpenWindow(vip);
        {
            Showcase showcase;
            showcase.ShowFigure(501);
            WayIn::Await("the figure", [] { return Figure() == "Rtt_501"; });
        }
        WidgetDriver::Tap(levels + "welfare-bg");
        Send(EEvent::UI_Destory, vip);
        WayIn::StepFor(0.1);
    };
    Leftovers::ExpectNoneOf(look);
}

TEST_F(VipCards, AWeaponStandsWhereALayoutHasRoomForIt) {
    constexpr uint32_t thing = 61001;
    Leftovers before = Leftovers::Await();
    SceneObject* root = SceneObject::Make("levels");
    auto* room = SceneObject::Make("Weapon", SceneObject::Make("ModelPanel", root))->AddComponent<TextureWidget>();
    {
        LevelShowcase showcase(*root);
        showcase.AttachWeapon(thing);
        WayIn::Await("the weapon", [room] { return room->GetTexture(); });
        EXPECT_EQ(room->GetTexture()->name, "Rtt_61001");
        showcase.AttachWeapon(thing); // which may still load when the window goes
    }
    root->Destroy();
    EXPECT_EQ(Leftovers::Await(), before);
}

} // namespace

} // namespace client
