// How to get what the player lacks: the ways that he has come far enough for, and where each of them ends.
#include "client/core/ask/Notices.h"
#include "client/features/character/XRolePropUI.h"
#include "client/features/guidance/XGuideRechargeManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Achieve.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

constexpr int item = 0, yuanbao = 15; // award types
constexpr int starIron = 41003, clover = 41004, potion = 40001;
constexpr int ways = 62901, waysAndThing = EUIPanel::eNewGetWayUI, mall = EUIPanel::eShopSystemUI;
constexpr int character = EUIPanel::eRolePropUI, forge = EUIPanel::eStrengthenWindowUI;

class Guidance : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        told.Listen();
    }
    void Rise(int level) {
        Run(fmt::format("level {}", level));
        WayIn::Await("his level", [&] { return XMainPlayer::Get()->Level() == level; });
    }

    ToldNotices told;
};

TEST_F(Guidance, TheOnlyWayThatIsOpenEndsWhereStarIronFalls) {
    Rise(9);
    ask::guideToGet(item, forge, starIron);
    EXPECT_EQ(told.Last(), "You can't do that yet.");
    EXPECT_FALSE(XUIManager::SP().IsShow(ways));

    Rise(12);
    OpenWindow(forge);
    ask::guideToGet(item, forge, starIron);
    ASSERT_TRUE(Shows(ways));
    EXPECT_EQ(WidgetDriver::Text("GuideTip/panel/title/Label"), "Star Iron");
    EXPECT_EQ(WidgetDriver::Text("GuideTip/panel/Ways/0"), "Fight in the Amber Fields");
    EXPECT_FALSE(WidgetDriver::IsVisible("GuideTip/panel/Ways/1"));
    ASSERT_TRUE(XMainPlayer::Get()->LeaveFor({110.5f, 0, 64.5f}, 1003));
    WidgetDriver::Tap("GuideTip/panel/Ways/0");
    EXPECT_FALSE(XUIManager::SP().IsShow(forge));
    AwaitPlace(2001);
    StepFor(0.5);
    EXPECT_FALSE(XMainPlayer::Get()->Location().bFindPathing) << "his way from before ends";

    Heard heard(sandbox.game);
    ask::guideToGet(item, forge, starIron);
    ASSERT_TRUE(Shows(ways));
    WidgetDriver::Tap("GuideTip/panel/Ways/0");
    WayIn::StepFor(0.3);
    EXPECT_TRUE(heard.All<CAchieveTelToSceneBorn>().empty()) << "he is there already";
}

TEST_F(Guidance, TheMallOpensAtTheThingItself) {
    ask::guideToGet(item, forge, clover);
    ASSERT_TRUE(Shows(waysAndThing));
    EXPECT_EQ(WidgetDriver::Text("GetWay/panel/title/Label"), "Lucky Clover");
    WidgetDriver::Tap("GetWay/panel/Ways/0");
    EXPECT_FALSE(XUIManager::SP().IsShow(waysAndThing));
    ASSERT_TRUE(Shows(mall));
    auto chosen = [] { return WidgetDriver::Text("ShopSystemUI/BuyDetail_UI/Item_Name"); };
    WayIn::Await("its detail", [&] { return chosen() == "Lucky Clover"; });
    Send(EEvent::UI_Hide, mall);
    Send(EEvent::UI_Show, mall);
    WayIn::Await("the first good", [&] { return chosen() == "Fruit of Strength"; });

    ask::guideToGet(item, forge, potion);
    EXPECT_EQ(told.Last(), "You need more of these: Small Healing Potion") << "nobody knows a way";
}

TEST_F(Guidance, YuanbaoAreBought) {
    OpenWindow(character);
    ask::guideToGet(yuanbao, character, 0);
    StepFor(0.3);
    WayIn::ConfirmBox();
    EXPECT_FALSE(XUIManager::SP().IsShow(character));
    ASSERT_TRUE(Shows(EUIPanel::eVipUI));
}

TEST_F(Guidance, APageOfTheCharacterWindowOpensAlsoFromThere) {
    constexpr int bag = 1, shop = 6;
    XGuideRechargeManager& guide = XGuideRechargeManager::SP();
    OpenWindow(character);
    auto turnsTo = [](int page) {
        return [page] { return WidgetDriver::Find("RolePropUI").GetComponent<XRolePropUI>()->CurrPage() == page; };
    };
    ask::guideToGet(5, character, 0);
    ASSERT_TRUE(Shows(ways));
    WidgetDriver::Tap("GuideTip/panel/Ways/0");
    WayIn::Await("the bag", turnsTo(bag));
    guide.OpenOtherUI({character, shop}, XGuideRechargeManager::keepsPanel);
    WayIn::Await("the shop", turnsTo(shop));
    EXPECT_TRUE(XUIManager::SP().IsShow(character));

    guide.OpenOtherUI({mall}, character);
    EXPECT_FALSE(XUIManager::SP().IsShow(character));
    guide.OpenOtherUI({character, bag}, mall);
    ASSERT_TRUE(Shows(character));
    WayIn::Await("the bag", turnsTo(bag));
    EXPECT_FALSE(XUIManager::SP().IsShow(mall));
}

TEST_F(Guidance, WhatMakesHimStrongerComesWithTheEventOfTheSkillBar) {
    Rise(12);
    Send(EEvent::Skill_Reset_SkillPos, true);
    StepFor(0.1);
    EXPECT_FALSE(XUIManager::SP().IsShow(ways)) << "that is for the skills";
    ScriptRuntime::Current()->Run("XGuideRechargeManager.Sp():GuideToGetInBestrong(0, 5028, 41003)");
    ASSERT_TRUE(Shows(ways));
    EXPECT_EQ(WidgetDriver::Text("GuideTip/panel/title/Label"), "How to grow stronger");
    EXPECT_EQ(WidgetDriver::Text("GuideTip/panel/Ways/0"), "Fight in the Amber Fields");
    SceneObject* none = SceneObject::Make("7");
    XGuideRechargeManager::SP().OnToGuide(none);
    none->SetName("elsewhere");
    XGuideRechargeManager::SP().OnToGuide(none);
    EXPECT_TRUE(XUIManager::SP().IsShow(ways)) << "these are no ways";
}

} // namespace

} // namespace client
