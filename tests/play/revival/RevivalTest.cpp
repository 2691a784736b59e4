// The dead choose how they get up.
#include "client/script/PlayerSettings.h"
#include "client/slots/ItemFunc.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/inputs/Button.h"
#include "protocol/Misc2.h"
#include "sandbox/systems/Session.h"
#include "tables/XCfgItem.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr const char *here = "ReliveUI/anniulv", *elsewhere = "ReliveUI/anniuhong";

class Revival : public Play {
protected:
    static bool IsDead() { return XMainPlayer::Get()->IsDead(); }
    void Die() {
        Run("kill");
        WayIn::Await("the window", [] { return WayIn::Sees(here); });
        StepFor(0.3);
    }
    void Offer(const SMisc2emsMisc2Relive& offer) {
        sandbox.game.Part<::sandbox::Sessions>().All().back()->Send(offer);
    }
    static bool IsGolden(const char* button) {
        return WidgetDriver::Find(button).GetComponent<Button>()->NormalPicture() == "button_gold";
    }
    static void AwaitReturn() {
        WayIn::Await("his return", [] { return !IsDead() && !WayIn::Sees(here); });
    }
    // What the client has asked for: 1 is to get up where he lies, 2 to leave.
    static std::vector<int> Ways(const Heard& heard) {
        std::vector<int> ways;
        for (const auto& request : heard.All<CMisc2emcMisc2Relive>())
            ways.push_back(request.nType);
        return ways;
    }
};

TEST_F(Revival, TheBagGoesAndATapBringsHimBackWhereHeLies) {
    Enter("ada");
    Run("money yuanbao 25");
    WidgetDriver::Tap("BagShortKeyUI/bag/bag");
    ASSERT_TRUE(Shows(EUIPanel::eRolePropUI));
    Heard heard(sandbox.game);
    Die();
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eRolePropUI));
    Vector3 place = XMainPlayer::Get()->Position();
    EXPECT_TRUE(IsGolden(here) && !IsGolden(elsewhere));
    WidgetDriver::Tap(here);
    AwaitReturn();
    StepFor(0.5);
    EXPECT_EQ(Ways(heard), std::vector{1}) << "nor does the window say that he leaves when it goes";
    EXPECT_LT(glm::distance(place, XMainPlayer::Get()->Position()), 1);
    EXPECT_EQ(XMainPlayer::Get()->YuanBao(), 5u);
    EXPECT_TRUE(WayIn::Sees("Functions/Menu")) << "the main screen is there again";

    Die();
    EXPECT_TRUE(IsGolden(elsewhere) && !IsGolden(here));
    WidgetDriver::Tap(here); // which he can't pay
    StepFor(0.5);
    EXPECT_TRUE(IsDead());
    heard.Forget();
    PressBack(); // as a tap on the other button
    AwaitReturn();
    EXPECT_EQ(Ways(heard), std::vector{2});
}

TEST_F(Revival, WhoIsUpIsToldWhatWouldHelpAndStaysWhereHeIs) {
    Enter("ada");
    Run("level 5");
    Run("quests 3009"); // to the wolves, which somebody else asks for
    Go("2001 60 66");
    Die();
    WidgetDriver::Tap(elsewhere);
    AwaitReturn();
    Vector3 place = XMainPlayer::Get()->Position();
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), "A gift for your level waits for you.");
    StepFor(8);
    EXPECT_EQ(XMainPlayer::Get()->Position(), place);
    WayIn::ConfirmBox();
    EXPECT_TRUE(Shows(EUIPanel::eLevelUpUI));
}

TEST_F(Revival, ATapPutsOnTheBestOfTheGearThatWaitsInHisBag) {
    constexpr int padded = 20801, leather = 20811;
    constexpr uint32_t helmet = 8;
    Enter("ada");
    Run("level 10");
    Give(leather);
    Give(padded);
    Die();
    WidgetDriver::Tap(elsewhere);
    AwaitReturn();
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), "Better gear waits in your bag.");
    WayIn::ConfirmBox();
    ASSERT_TRUE(StepUntil([] { return Things().GetEquipByType(helmet) != nullptr; }));
    EXPECT_EQ(Things().GetEquipByType(helmet)->CfgItem()->Index(), leather);
    EXPECT_EQ(CountOf(padded), 1);
}

TEST_F(Revival, ANoLeadsToTheNextAdviceWhichWaitsWhileSomebodyStrikesHim) {
    constexpr int strap = 41001;
    Enter("ada");
    Run("level 5");
    Give(strap); // which can't be opened
    Die();
    WidgetDriver::Tap(elsewhere);
    AwaitReturn();
    auto awaitAdvice = [] { ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); })); };
    awaitAdvice();
    EXPECT_EQ(WayIn::Box(), "A gift for your level waits for you.");
    ::sandbox::Player& player = ServersPlayer();
    player.hp -= 10;
    player.changes |= ::sandbox::Fighter::Hp;
    ASSERT_TRUE(StepUntil([] { return WayIn::Box().empty(); }));
    StepFor(2);
    EXPECT_EQ(WayIn::Box(), "");
    awaitAdvice();
    EXPECT_EQ(WayIn::Box(), "A gift for your level waits for you.");
    StepFor(0.3); // it moves in
    WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    awaitAdvice();
    EXPECT_EQ(WayIn::Box(), "Points to spend on yourself: 4");
    StepFor(0.3);
    WayIn::ConfirmBox();
    ASSERT_TRUE(Shows(EUIPanel::eRolePropUI));
    WayIn::Await("their page", [] { return WidgetDriver::IsVisible("PropertyPage/addattrPanel"); });
}

TEST_F(Revival, WhoeverHasTheCoinsHearsOfSkillsAndTheForgeButNotWhileHeFights) {
    constexpr int firstWeapon = 20100; // and his class
    Enter("ada");
    Run(fmt::format("wear {}", firstWeapon + XMainPlayer::Get()->Vocation));
    Run("money coins 100000");
    Run("level 10");
    Die();
    WidgetDriver::Tap(elsewhere);
    AwaitReturn();
    for (int second = 0; second < 6; ++second) {
        WidgetDriver::Tap("SkillUI/skill/commonattack");
        StepFor(1);
        ASSERT_EQ(WayIn::Box(), "") << "after " << second;
    }
    for (const char* advice : {"A gift for your level waits for you.", "Points to spend on yourself: 9",
                               "One of your skills can be raised.", "Your gear can be strengthened."}) {
        ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); })) << advice;
        EXPECT_EQ(WayIn::Box(), advice);
        StepFor(0.3);
        WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    }
}

TEST_F(Revival, WhatHelpedHimHasEndedAndCanBeHadAgain) {
    constexpr int potion = 40001;
    Enter("ada");
    Give(potion, 2);
    ItemFunc::UseItem(Things().GetItemByID(potion), 1);
    WayIn::Await("its help", [] { return ItemFunc::HasItemBuff(potion); });
    Die();
    WidgetDriver::Tap(elsewhere);
    AwaitReturn();
    EXPECT_FALSE(ItemFunc::HasItemBuff(potion));
}

TEST_F(Revival, EachOfferSetsAllAnewAndTheWindowStays) {
    const std::string price = "ReliveUI/revivecost", count = "ReliveUI/relivecount";
    Enter("ada");
    Die();
    Heard heard(sandbox.game);
    EXPECT_FALSE(WidgetDriver::IsVisible(count));
    Offer({.sKillerName = "[ff0000]Vhal/Crypt",
           .nSecond = 20,
           .nItemId = 62860,
           .nCount = 1,
           .nYuanbao = 50,
           .DieBuff = 1});
    WayIn::Await("the offer", [&] { return WidgetDriver::IsVisible(count); });
    StepFor(0.2);
    EXPECT_EQ(WidgetDriver::Text("ReliveUI/revivepanel/deadtips"), "[ff0000]Vhal was better this time.");
    EXPECT_EQ(WidgetDriver::Text(count), "0");
    EXPECT_FALSE(WidgetDriver::IsVisible(price));
    EXPECT_FALSE(WidgetDriver::Find(elsewhere).GetComponent<Button>()->IsEnabled());
    PressBack();
    Send(EEvent::UI_HideAllUI);
    StepFor(0.1);
    Send(EEvent::UI_Destory, EUIPanel::eReliveUI);
    StepFor(0.1);
    WayIn::Await("the window again", [] { return WayIn::Sees(here); });
    XUIManager::SP().HideUI(EUIPanel::eReliveUI); // which leaves it open as the manager sees it
    WayIn::Await("the window again", [] { return WayIn::Sees(here); });
    EXPECT_EQ(WidgetDriver::Text(count), "0");

    Run("give 62860 2");
    StepFor(0.3);
    Offer({.nSecond = 20, .nItemId = 62860, .nCount = 2, .nYuanbao = 50, .nReliveCount = 3});
    WayIn::Await("the next offer", [&] { return WidgetDriver::Text(count) == "3"; });
    EXPECT_EQ(WidgetDriver::Text(price), "2") << "feathers";
    EXPECT_TRUE(WidgetDriver::IsVisible(price + "/itemicon"));
    Offer({.nSecond = 20, .nItemId = 62860, .nCount = 3, .nYuanbao = 50, .nReliveCount = 4});
    WayIn::Await("a dearer offer", [&] { return WidgetDriver::Text(price) == "50"; });
    Run("give 62860 1");
    WayIn::Await("the third feather", [&] { return WidgetDriver::Text(price) == "3"; });
    EXPECT_TRUE(WidgetDriver::Find(elsewhere).GetComponent<Button>()->IsEnabled());
    Offer({.nSecond = 20, .nYuanbao = 60, .nReliveCount = 2});
    WayIn::Await("an offer without things", [&] { return WidgetDriver::Text(count) == "2"; });
    EXPECT_EQ(WidgetDriver::Text(price), "60");
    EXPECT_TRUE(Ways(heard).empty());
}

TEST_F(Revival, HePaysByHimselfIfHisSettingsSaySoAndHeHasEnough) {
    ask::isSettingTicked.AnswerWith([](CheckFlag box) { return box == CheckFlag::AutoRelife; });
    Enter("ada");
    Heard heard(sandbox.game);
    Run("money yuanbao 19");
    StepFor(0.3);
    Die();
    StepFor(7);
    EXPECT_TRUE(Ways(heard).empty());
    EXPECT_EQ(Run("money bound-yuanbao 1"), "");
    WayIn::Await("the yuanbao", [] { return XMainPlayer::Get()->Bind_YuanBao() == 1; });
    AwaitReturn();
    EXPECT_EQ(Ways(heard), std::vector{1});

    Run("money yuanbao 20");
    StepFor(0.3);
    Die();
    heard.Forget();
    Offer({.nSecond = 20, .nYuanbao = 20, .bCanAlwaysMoneyRelife = 1});
    StepFor(4);
    ASSERT_TRUE(Ways(heard).empty());
    WidgetDriver::Tap(elsewhere);
    StepFor(3);
    EXPECT_EQ(Ways(heard), std::vector{2});
}

TEST_F(Revival, WhoIsTakenElsewhereDeadGetsTheWindowThere) {
    Enter("ada");
    Die();
    Run("go 2001");
    WayIn::Await("the fields",
                 [] { return XSceneManager::SP().LoadedSceneId == 2001 && XSceneManager::SP().LoadDone; });
    WayIn::Await("the window", [] { return WayIn::Sees(elsewhere); });
    StepFor(0.5);
    EXPECT_TRUE(IsDead());
    WidgetDriver::Tap(elsewhere);
    AwaitReturn();
}

TEST_F(Revival, TheCountdownGoesOnWhileHisLineIsBroken) {
    constexpr const char* countdown = "ReliveUI/revivepanel/countdown";
    Enter("ada");
    const ::sandbox::Player& player = ServersPlayer();
    WayIn::Await("his arrival", [&] { return !player.isArriving; });
    Die();
    WhileHisLineIsBroken([] { StepFor(4); });
    WayIn::Await("his return", [this] { return !sandbox.game.Visitors().empty(); });
    StepFor(1);
    EXPECT_LT(std::stoi(WidgetDriver::Text(countdown)), 26);
}

TEST_F(Revival, WhoSignsInDeadGetsTheWindowBehindTheLoadingScreen) {
    Enter("ada");
    Die();
    auto& sessions = sandbox.game.Part<::sandbox::Sessions>();
    sessions.Leave(*sessions.All().back());
    StartAgain();
    Enter("ada");
    EXPECT_TRUE(IsDead());
    WayIn::Await("the window", [] { return WayIn::Sees(elsewhere); });
    StepFor(0.3);
    WidgetDriver::Tap(elsewhere);
    AwaitReturn();
}

} // namespace

} // namespace client
