// What VIPs see in their window, get for their level, and pay for.
#include <gmock/gmock.h>

#include "client/core/ask/Program.h"
#include "client/items/ScriptRows.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/services/XItemTip.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Clock.h"
#include "protocol/Achieve.h"
#include "tables/XCfgGuideToGet.h"
#include "tests/play/Leftovers.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

constexpr int vip = EUIPanel::eVipUI;
const std::string pages = "VipUI/RootWin/", levels = pages + "vip-bg/vipItemList/", bar = levels + "vipprogress/";

class Vip : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        told.Listen();
    }
    static void Open() { OpenWindow(vip); }
    void Rise(const std::string& how, int level) {
        Run(how);
        WayIn::Await("the level", [level] { return Grade() == level; });
    }
    static int Grade() { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_VIP_GRADE); }
    static std::string Row(int level) { return levels + fmt::format("vip-scroll/VIP{}", level); }
    static std::vector<std::string> Lines() {
        std::vector<std::string> lines;
        for (const SceneObject* line : WidgetDriver::Find(levels + "desc").Children()) {
            if (line->IsActive())
                lines.push_back(line->GetComponentBelow<Label>()->Text());
        }
        return lines;
    }

    ToldNotices told;
};

TEST_F(Vip, TheWindowOpensWithHisLevel) {
    Rise("vip 5", 5);
    Open();
    EXPECT_EQ(WidgetDriver::Text(levels + "vipLabel"), "5");
    EXPECT_EQ(WidgetDriver::Text(levels + "viptip"), "All that VIP 4 has, and more.");
    EXPECT_EQ(Lines().size(), 4u);
    EXPECT_EQ(WidgetDriver::Picture(Row(5)), "Bt_vipanniu");
    EXPECT_TRUE(WidgetDriver::IsVisible(Row(5) + "/vipFlag"));
    EXPECT_FALSE(WidgetDriver::IsVisible(levels + "begin"));

    WidgetDriver::Tap(Row(8));
    EXPECT_EQ(Lines().size(), 5u);
    WidgetDriver::Tap(Row(2));
    EXPECT_EQ(Lines(), (std::vector<std::string>{"Experience +4%, jades included", "Cash up to 4 gold bricks a day",
                                                 "You need no fly sheets", "With a card, sold gear gives +2%"}));
    EXPECT_FALSE(WidgetDriver::IsVisible(Row(5) + "/vipFlag"));

    Rise("vip 0", 0);
    EXPECT_EQ(Lines()[0], "Experience +2%, jades included") << "back to his own, or the first one";
    EXPECT_TRUE(WidgetDriver::IsVisible(levels + "begin"));
    EXPECT_FALSE(WidgetDriver::IsVisible(bar + "Label"));
    Rise("vip 12", 12);
    EXPECT_EQ(WidgetDriver::Text(bar + "Label"), "(Max)");
}

TEST_F(Vip, TheBarFollowsPointsAndLevels) {
    Rise("vip-points 60", 1);
    Open();
    EXPECT_EQ(WidgetDriver::Text(bar + "Label"), "60/300");
    Rise("vip 4", 4);
    EXPECT_EQ(WidgetDriver::Text(bar + "Label"), "60/2500");
    Run("vip-points 540");
    WayIn::Await("the points", [] { return WidgetDriver::Text(bar + "Label") == "600/2500"; });
}

TEST_F(Vip, TheTimeRunsOut) {
    auto text = [] { return WidgetDriver::Text(bar + "lefttime"); };
    Open();
    Rise("vip 4 7530", 4);
    EXPECT_THAT(text(), testing::HasSubstr("0d 2h 5m"));
    WidgetDriver::Tap(Row(3));
    WayIn::StepFor(60);
    EXPECT_THAT(text(), testing::HasSubstr("0d 2h 4m"));
    EXPECT_TRUE(WidgetDriver::IsVisible(Row(3) + "/vipFlag")) << "he still looks at the same level";
    Run("vip 4 5");
    WayIn::Await("the end", [&] { return text().empty(); });
    EXPECT_EQ(WidgetDriver::Text(levels + "vipLabel"), "0") << "his points bring none";
}

TEST_F(Vip, GiftsWaitForWhoeverHasTheLevel) {
    constexpr int stone = 10078, starIron = 41003;
    Heard heard(sandbox.game);
    Rise("vip 1", 1);
    Open();
    WayIn::Await("the mark", [] { return WidgetDriver::IsVisible(Row(1) + "/flag"); });
    int stones = CountOf(stone), irons = CountOf(starIron);
    WidgetDriver::Tap(levels + "get-btn");
    WayIn::Await("the gifts", [&] { return CountOf(stone) == stones + 5 && CountOf(starIron) == irons + 1; });
    WayIn::Await("the mark to go", [] { return !WidgetDriver::IsVisible(Row(1) + "/flag"); });
    EXPECT_TRUE(WidgetDriver::IsVisible(levels + "hasGet-btn"));
    EXPECT_EQ(heard.All<CAchieveGetAchieveRewardApply>().size(), 1u);

    WidgetDriver::Tap(Row(2));
    EXPECT_FALSE(WidgetDriver::IsVisible(levels + "hasGet-btn"));
    WidgetDriver::Tap(levels + "get-btn");
    EXPECT_EQ(told.Last(), "First you have to reach VIP 2.");
    EXPECT_EQ(heard.All<CAchieveGetAchieveRewardApply>().size(), 1u);
}

TEST_F(Vip, OnePageIsSeenAtATime) {
    auto seen = [] {
        std::string all;
        for (const char* page : {"charge-bg", "vip-bg", "welfare-page"})
            all += WidgetDriver::Find(pages + page).IsActive() ? std::string(page) + " " : "";
        return all;
    };
    Send(EEvent::VipCharge, 0); // before it is there
    Open();
    EXPECT_EQ(WidgetDriver::Picture("VipUI/0"), "selected_button");
    EXPECT_FALSE(WidgetDriver::Find(pages + "vip-bg").IsActive());
    Send(EEvent::VipPage_Show);
    EXPECT_EQ(seen(), "vip-bg ");
    EXPECT_EQ(WidgetDriver::Picture("VipUI/0"), "no_select");
    Send(EEvent::VipCharge, 7);
    EXPECT_EQ(seen(), "vip-bg ") << "there is no such page";
    WidgetDriver::Tap("VipUI/0");
    EXPECT_FALSE(WidgetDriver::Find(pages + "vip-bg").IsActive());
    Rise("vip 1", 1);
    EXPECT_TRUE(WidgetDriver::IsVisible("VipUI/1")) << "the way back, also after a purchase there";
    Send(EEvent::VipCharge, "1");
    EXPECT_EQ(seen(), "vip-bg ");
    EXPECT_FALSE(WidgetDriver::IsVisible("VipUI/1")) << "the levels are the only tabs that are lit";
    Send(EEvent::Click_Welfare_Btn);
    EXPECT_FALSE(WidgetDriver::Find(pages + "vip-bg").IsActive());
    WidgetDriver::Tap("VipUI/1");
    EXPECT_EQ(seen(), "vip-bg ");
}

TEST_F(Vip, InAShopsReviewItOnlySells) {
    ask::isOnReviewServer.AnswerWith([] { return true; });
    Open();
    EXPECT_EQ(WidgetDriver::Find("VipUI").Find("1"), nullptr);
    EXPECT_TRUE(WidgetDriver::Find(pages + "vip-bg").IsActive()) << "until he comes to buy";
    WidgetDriver::Tap("VipUI/0");
    EXPECT_FALSE(WidgetDriver::Find(pages + "vip-bg").IsActive());
    Send(EEvent::VipPage_Show);
    EXPECT_TRUE(WidgetDriver::Find(pages + "vip-bg").IsActive());
    EXPECT_EQ(WidgetDriver::Picture("VipUI/0"), "no_select");
}

TEST_F(Vip, SomeThingsCanBeUsedOnlySoOften) {
    constexpr int brick = 62900;
    auto use = [] {
        const XItemManager& own = XMainPlayer::Get()->ItemManager();
        return ItemFunc::UseItem(own.GetItemByID(brick), 1);
    };
    auto left = [] { return XMainPlayer::Get()->DynGet(EPD::PROP_ENTITY_USE_JINGZHUAN_TIMES); };
    Run("give 62900 5");
    WayIn::Await("the bricks", [] { return CountOf(brick) == 5; });
    EXPECT_FALSE(use());
    ASSERT_TRUE(Shows(62901));
    EXPECT_EQ(WidgetDriver::Text("GuideTip/panel/Words"), "From VIP 1 on you can use 2 of them a day.");
    WidgetDriver::Tap("GuideTip/panel/Ways/0");
    EXPECT_TRUE(Shows(vip));
    Send(EEvent::UI_Destory, vip);

    Rise("vip 1", 1);
    WayIn::Await("his share", [&] { return left() == 2; });
    uint32_t coins = XMainPlayer::Get()->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_COIN);
    for (int before : {2, 1}) {
        EXPECT_TRUE(use());
        WayIn::Await("the money", [&] { return left() == before - 1 && CountOf(brick) == 2 + before; });
    }
    EXPECT_EQ(XMainPlayer::Get()->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_COIN), coins + 4000);
    EXPECT_FALSE(use());
    constexpr int64_t day = 86'400 * Clock::ticksPerSecond;
    Clock::SetUtcTicks(Clock::UtcTicks() + day);
    WayIn::Await("tomorrow's share", [&] { return left() == 2; });
    EXPECT_TRUE(use());
}

TEST_F(Vip, TipsTellWhereThingsComeFromAndWhichWaysThereAre) {
    XItemTip::ShowItemComFrom(Value(ItemFunc::MakeItem(10078)));
    ASSERT_TRUE(Shows(62901));
    EXPECT_EQ(WidgetDriver::Text("GuideTip/panel/Words"), "Buy it in the mall\nFind it in the Sunken Crypt");
    EXPECT_FALSE(WidgetDriver::IsVisible("GuideTip/panel/Ways/0"));

    std::string taken;
    Callback<void(SceneObject*)> take([&taken](SceneObject* way) { taken = way->Name(); });
    auto coins = MakeScriptRow(XCfgGuideToGetMgr::SP(), XCfgGuideToGetMgr::SP().GetConfig(6, 0));
    Send(EEvent::GuideTextTip, coins, take, "Escort a merchant", "way_escort", take, "Sell something", "way_bag");
    EXPECT_EQ(WidgetDriver::Text("GuideTip/panel/title/Label"), "Coins");
    EXPECT_EQ(WidgetDriver::Text("GuideTip/panel/Ways/0"), "Escort a merchant");
    EXPECT_FALSE(WidgetDriver::IsVisible("GuideTip/panel/Ways/2"));
    WidgetDriver::Tap("GuideTip/panel/Ways/1");
    EXPECT_EQ(taken, "1");
    EXPECT_FALSE(XUIManager::SP().IsShow(62901));
}

TEST_F(Vip, TheWindowLeavesNothingBehind) {
    Rise("vip 5", 5);
    auto look = [] {
        Open();
        WidgetDriver::Tap(levels + "get-btn"); // which draws the page again, later
        Send(EEvent::UI_Destory, vip);
        WayIn::StepFor(0.1);
    };
    Leftovers::ExpectNoneOf(look);
}

} // namespace

} // namespace client
