// What may come between the finger and its button, and functions that open: each is announced, once.
#include <gmock/gmock.h>

#include "client/combat/autofight/XAutoFightManager.h"
#include "client/features/tutorial/XGuideManager.h"
#include "client/stories/StoryManager.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/Panel.h"
#include "protocol/Misc2.h"
#include "protocol/ScriptMiscSystem.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr int rowans = 102, bagButton = 3402, sellButton = 3403, wearOffer = 2901, wearButton = 2902; // steps
constexpr int selling = 3401; // where that lesson begins

constexpr int ore = 41011;

constexpr const char *finger = "GuideUI/click/Sprite", *skip = "GuideUI/panel/skipBtn";
constexpr const char *announcement = "FunctionOpenUI/bg", *title = "FunctionOpenUI/RootWin/title";

class Lessons : public Play {
protected:
    // A newcomer who has skipped the first lesson and had all others, but for these groups.
    void EnterWithout(const std::set<int>& groups) {
        Enter("ada");
        Run("quests 0");
        AwaitFinger(rowans);
        WidgetDriver::Tap(skip);
        WayIn::Await("the way free", [] { return !XUIManager::SP().IsShow(EUIPanel::eGuideUI); });
        for (const XCfgGuide& step : XCfgGuideMgr::SP().Rows()) {
            if (step.groupInnderID() == 1 && !groups.contains(step.groupID()))
                Misc2Function::UpdateGuideFlag(step.groupID());
        }
        WayIn::Await("his record", [] { return XGuideManager::IsGuideGroupFinish(selling / 100 - 1); });
    }
    void FinishQuest(int quest) { Run(fmt::format("quests {}", quest)); }
    // He agrees to do the next quest, standing before whoever has it.
    static void Agree() {
        ScriptRuntime::Current()->Run(
            "local _, answers = QuestManager.Talk(QuestManager.Current().giver) answers[2][2]()");
    }
    static bool IsDone() { return ScriptRuntime::Current()->Run("return QuestManager.IsDone()").To<bool>() == true; }

    static bool PointsAt(int step) {
        const XCfgGuide* current = XGuideManager::SP().GetCurGudieCfg();
        return current && current->id() == step && XUIManager::SP().IsShow(EUIPanel::eGuideUI) &&
               WidgetDriver::IsVisible("GuideUI/arrow");
    }
    static void AwaitFinger(int step) {
        WayIn::Await(fmt::format("the finger of {}", step).c_str(), [step] { return PointsAt(step); });
        WayIn::StepFor(0.5);
    }
    static bool Sells() { return XUIManager::SP().IsShow(EUIPanel::eBagSellItemUI); }
    static bool Announces() { return XUIManager::SP().IsShow(EUIPanel::eFunctionOpenUI); }

    void DieAndReturn() {
        constexpr const char* here = "ReliveUI/anniulv";
        Run("money yuanbao 20");
        Run("kill");
        WayIn::Await("the window", [] { return WayIn::Sees(here); });
        WayIn::StepFor(0.5);
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eGuideUI) || Announces());
        WidgetDriver::Tap(here);
        WayIn::Await("his return", [] { return !XMainPlayer::Get()->IsDead() && !WayIn::Sees(here); });
    }
};

TEST_F(Lessons, DeathTapsNothingAndTheFingerComesBack) {
    Enter("ada");
    XMainPlayer::Get()->SetGuideFlag(0);
    XGuideManager::SP().TriggerGuide(selling);
    AwaitFinger(bagButton);
    DieAndReturn();
    AwaitFinger(bagButton);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eRolePropUI));

    WidgetDriver::Tap(finger);
    AwaitFinger(sellButton);
    DieAndReturn();
    AwaitFinger(bagButton); // he begins again where he can
    EXPECT_FALSE(Sells());
    WidgetDriver::Tap(finger);
    AwaitFinger(sellButton);
    WidgetDriver::Tap(finger);
    WayIn::Await("the sale", Sells);
}

TEST_F(Lessons, OnlyATapOrAScriptPressesTheButtonWhichIsThenAsItWas) {
    constexpr int bag = EUIPanel::eRolePropUI;
    Enter("ada");
    const struct {
        const char* what;
        std::function<void()> end;
        bool presses;
    } cases[] = {
        {"another lesson", [] { XGuideManager::SP().TriggerGuide(rowans); }, false},
        {"the back key", PressBack, false},
        {"a new place", [this] { Go("2001"); }, false},
        {"a script", [] { ScriptRuntime::Current()->Run("XGuideManager.Sp():TriggerByFinishedGuide()"); }, true},
        {"a tap", [] { WidgetDriver::Tap(finger); }, true},
    };
    for (const auto& [what, end, presses] : cases) {
        SCOPED_TRACE(what);
        XGuideManager::SP().TriggerGuide(bagButton);
        AwaitFinger(bagButton);
        SceneObject& button = WidgetDriver::Find("BagShortKeyUI/bag/bag");
        EXPECT_TRUE(button.GetComponent<Panel>());
        end();
        WayIn::StepFor(0.5);
        EXPECT_FALSE(button.GetComponent<Panel>());
        EXPECT_EQ(presses, Shows(bag));
        XGuideManager::SP().TriggerByFinishedGuide();
        Send(EEvent::UI_Destory, bag);
        WayIn::StepFor(0.5);
    }
}

TEST_F(Lessons, TheFingerFindsItsButtonBehindAnUnfoldedMenu) {
    constexpr const char* menu = "Functions/Menu";
    Enter("ada");
    for (int step : {3201, 3202, 3502}) { // the attack, automatic combat, the menu itself
        SCOPED_TRACE(step);
        WidgetDriver::Tap(menu);
        ASSERT_TRUE(WidgetDriver::IsVisible("Functions/List/Back"));
        XMainPlayer::Get()->SetGuideFlag(0);
        XGuideManager::SP().TriggerGuide(step);
        AwaitFinger(step);
        WidgetDriver::Tap(finger);
        WayIn::StepFor(0.5);
        if (step == 3201)
            XGuideManager::SP().TriggerByFinishedGuide(); // automatic combat would follow
    }
    AwaitFinger(3503); // an entry in it
}

// Its parts stand apart from its object.
TEST_F(Lessons, TheFingerPointsAtTheTabOfTheTeam) {
    constexpr int beginning = 4101, tab = 4102;
    EnterWithout({beginning / 100});
    XGuideManager::SP().TriggerGuide(beginning);
    AwaitFinger(tab);
    const SceneObject& drawn = WidgetDriver::Find("Task2TeamUI/task_button/team_button/unselect");
    EXPECT_LT(glm::distance(WidgetDriver::Find(finger).Position(), drawn.Position()), 0.01f);
}

TEST_F(Lessons, WhatOpensInTheCryptIsAnnouncedOutsideOneByOneAndNeverAgain) {
    constexpr int opening = 3013; // three functions
    EnterWithout({14, 16, 18});
    Run("level 60");
    Run(fmt::format("quests {}", opening - 1));
    Go("3001 10 64");
    FinishQuest(opening);
    WayIn::StepFor(3);
    EXPECT_FALSE(Announces());
    EXPECT_FALSE(XGuideManager::SP().IsFinishGuideQueueEmpty());

    Go("1003");
    std::vector<std::string> told;
    for (int i = 0; i < 3; ++i) {
        WayIn::Await("an announcement", [] { return Announces() && WidgetDriver::IsVisible(title); });
        WayIn::StepFor(1);
        told.push_back(WidgetDriver::Text(title));
        WidgetDriver::Tap(announcement);
    }
    EXPECT_EQ(std::set(told.begin(), told.end()).size(), 3u) << fmt::format("{}", fmt::join(told, ", "));
    auto staysQuiet = [](const char* when) {
        for (int i = 0; i < 20; ++i) {
            WayIn::StepFor(0.2);
            ASSERT_FALSE(Announces()) << when << WidgetDriver::Text(title);
        }
    };
    staysQuiet("after the third: ");
    Go("2001");
    staysQuiet("in the next place: ");
    Run("quests on");
    StartAgain();
    Enter("ada");
    staysQuiet("when he signs in again: ");
}

TEST_F(Lessons, WhoFallsAtAnAnnouncementHearsTheNextOneWhenHeIsUp) {
    EnterWithout({14, 16});
    Run("level 60");
    FinishQuest(3013);
    WayIn::Await("the first", [] { return Announces() && WidgetDriver::IsVisible(title); });
    std::string first = WidgetDriver::Text(title);
    DieAndReturn();
    WayIn::Await("the second", [] { return Announces() && WidgetDriver::IsVisible(title); });
    EXPECT_NE(WidgetDriver::Text(title), first);
    WayIn::StepFor(1);
    WidgetDriver::Tap(announcement);
    WayIn::StepFor(1);
    EXPECT_FALSE(Announces());
    EXPECT_EQ(XGuideManager::SP().GetCurGudieCfg(), nullptr);
}

TEST_F(Lessons, AStoryHidesAnAnnouncementAndKeepsTheNextOneWaiting) {
    constexpr int arrival = 1;
    auto play = [this] {
        Run("stories forget");
        WayIn::Await("the story", [] { return StoryManager::SP().StoryPlay(arrival); });
        WayIn::StepFor(0.5);
    };
    auto isSeen = [] { return Announces() && WidgetDriver::IsVisible(title); };
    EnterWithout({14, 15});
    Run("level 60");
    FinishQuest(3013);
    WayIn::Await("the first", isSeen);
    play();
    for (int i = 0; i < 24; ++i, WayIn::StepFor(0.5))
        ASSERT_FALSE(WidgetDriver::IsVisible(title));
    Send(EEvent::Story_Skip, double{arrival});
    WayIn::Await("the first again", isSeen);
    WayIn::StepFor(2); // until the black has faded
    WidgetDriver::Tap(announcement);
    WayIn::Await("its end", [] { return !Announces(); });

    play();
    FinishQuest(3014);
    WayIn::StepFor(1);
    EXPECT_FALSE(Announces());
    EXPECT_TRUE(XUIManager::SP().IsShow(EUIPanel::eStorySkip));
    Send(EEvent::Story_Skip, double{arrival});
    WayIn::Await("the second", isSeen);
}

TEST_F(Lessons, WhatHeHandsInAsHisLineBreaksStillOpensItsFunction) {
    constexpr int forge = EUIPanel::eStrengthenWindowUI;
    EnterWithout({6});
    Run("quests 3004");
    EXPECT_FALSE(XGuideManager::SP().IsBtnOpen(forge));
    WhileHisLineIsBroken([this] { FinishQuest(3005); });
    WayIn::Await("the forge", [] { return XGuideManager::SP().IsBtnOpen(forge); });
}

TEST_F(Lessons, QuestsThatAreDoneAtOnceOpenAllTheirFunctions) {
    Enter("ada");
    Run("quests 3002");
    WayIn::Await("that others are closed", [] { return !XGuideManager::SP().IsBtnOpen(EUIPanel::eGuildUI); });
    Run("quests 3015");
    for (int function :
         {EUIPanel::eStrengthenWindowUI, EUIPanel::eShopSystemUI, EUIPanel::eGuildUI, EUIPanel::eSuitPage})
        WayIn::Await("a function", [=] { return XGuideManager::SP().IsBtnOpen(function); });
}

TEST_F(Lessons, WhoHasSpentHisPointsBeforeHeIsAskedForItIsLedBackAtOnce) {
    Enter("ada");
    Run("level 5");
    WayIn::Await("points", [] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_PROP_POINT) == 4; });
    ScriptMiscSystemFunction::SetBaseProp(4, 0, 0, 0);
    Run("quests 3004");
    XMainPlayer::Get()->SetGuideFlag(0);
    Run("go 1003 61.6 68");
    WayIn::Await("the quest",
                 [] { return ScriptRuntime::Current()->Run("return QuestManager.IsOpen()").To<bool>() == true; });
    Agree();
    WayIn::Await("Rowan", [] { return XUIManager::SP().IsShow(EUIPanel::eNpcDialog); });
    EXPECT_TRUE(IsDone());
}

// Where the server doesn't hear him, he waits for its word.
TEST_F(Lessons, WhatOneHasAgreedToLeadsNobodyElse) {
    Enter("ada");
    Run("quests 3003");
    Go("2001");
    Agree();
    SignOut();
    Enter("bram");
    Run("quests 3003");
    Vector3 place = XMainPlayer::Get()->Position();
    Run(R"(send SQuestSendMainQuest {"questId":3004,"lastQuest":3003,"isTaken":1,"count":0})");
    WayIn::StepFor(2);
    EXPECT_EQ(XMainPlayer::Get()->Position(), place);
}

TEST_F(Lessons, WhoIsTooYoungForHisNextQuestHuntsUntilHeIsNot) {
    constexpr const char* quest = "QuestList/Quest";
    Enter("ada");
    Run("level 5");
    Run("quests 3013"); // the next one is for level 20
    Go("2001 60 66");
    WayIn::Await("how far he is", [] { return WidgetDriver::Text("QuestList/Quest/State") == "Lv.5.0 of 20"; });
    WidgetDriver::Tap(quest);
    WayIn::Await("a fight", [] { return XAutoFightManager::SP().IsAutoFight(); });
    Run("level 20");
    WayIn::Await("whoever has the next quest", [] { return XUIManager::SP().IsShow(EUIPanel::eNpcDialog); });
}

TEST_F(Lessons, TheListOfQuestsShowsWhatTheCurrentOneBrings) {
    Enter("ada");
    Run("quests 3012");
    OpenWindow(EUIPanel::eQuestUI);
    WayIn::Await("the reward", [] { return WidgetDriver::IsVisible("Quests/Detail/Slot1/imageSprite"); });
    EXPECT_EQ(WidgetDriver::Text("Quests/Detail/Slot1/countLab"), "10");
    EXPECT_FALSE(WidgetDriver::IsVisible("Quests/Detail/Slot2"));
}

// The offer acts by itself; the lesson goes on where that has led.
TEST_F(Lessons, WhoeverReadsLongIsShownHowToWearHisFirstWeapon) {
    EnterWithout({29});
    FinishQuest(3001);
    Run(fmt::format("give {}", 1021 + 1000 * (XMainPlayer::Get()->Vocation - 1)));
    AwaitFinger(wearOffer);
    WayIn::StepFor(6);
    AwaitFinger(wearButton);
    WidgetDriver::Tap(finger);
    WayIn::Await("his weapon", [] { return Things().GetEquipByType(1) != nullptr; });
}

TEST_F(Lessons, WhateverHeSellsAndWhereverHeReadsHeStaysUntilHisWindowsAreClosed) {
    EnterWithout({34});
    FinishQuest(3003);
    Run("go 1003 61.6 68");
    WayIn::StepFor(0.5);
    XGuideManager::SP().ReSetCfgData(); // he has a bag by now
    Give(ore);
    XGuideManager::SP().TriggerGuide(selling);
    for (int step : {bagButton, sellButton, sellButton + 1, sellButton + 2}) {
        AwaitFinger(step);
        WidgetDriver::Tap(finger);
    }
    WayIn::Await("the deal", [] { return CountOf(ore) == 0; });
    Vector3 place = XMainPlayer::Get()->Position();
    WidgetDriver::Tap(skip);
    WayIn::StepFor(8);
    EXPECT_EQ(XMainPlayer::Get()->Position(), place);
    ASSERT_TRUE(Sells());
    Send(EEvent::UI_Hide, EUIPanel::eRolePropUI);
    EXPECT_FALSE(Sells());
    WayIn::Await("the way on", [&] { return XMainPlayer::Get()->Position() != place; });
}

TEST_F(Lessons, EmptyHandsAreNoticedBeforeTheNextQuestAndAtTheForge) {
    constexpr int sword = 20101;
    Enter("ada");
    Run("quests 3002");
    Run("go 1003 61.6 68");
    Give(sword + XMainPlayer::Get()->Vocation - 1);
    WayIn::StepFor(1);
    ScriptRuntime::Current()->Run("XEquipPromptManager.Sp():Reset() QuestManager.GoOn()");
    WayIn::StepFor(0.5);
    EXPECT_NE(WayIn::Box().find("Empty hands"), std::string::npos);
    WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    WayIn::StepFor(1);
    OpenWindow(EUIPanel::eStrengthenWindowUI);
    WayIn::StepFor(0.5);
    WayIn::ConfirmBox();
    WayIn::Await("his weapon", [] { return Things().GetEquipByType(1) != nullptr; });
}

TEST_F(Lessons, NewsWaitUntilHeHasSeenWhatHeGained) {
    EnterWithout({6});
    Run("quests 3004");
    int helmet = 20801;
    Give(helmet);
    Run("level 6");
    FinishQuest(3005);
    auto isOffered = [] { return WidgetDriver::IsVisible("EquipPromptUI/EquipCell"); };
    WayIn::Await("the offer", isOffered);
    while (isOffered()) {
        ASSERT_FALSE(WayIn::Sees(title));
        WayIn::StepFor(0.2);
    }
    WayIn::Await("the news", [] { return WayIn::Sees(title); });
}

TEST_F(Lessons, AnAnnouncementLeftAloneGoesAndHisQuestGoesOn) {
    auto hasSidePanel = [] { return XUIManager::SP().IsShow(EUIPanel::eRightActivityPanelUI); };
    EnterWithout({2});
    XMainUIManager::SP().ShowGoldPig();
    WayIn::Await("the side panel", hasSidePanel);
    FinishQuest(3001);
    WayIn::Await("the announcement", Announces);
    EXPECT_TRUE(hasSidePanel());
    WayIn::StepFor(9);
    EXPECT_TRUE(Announces());
    WayIn::StepFor(1.5);
    EXPECT_FALSE(Announces());
    WayIn::Await("whoever has the next quest", [] { return XUIManager::SP().IsShow(EUIPanel::eNpcDialog); });
}

} // namespace

} // namespace client
