// How a quest leads its player, and when it lets him go.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/features/tutorial/XGuideManager.h"
#include "client/slots/ItemFunc.h"
#include "client/stories/StoryItemManager.h"
#include "client/stories/StoryManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/inputs/TextInput.h"
#include "sandbox/systems/team/Teams.h"
#include "tests/play/Play.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

constexpr int silverHerb = 41010;

class Errands : public Play {
protected:
    // He stands before whoever has the quest behind that one, and agrees to do it.
    void Take(int last, const std::string& place, int level = 20) {
        Enter("ada");
        Run(fmt::format("level {}", level));
        Run("quests " + std::to_string(last));
        Run("go " + place);
        WayIn::Await("the quest", [] { return Ask("QuestManager.IsOpen()"); });
        Answer("giver");
        WayIn::Await("his word", [] { return Ask("QuestManager.IsTaken()"); });
    }
    // Three herbs that the quest wanted, and has no more.
    void PartWithHerbs(const std::string& how) {
        Take(3002, "1003 56 58");
        Give(silverHerb, 3);
        WayIn::Await("enough", [] { return Ask("QuestManager.IsDone()"); });
        ASSERT_TRUE(Shows(EUIPanel::eNpcDialog));
        Send(EEvent::UI_Hide, EUIPanel::eNpcDialog);
        ScriptRuntime::Current()->Run(fmt::format("local herbs = Things.Own():GetItemByID({}) {}", silverHerb, how));
        WayIn::Await("none", [] { return CountOf(silverHerb) == 0; });
        AwaitPlace(2001);
        WayIn::Await("a new one", [] { return CountOf(silverHerb) > 0; });
    }
    static bool Ask(const std::string& what) {
        return ScriptRuntime::Current()->Run("return " + what).To<bool>() == true;
    }
    static void Answer(const std::string& who) {
        ScriptRuntime::Current()->Run("local _, answers = QuestManager.Talk(QuestManager.Current()." + who +
                                      ") answers[2][2]()");
    }
};

TEST_F(Errands, WhoTapsTheGroundGoesHisOwnWayForGood) {
    Take(3003, "1003 78 68");
    WayIn::Await("his way", [] { return XMainPlayer::Get()->IsMoving(); });
    Vector3 place = XMainPlayer::Get()->Position();
    TapGround(place.x, place.z - 2);
    WayIn::StepFor(2);
    place = XMainPlayer::Get()->Position();
    WayIn::StepFor(15);
    EXPECT_EQ(XMainPlayer::Get()->Position(), place);
}

TEST_F(Errands, WhoeverStrikesHimselfOrWritesInTheChatIsNotIdle) {
    constexpr const char *automatic = "SkillUI/autofight", *attack = "SkillUI/skill/commonattack";
    auto fights = [] { return XAutoFightManager::SP().IsAutoFight(); };
    Take(3009, "2001 114 28", 60);
    WayIn::Await("his first fight", fights);
    WidgetDriver::Tap(automatic);
    for (int second = 0; second < 15; ++second) {
        if (second % 2 == 0)
            WidgetDriver::Tap(attack);
        StepFor(1);
        ASSERT_FALSE(fights()) << "after " << second;
    }
    Send(EEvent::UI_Show, EUIPanel::eChatWindow);
    ASSERT_TRUE(Shows(EUIPanel::eChatWindow));
    StepFor(0.5);
    WidgetDriver::Tap("ChatWindow/Table/Table6");
    StepFor(0.2);
    WidgetDriver::Type("ChatWindow/Send/Input", "One moment");
    StepFor(12);
    EXPECT_FALSE(fights());
    Send(EEvent::UI_Hide, EUIPanel::eChatWindow);
    WayIn::Await("his next fight", fights);
}

TEST_F(Errands, WhoTapsHisQuestDuringABlowGoesOnceItHasLanded) {
    Take(3009, "2001 114 28", 60);
    WayIn::Await("his first fight", [] { return XAutoFightManager::SP().IsAutoFight(); });
    Run("go 2001 40 40");
    StepFor(1);
    WidgetDriver::Tap("SkillUI/skill/commonattack");
    WayIn::Await("a blow", [] { return XMainPlayer::Get()->IsSpelling(); });
    WidgetDriver::Tap("QuestList/Quest");
    StepFor(3);
    EXPECT_TRUE(XMainPlayer::Get()->IsMoving());
}

TEST_F(Errands, WhatTheLastMonsterLeavesIsHisBeforeHeGoesBack) {
    constexpr int fields = 2001;
    const auto& drops = XObjectManager::SP().GetEntityList(tagEntityType::enDropItem);
    Take(3003, "1003 78 68");
    Go("2001 45 56");
    XAutoFightManager::SP().SetIsAutoFight(true);
    WayIn::Await("five rats", [] { return Ask("QuestManager.IsDone()"); });
    WayIn::Await("his way back",
                 [] { return !XAutoFightManager::SP().IsAutoFight() && XMainPlayer::Get()->IsMoving(); });
    EXPECT_EQ(XSceneManager::SP().LoadedSceneId, fields);
    EXPECT_TRUE(std::ranges::none_of(drops, [](const auto& drop) { return drop.second->Visible(); }));
}

TEST_F(Errands, WhoeverAskedForThingsTakesThem) {
    Take(3002, "1003 56 58");
    Give(silverHerb, 4);
    WayIn::Await("enough", [] { return Ask("QuestManager.IsDone()"); });
    Answer("taker");
    WayIn::Await("what he was asked for to go", [] { return CountOf(silverHerb) == 1; });
}

TEST_F(Errands, TheListSendsHimToWhoeverAsksUntilHeAgrees) {
    auto state = [] { return WidgetDriver::Text("QuestList/Quest/State"); };
    Enter("ada");
    Run("quests 3003");
    Go("1003 78 68");
    WayIn::Await("whom to see", [&] { return state() == "Talk to Tomas"; });
    Answer("giver");
    WayIn::Await("what to do", [&] { return state() == "0 of 5 Field Rats"; });
}

// --- Whatever he does, something leads on ---

TEST_F(Errands, WhoeverComesBackIntoTheCryptIsLedOn) {
    Take(3012, "2001 114 28", 60);
    Go("3001");
    auto fights = [] { return XAutoFightManager::SP().IsAutoFight(); };
    WayIn::Await("his first fight", fights);
    Run("quests on"); // or he would have done them all
    StartAgain();
    Enter("ada");
    WayIn::Await("his next one", fights);
}

TEST_F(Errands, NeitherAFallNorANewStartEndsHisWayToVhal) {
    constexpr int hall = 3002;
    Take(3014, "2001 114 28", 30);
    Go(std::to_string(hall));
    auto fights = [] { return XAutoFightManager::SP().IsAutoFight(); };
    WayIn::Await("his first fight", fights);
    Run("kill");
    WayIn::Await("the window", [] { return WayIn::Sees("ReliveUI/anniuhong"); });
    StepFor(0.3);
    WidgetDriver::Tap("ReliveUI/anniuhong");
    EXPECT_FALSE(fights());
    for (const char* advice : {"his gift", "his points"}) {
        ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); })) << advice;
        StepFor(0.3);
        WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    }
    WayIn::Await("his next one", fights);
    Run("quests on");
    StartAgain();
    Enter("ada");
    WayIn::Await("his last one", fights);
    EXPECT_EQ(XSceneManager::SP().LoadedSceneId, hall);
}

TEST_F(Errands, WhoeverFallsAgainAndAgainHuntsUntilHeIsALevelFurther) {
    constexpr int oldTusker = 111;
    Take(3011, "2001 114 28", 12);
    auto strikes = [](bool isBoss) {
        if (WayIn::Sees("MessageBox/panel/cancelbtn"))
            WidgetDriver::Tap("MessageBox/panel/cancelbtn"); // what would make him stronger
        const XAutoFightManager& fight = XAutoFightManager::SP();
        return fight.IsAutoFight() && (fight.FightMonsterID() == oldTusker) == isBoss;
    };
    for (int fall = 0; fall < 3; ++fall) {
        ScriptRuntime::Current()->Run("QuestManager.Go()");
        ASSERT_TRUE(StepUntil([&] { return strikes(true); })) << fall;
        Run("kill");
        WayIn::Await("the window", [] { return WayIn::Sees("ReliveUI/anniuhong"); });
        StepFor(0.3);
        WidgetDriver::Tap("ReliveUI/anniuhong");
        WayIn::Await("his return", [] { return !XMainPlayer::Get()->IsDead(); });
    }
    ScriptRuntime::Current()->Run("QuestManager.Go()");
    ASSERT_TRUE(StepUntil([&] { return strikes(false); }));
    Run("level 13");
    ASSERT_TRUE(StepUntil([&] { return strikes(true); }));
}

TEST_F(Errands, ADungeonThatHeChoseIsHisToStayIn) {
    Enter("ada");
    Run("level 20");
    Run("quests 3013");
    WayIn::Await("the quest", [] { return Ask("QuestManager.IsOpen()"); });
    ScriptRuntime::Current()->Run("QuestManager.Go()");
    WayIn::Await("his way", [] { return XMainPlayer::Get()->IsMoving(); });
    Go("3001");
    WayIn::StepFor(1);
    Vector3 place = XMainPlayer::Get()->Position();
    WayIn::StepFor(15);
    EXPECT_EQ(XMainPlayer::Get()->Position(), place);
    Go("1003");
    WayIn::Await("his way again", [] { return XMainPlayer::Get()->IsMoving(); });
}

TEST_F(Errands, AWindowThatHeClosesStaysClosedUntilHeAsks) {
    constexpr int character = EUIPanel::eRolePropUI;
    Take(3004, "1003 62 65");
    ASSERT_TRUE(Shows(character));
    WayIn::Await("the free points", [] { return WidgetDriver::IsVisible("PropertyPage/addattrPanel"); });
    Send(EEvent::UI_Hide, character);
    WayIn::StepFor(15);
    EXPECT_FALSE(XUIManager::SP().IsShow(character));
    ScriptRuntime::Current()->Run("QuestManager.Go()");
    WayIn::Await("the finger again", [] { return WayIn::Sees("GuideUI/arrow"); });
    WidgetDriver::Tap("GuideUI/panel/skipBtn");
    ASSERT_TRUE(Shows(character));
}

TEST_F(Errands, WhoeverLooksAroundInTheMallIsLedOnAfterwards) {
    constexpr int mall = EUIPanel::eShopSystemUI;
    Enter("ada");
    Run("level 20");
    Go("1003 100 64");
    Run("quests 3005");
    WayIn::Await("the quest", [] { return Ask("QuestManager.IsOpen()"); });
    Send(EEvent::UI_Show, mall);
    ASSERT_TRUE(Shows(mall));
    Vector3 place = XMainPlayer::Get()->Position();
    ScriptRuntime::Current()->Run("QuestManager.GoOn()");
    WayIn::StepFor(3);
    EXPECT_EQ(XMainPlayer::Get()->Position(), place);
    Send(EEvent::UI_Hide, mall);
    WayIn::Await("the way on", [&] { return XMainPlayer::Get()->Position() != place; });
}

TEST_F(Errands, AWindowThatHeOpensOnHisWayIsHisToClose) {
    constexpr int character = EUIPanel::eRolePropUI;
    Enter("ada");
    Run("level 20");
    Run("quests 3008");
    Go("1003 60 64");
    WayIn::Await("the quest", [] { return Ask("QuestManager.IsOpen()"); });
    auto openOnTheWay = [&] {
        ScriptRuntime::Current()->Run("QuestManager.Go()");
        WayIn::StepFor(1);
        Send(EEvent::UI_Show, character);
        ASSERT_TRUE(Shows(character));
    };
    openOnTheWay();
    WayIn::StepFor(15);
    EXPECT_TRUE(XUIManager::SP().IsShow(character)) << "no talk has closed it";
    Send(EEvent::UI_Hide, character);
    WayIn::Await("the talk", [] { return XUIManager::SP().IsShow(EUIPanel::eNpcDialog); });

    Go("2001 45 56");
    openOnTheWay();
    WayIn::StepFor(1);
    EXPECT_TRUE(XMainPlayer::Get()->IsMoving()) << "nobody reads among rats";
}

TEST_F(Errands, HisWayWaitsUntilHeHasWrittenAndAnswered) {
    auto awaitHisWay = [] { WayIn::Await("his way", [] { return XMainPlayer::Get()->IsMoving(); }); };
    auto waits = [] {
        WayIn::StepFor(2);
        return !XMainPlayer::Get()->IsMoving();
    };
    Enter("ada");
    Run("level 20");
    Run("quests 3008");
    Go("1003 30 62");
    WayIn::Await("the quest", [] { return Ask("QuestManager.IsOpen()"); });
    OpenWindow(EUIPanel::eChatWindow);
    StepFor(0.5);
    WidgetDriver::Tap("ChatWindow/Table/Table6");
    StepFor(0.2);
    ScriptRuntime::Current()->Run("QuestManager.Go()");
    awaitHisWay();
    for (const char* words : {"", "One moment"}) {
        WidgetDriver::Type("ChatWindow/Send/Input", words);
        EXPECT_TRUE(waits()) << "he writes: " << words;
    }
    TextInput::Editing()->Submit(); // as the Enter key does, which leaves the field to him
    awaitHisWay();
    ScriptRuntime::Current()->Run("Ask('Is it far?', 'No', function() end)");
    EXPECT_TRUE(waits()) << "he is asked";
    WayIn::ConfirmBox();
    awaitHisWay();
}

TEST_F(Errands, WhoeverGrowsWhileHeReadsOnHisWayReadsOn) {
    Enter("ada");
    Run("level 17"); // too young for the next quest: he hunts
    Run("quests 3013");
    Go("1003 60 64");
    WayIn::Await("his quests", [] { return Ask("QuestManager.Last() == 3013") && !XLogicWorld::SP().Loading(); });
    StepFor(1); // until the place leads him on
    ScriptRuntime::Current()->Run("QuestManager.Go()");
    WayIn::Await("his way", [] { return XMainPlayer::Get()->IsMoving(); });
    Send(EEvent::UI_Show, EUIPanel::eRolePropUI);
    ASSERT_TRUE(Shows(EUIPanel::eRolePropUI));
    StepFor(0.5);
    Vector3 place = XMainPlayer::Get()->Position();
    Run("level 18");
    WayIn::StepFor(4);
    EXPECT_EQ(XMainPlayer::Get()->Position(), place);
}

TEST_F(Errands, AWindowToWhichALessonHasLedStaysClosedToo) {
    constexpr int character = EUIPanel::eRolePropUI;
    Take(3004, "1003 62 65");
    ASSERT_TRUE(Shows(character));
    Send(EEvent::UI_Hide, character);
    StepFor(1);
    ScriptRuntime::Current()->Run("QuestManager.Go()");
    auto awaitFinger = [] {
        WayIn::Await("the finger", [] { return WayIn::Sees("GuideUI/arrow"); });
        WayIn::StepFor(0.5);
    };
    for (int button = 0; button < 2; ++button) { // the menu, and himself in it
        awaitFinger();
        WidgetDriver::Tap("GuideUI/click/Sprite");
    }
    ASSERT_TRUE(Shows(character));
    awaitFinger();
    WidgetDriver::Tap("GuideUI/panel/skipBtn");
    Send(EEvent::UI_Hide, character);
    WayIn::StepFor(10);
    EXPECT_FALSE(XUIManager::SP().IsShow(character));
}

TEST_F(Errands, WhoeverCantPayTheForgeHunts) {
    Take(3005, "1003 51 69", 7);
    WayIn::Await("the hunt", [] { return XSceneManager::SP().LoadedSceneId == 2001; });
    constexpr int firstWeapon = 20100; // and his class
    Run(fmt::format("wear {}", firstWeapon + XMainPlayer::Get()->Vocation));
    WayIn::Await("the forge", [] { return WayIn::Sees("GuideUI/arrow"); });
}

TEST_F(Errands, HerbsThatHeHasSoldAreGatheredAnew) {
    PartWithHerbs("Request('CBagSellItem', { oprType = 0, data = { { count = 3, itemGUID = herbs.series } } })");
}

TEST_F(Errands, HerbsThatLieInTheBankAreGatheredAnew) {
    PartWithHerbs("Request('CStorageDoDeposit', { nDeportID = 1, ItemGuid = herbs.series })");
}

TEST_F(Errands, WhoeverMakesRoomForHisRewardIsLedBackToIt) {
    ToldNotices told;
    told.Listen();
    Take(3002, "1003 56 58");
    int weapon = 1021 + 1000 * (XMainPlayer::Get()->Vocation % 3); // of another class
    Give(silverHerb, 4);
    ScriptRuntime::Current()->Run("XSettingManager.CSetSettingUICheckValue(false, CheckFlag.AutoEatEquip)");
    Give(weapon, Things().GetEmptyPosNum(XItemManager::Bag));
    ASSERT_TRUE(Shows(EUIPanel::eNpcDialog));
    Answer("taker");
    StepFor(1);
    EXPECT_EQ(told.Last(), "Your bag is full.");
    EXPECT_EQ(CountOf(silverHerb), 4) << "he keeps them";
    Send(EEvent::UI_Hide, EUIPanel::eNpcDialog);
    WayIn::StepFor(10);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eNpcDialog)) << "he has closed it";
    ItemFunc::SellItem(Things().GetItemByID(static_cast<uint32_t>(weapon)));
    ASSERT_TRUE(Shows(EUIPanel::eNpcDialog));
    Answer("taker");
    WayIn::Await("his reward", [] { return CountOf(silverHerb) == 1; });
}

// So do his companions, and what he might wear.
TEST_F(Errands, TheFightWaitsForTheEndOfAStory) {
    constexpr int crypt = 3001, belt = 20411;
    Take(3012, "2001 114 28", 60);
    ::sandbox::Player& companion = sandbox.game.Part<::sandbox::Sessions>().world.AddBot(2001, 60);
    sandbox.game.Part<::sandbox::Teams>().Invite(ServersPlayer(), companion);
    Run("stories forget");
    Go("3001 10 64");
    auto plays = [] { return static_cast<bool>(StoryItemManager::SP().story); };
    auto isOffered = [] { return WidgetDriver::IsVisible("EquipPromptUI/EquipCell"); };
    WayIn::Await("the story", plays);
    Run(fmt::format("give {}", belt));
    WayIn::Await("his companion", [&] { return companion.place == crypt; });
    for (int second = 0; second < 15 && plays(); ++second) {
        StepFor(1);
        EXPECT_FALSE(XAutoFightManager::SP().IsAutoFight() || companion.target || isOffered());
    }
    ASSERT_TRUE(plays()) << "it waits for a tap";
    StoryManager::SP().Leave();
    bool wasOffered = false; // for some seconds
    WayIn::Await("the fight, and what he might wear", [&] {
        wasOffered = wasOffered || isOffered();
        return wasOffered && XAutoFightManager::SP().IsAutoFight();
    });
    WayIn::Await("help", [&] { return companion.target != 0; });
}

TEST_F(Errands, HisQuestsComeBackWhenHeHasLearnedAboutTeams) {
    constexpr int teams = 4101;
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eTaskUI));
    XMainPlayer::Get()->SetGuideFlag(0);
    XGuideManager::SP().TriggerGuide(teams);
    WayIn::Await("the finger", [] { return WayIn::Sees("GuideUI/arrow"); });
    WayIn::StepFor(0.5);
    WidgetDriver::Tap("GuideUI/click/Sprite");
    WayIn::Await("his team", [] { return !XUIManager::SP().IsShow(EUIPanel::eTaskUI); });
    WayIn::Await("the next finger", [] { return WayIn::Sees("GuideUI/arrow"); });
    WidgetDriver::Tap("GuideUI/panel/skipBtn");
    EXPECT_TRUE(Shows(EUIPanel::eTaskUI));
}

} // namespace

} // namespace client
