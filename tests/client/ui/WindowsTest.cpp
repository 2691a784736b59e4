#include "client/ui/windows/loading/XLoadSceneUI.h"
#include "client/ui/XWeUIRoot.h"
#include "engine/phone/Device.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/ScrollView.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

constexpr int alert = 61101;

using Windows = GameTest;

TEST_F(Windows, TheWorkbenchOpensEachByATap) {
    std::vector<int> panels = XUIManager::SP().Panels();
    ASSERT_GE(panels.size(), 7u);
    for (int panel : panels) {
        if (panel == workbench)
            continue;
        std::string row = "Workbench/Windows/Content/Grid/" + std::to_string(panel);
        WidgetDriver::Find("Workbench/Windows/Content").GetComponent<ScrollView>()->CenterOn(WidgetDriver::Find(row));
        StepFor(0.5);
        WidgetDriver::Tap(row);
        EXPECT_TRUE(Shows(panel)) << panel;
        Send(EEvent::UI_Destory, panel);
        StepFor(0.1);
        EXPECT_FALSE(XUIManager::SP().IsShow(panel)) << panel;
    }
}

TEST_F(Windows, AScriptHearsTheLifeOfItsWindow) {
    ScriptRuntime::Current()->Run(R"(
        heard = ""
        for _, name in ipairs { "Init", "Awake", "Start", "OnEnable", "Show", "OnDisable", "Hide" } do
            local own = Alert[name]
            Alert[name] = function(...) heard = heard .. name .. " "; if own then own(...) end end
        end)");
    Send(EEvent::UI_Show, alert);
    ASSERT_TRUE(Shows(alert));
    StepFor(0.1);
    Send(EEvent::UI_Hide, alert);
    Send(EEvent::UI_Show, alert);
    EXPECT_EQ(ScriptRuntime::Current()->Global("heard").ToText(),
              "Init Awake OnEnable Show OnDisable Hide OnEnable Show ");
}

TEST_F(Windows, AnExclusiveOneClosesTheOthersAndTheBackKeyClosesIt) {
    constexpr int a = EUIPanel::eMessageValidateUI, b = alert;
    XUIManager& manager = XUIManager::SP();
    for (int panel : {a, b})
        manager.setLuaUIMode(panel, {UI_MODE_DYNAMIC});
    Send(EEvent::UI_Show, a);
    ASSERT_TRUE(Shows(a));
    s_sounds.clear();
    Send(EEvent::UI_Show, b);
    ASSERT_TRUE(Shows(b));
    EXPECT_FALSE(manager.IsShow(a));
    EXPECT_EQ(Count(XUIManager::openSound), 1);

    static int exits;
    exits = 0;
    ask::exitGame.AnswerWith([] { ++exits; });
    PressBack();
    EXPECT_FALSE(manager.IsShow(b));
    EXPECT_EQ(Count(XUIManager::closeSound), 1);
    EXPECT_EQ(exits, 0);
    PressBack();
    EXPECT_EQ(exits, 1);
}

TEST_F(Windows, AnExclusiveOneThatStillLoadsGivesWay) {
    XUIManager& manager = XUIManager::SP();
    for (int panel : {EUIPanel::eMessageValidateUI, alert})
        manager.setLuaUIMode(panel, {UI_MODE_DYNAMIC});
    Send(EEvent::UI_Show, EUIPanel::eMessageValidateUI);
    Send(EEvent::UI_Show, alert);
    ASSERT_TRUE(Shows(alert));
    StepFor(1);
    EXPECT_FALSE(manager.IsShow(EUIPanel::eMessageValidateUI));
}

TEST_F(Windows, OneThatCannotBeHadCanBeAskedForAgain) {
    constexpr int missing = 61199;
    XUIManager& manager = XUIManager::SP();
    manager.AddLuaUILogic(missing);
    manager.AddLuaUIPostion(missing, EUIAnchor::eCenter);
    for (int attempt = 0; attempt < 2; ++attempt) {
        world.Expect("uipanel_61199");
        world.Expect("uipanel_61199");
        Send(EEvent::UI_Show, missing);
        ASSERT_TRUE(World::Until([&] { return !manager.GetUIControl(missing)->IsLoading; }));
        EXPECT_FALSE(manager.GetUIControl(missing)->IsLogicShow);
    }
}

TEST_F(Windows, OneMayDestroyItselfAtAnyMoment) {
    const char* moments[] = {"Alert.new", "UIManager.CreateUI", "Alert.Init", "Alert.Show", "Alert.Hide"};
    for (const char* moment : moments) {
        SCOPED_TRACE(moment);
        ScriptRuntime::Current()->Run(std::string("own = ") + moment + "; " + moment + R"( = function(...)
            XEventManager.Sp():SendEvent(EEvent.UI_Destory, { 61101 })
            return own and own(...)
        end)");
        Send(EEvent::UI_Show, alert);
        StepFor(0.5);
        Send(EEvent::UI_Hide, alert);
        StepFor(0.1);
        EXPECT_FALSE(XUIManager::SP().GetUIControl(alert)->IsValid);
        EXPECT_FALSE(XUIManager::SP().GetUIControl(alert)->IsShow());
        ScriptRuntime::Current()->Run(std::string(moment) + " = own");
        Send(EEvent::UI_Show, alert);
        EXPECT_TRUE(Shows(alert)) << "and open again";
        Send(EEvent::UI_Destory, alert);
    }
}

TEST_F(Windows, ABoardOverHeadsThatCannotBeHadCanBeAskedForAgain) {
    constexpr int missing = 61198;
    XUIManager::SP().AddLuaUILogic(missing);
    XUIManager::SP().AddLuaUIPostion(missing, EUIAnchor::eUnknow);
    for (int attempt = 0; attempt < 2; ++attempt) {
        world.Expect("uipanel_61198");
        world.Expect("uipanel_61198");
        Send(EEvent::UI_ShowBillboard, missing, Value());
        StepFor(0.3);
    }
}

TEST_F(Windows, WhoeverAsksWhileOneIsOnItsWayGetsThatOne) {
    static int answers;
    answers = 0;
    Send(EEvent::UI_Show, alert);
    XUIManager::SP().LuaCreateUIPanel(alert,
                                      [](PanelEvent event) { answers += event.panel == alert && !event.ui.IsNone(); });
    ASSERT_TRUE(Shows(alert));
    StepFor(0.5);
    EXPECT_EQ(answers, 1);
    auto children = XWeUIRoot::Anchor(EUIAnchor::eCenter)->Children();
    EXPECT_EQ(std::count_if(children.begin(), children.end(), [](SceneObject* c) { return c->Name() == "Alert"; }), 1);
}

TEST_F(Windows, TheMainScreenGoesAndComesAsOne) {
    XUIManager& manager = XUIManager::SP();
    manager.setLuaUIMode(alert, {UI_MODE_NOMAL_MAINUI});
    Send(EEvent::UI_Show, alert);
    ASSERT_TRUE(Shows(alert));
    Send(EEvent::UI_HideMainUI, true);
    EXPECT_FALSE(manager.IsShow(alert));
    EXPECT_FALSE(manager.IsMainUIShow());
    Send(EEvent::UI_ShowMainUI);
    EXPECT_TRUE(manager.IsShow(alert));

    manager.SetCanShowUI(false);
    Send(EEvent::UI_Hide, alert);
    Send(EEvent::UI_Show, alert);
    EXPECT_FALSE(manager.IsShow(alert));
    Send(EEvent::UI_Show, EUIPanel::eMessageBox);
    EXPECT_TRUE(Shows(EUIPanel::eMessageBox)) << "only the main screen is held back";
}

TEST_F(Windows, ALeftOneStaysOutOfTheNotchWhenScenesChange) {
    TheDevice().notch = true;
    XUIManager::SP().ResetAnchorResolution();
    XUIManager::SP().ResetAnchorResolution();
    TheDevice().notch = false;
    SceneObject* left = XWeUIRoot::Anchor(EUIAnchor::eLeft);
    float inset = left->LocalPosition().x;
    Send(EEvent::Scene_ReadySwitch);
    StepFor(1);
    EXPECT_LT(left->LocalPosition().x, inset - 100) << "it is out of sight";
    Send(EEvent::Scene_LoadDone);
    StepFor(1);
    EXPECT_NEAR(left->LocalPosition().x, -640 + 88, 0.5);
    EXPECT_EQ(left->ChildCount(), 1) << "the bar comes once";
}

// --- The loading screen ---

TEST_F(Windows, TheLoadingBarFillsBeforeTheSceneIsShown) {
    static bool holds;
    holds = false;
    ask::holdSceneLoader.AnswerWith([](bool hold) { holds = hold; });
    Send(EEvent::UI_Show, EUIPanel::eLoadSceneUI);
    ASSERT_TRUE(Shows(EUIPanel::eLoadSceneUI));
    auto* view = WidgetDriver::Find("LoadSceneUI").GetComponent<XLoadSceneUI>();
    float last = 0;
    for (float report : {0.05f, 0.1f, 0.85f, 0.9f, 1.f}) {
        Send(EEvent::LoadScene_Progress, report);
        for (int i = 0; i < 14; ++i) {
            Frame::Step(1.0 / 30);
            EXPECT_GE(view->SliderLoadProgress->Value(), last);
            last = view->SliderLoadProgress->Value();
            EXPECT_TRUE(holds);
        }
    }
    StepFor(0.1);
    EXPECT_EQ(WidgetDriver::Text("LoadSceneUI/LoadPanel/progress"), "Loading 100.0%");
    EXPECT_FALSE(holds);

    // What the loader still says of this load is not for the next.
    Send(EEvent::UI_Destory, EUIPanel::eLoadSceneUI);
    Send(EEvent::LoadScene_Progress, 1.f);
    Send(EEvent::UI_Show, EUIPanel::eLoadSceneUI);
    ASSERT_TRUE(Shows(EUIPanel::eLoadSceneUI));
    StepFor(0.5);
    EXPECT_FALSE(WidgetDriver::IsVisible("LoadSceneUI/LoadPanel/progressbar"));
}

TEST_F(Windows, ALoadingScreenThatGoesEarlyHoldsNobody) {
    static bool holds;
    ask::holdSceneLoader.AnswerWith([](bool hold) { holds = hold; });
    for (auto close :
         {+[] { Send(EEvent::UI_Destory, EUIPanel::eLoadSceneUI); }, +[] { XUIManager::SP().ClosePopUI(); }}) {
        Send(EEvent::UI_Show, EUIPanel::eLoadSceneUI);
        ASSERT_TRUE(Shows(EUIPanel::eLoadSceneUI));
        Send(EEvent::LoadScene_Progress, 0.5f);
        StepFor(0.2);
        ASSERT_TRUE(holds);
        close();
        StepFor(0.1);
        EXPECT_FALSE(holds);
    }
}

} // namespace

} // namespace client
