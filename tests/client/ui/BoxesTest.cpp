#include "client/core/ask/Program.h"
#include "client/core/ask/Vip.h"
#include "client/login/news/XNoticeUI.h"
#include "client/tables/XLuaRow.h"
#include "client/ui/windows/number_box/XMessageValidateUI.h"
#include "engine/widgets/inputs/Toggle.h"
#include "tables/XCfgItem.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

class Boxes : public GameTest {
protected:
    // What notes which button was tapped.
    static Value Note(const std::string& word) {
        return Callback<void(SceneObject*)>([word](SceneObject*) { s_said += word + " "; });
    }
    void SetUp() override {
        GameTest::SetUp();
        s_said.clear();
    }
    void Ask(auto&&... args) {
        Send(EEvent::MessageBox, std::forward<decltype(args)>(args)...);
        ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    }

    static inline std::string s_said;
};

TEST_F(Boxes, EachButtonClosesItAndCallsBack) {
    const struct {
        const char* button;
        const char* said;
    } cases[] = {{"confirmbtn", "ok "}, {"cancelbtn", "cancel "}, {"close-btn", "cancel "}};
    for (const auto& [button, said] : cases) {
        s_said.clear();
        Ask(Note("ok"), Note("cancel"), "Sell it?<br>Really?");
        EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), "Sell it?\nReally?");
        WidgetDriver::Tap(std::string("MessageBox/panel/") + button);
        EXPECT_EQ(s_said, said) << button;
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eMessageBox));
    }
    Ask(Note("ok"), Note("cancel"), "Leave?");
    s_said.clear();
    PressBack();
    EXPECT_EQ(s_said, "cancel ") << "the back key is a tap on the close button";
}

TEST_F(Boxes, TheBackKeyClosesThemBeforeThereIsAWorld) {
    XLogicWorld::SP().HasEnterGameScene = false;
    static int s_exits;
    s_exits = 0;
    ask::exitGame.AnswerWith([] {
        ++s_exits;
        Send(EEvent::MessageBox, Value(), Value(), "Leave?");
    });
    Ask(Note("ok"), Note("cancel"), "Delete her?");
    PressBack();
    EXPECT_EQ(s_said, "cancel ");
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eMessageBox));
    Send(EEvent::InputMessageBox, Note("deleted"), Note("kept"), false, "1234");
    ASSERT_TRUE(Shows(EUIPanel::eMessageValidateUI));
    PressBack();
    EXPECT_EQ(s_said, "cancel kept ");
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eMessageValidateUI));
    EXPECT_EQ(s_exits, 0);

    OpenWindow(EUIPanel::eNoticeUI); // the news at the login
    auto& news = *WidgetDriver::Find("NoticeUI").GetComponent<XNoticeUI>();
    news.ShowOut();
    PressBack();
    EXPECT_FALSE(news.BigUI->IsActive());
    EXPECT_EQ(s_exits, 0);
    PressBack();
    EXPECT_EQ(s_exits, 1);
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    PressBack();
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eMessageBox)) << "he stays";
    EXPECT_EQ(s_exits, 1);
}

TEST_F(Boxes, OnlyTheLatestQuestionIsAnswered) {
    Ask(Note("first"), Value(), "One?");
    Ask(Callback<void(SceneObject*)>([](SceneObject*) { Send(EEvent::MessageBox, Note("third"), Value(), "Three?"); }),
        Value(), "Two?", "Go on");
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/confirmbtn"), "Go on");
    WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    EXPECT_EQ(s_said, "");
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), "Three?") << "whoever is called may ask the next one";
}

TEST_F(Boxes, ACountAnswersByItselfUnlessAnotherQuestionComes) {
    auto ask = [&] { Ask(Note("ok"), Value(), "Leave?", Value(), Value(), Value(), Value(), 3); };
    ask();
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/confirmbtn"), "OK(3)");
    StepFor(3);
    EXPECT_EQ(s_said, "ok ");
    s_said.clear();
    ask();
    StepFor(2);
    Ask(Note("other"), Value(), "Something else?");
    StepFor(2);
    EXPECT_EQ(s_said, "");
    EXPECT_TRUE(XUIManager::SP().IsShow(EUIPanel::eMessageBox));
}

TEST_F(Boxes, ACountOfNothingStillGivesASecond) {
    Value askNext = Callback<void(SceneObject*)>([](SceneObject*) {
        s_said += "ok ";
        Send(EEvent::MessageBox, Note("next"), Value(), "And this?", Value(), Value(), Value(), Value(), 5);
    });
    Ask(askNext, Value(), "Leave?", Value(), Value(), Value(), Value(), 0);
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/confirmbtn"), "OK(0)");
    EXPECT_EQ(s_said, "");
    StepFor(1);
    EXPECT_EQ(s_said, "ok ");
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/confirmbtn"), "OK(5)") << "the count of the next question";
}

TEST_F(Boxes, TheCheckBoxTellsOnlyWhatThePlayerDoes) {
    static std::vector<bool> states;
    states.clear();
    Value onCheck = Callback<void(bool)>([](bool isOn) { states.push_back(isOn); });
    for (int i = 0; i < 2; ++i) {
        Ask(Value(), Value(), "Sell it?", Value(), onCheck);
        WidgetDriver::Tap("MessageBox/panel/checkpanel/checkboxbg");
        WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    }
    EXPECT_EQ(states, (std::vector<bool>{true, true}));
    Ask(Value(), Value(), "Sell it?");
    EXPECT_FALSE(WidgetDriver::IsVisible("MessageBox/panel/checkpanel"));
}

TEST_F(Boxes, ListsWhatAnItemGivesBack) {
    constexpr int sword = 20131; // worth 480 experience and 1,920 coins
    ask::vipLevel.AnswerWith([] { return 0; });
    ask::vipPrivilege.AnswerWith([](int, int level) { return 0.1f + static_cast<float>(level) / 10; });
    Ask(Value(), Value(), "Recycle it?", Value(), Value(), sword);
    auto row = [](const char* name) {
        return WidgetDriver::Text(std::string("MessageBox/panel/recalaimDesc/") + name);
    };
    EXPECT_EQ(row("ExpLab"), "Experience：528");
    EXPECT_EQ(row("PointLab"), "Points：0");
    EXPECT_EQ(row("MoneyReclLab"), "Coins：1920");
    EXPECT_EQ(row("VipTip"), "VIP bonus: 20%") << "what the first level brings";
    Ask(Value(), Value(), "Sell it?");
    EXPECT_FALSE(WidgetDriver::IsVisible("MessageBox/panel/recalaimDesc"));
    Ask(Value(), Value(), "Recycle it?", Value(), Value(), XCfgItemMgr::SP().GetBase().LuaGetConfig(sword));
    EXPECT_EQ(row("MoneyReclLab"), "Coins：1920") << "scripts send its row";
    Ask(Value(), Value(), "Sell it?", Value(), Value(), Value(), Value(), Value(), false);
    EXPECT_FALSE(WidgetDriver::IsVisible("MessageBox/panel/recalaimDesc"));
    EXPECT_FALSE(WidgetDriver::IsVisible("MessageBox/panel/cancelbtn")) << "anything at all asks for a single button";
}

TEST_F(Boxes, ANoticeClosesByItself) {
    Send(EEvent::MessageBoxRestTimeCountWithNoCancel, Value(), Value(), "Gone in<br>", 3);
    ASSERT_TRUE(Shows(EUIPanel::eMessageBoxWithNoCancel));
    EXPECT_EQ(WidgetDriver::Text("MessageBoxWithNoCancel/panel/tipslab"), "Gone in\n2");
    StepFor(2.2);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eMessageBoxWithNoCancel));
    EXPECT_EQ(std::ranges::count(XUIManager::SP().m_OpenUIList, EUIPanel::eMessageBoxWithNoCancel), 0)
        << "the back key has nothing to close";

    Send(EEvent::MessageBoxRestTimeCountWithNoCancel, Value(), Value(), "Gone in ", 3);
    StepFor(1);
    Send(EEvent::MessageBoxWithNoCancel, Value(), Value(), "Read this.");
    StepFor(3);
    EXPECT_TRUE(XUIManager::SP().IsShow(EUIPanel::eMessageBoxWithNoCancel)) << "another notice has no end of its own";
    EXPECT_EQ(WidgetDriver::Text("MessageBoxWithNoCancel/panel/tipslab"), "Read this.");
}

TEST_F(Boxes, OnlyTheExactNumberCounts) {
    const struct {
        const char* typed;
        const char* said;
    } cases[] = {{"1234", "deleted "}, {"1234 ", ""}, {"", ""}, {"1243", ""}};
    for (const auto& [typed, said] : cases) {
        s_said.clear();
        Send(EEvent::InputMessageBox, Note("deleted"), Note("kept"),
             SLoginRetActors::actorList_t{.actorName = "Aelwen", .level = 0}, "1234");
        ASSERT_TRUE(Shows(EUIPanel::eMessageValidateUI));
        EXPECT_EQ(WidgetDriver::Text("MessageValidateUI/panel/ActorLevel/LableLevelBG/Level"), "1");
        auto* view = WidgetDriver::Find("MessageValidateUI").GetComponent<XMessageValidateUI>();
        view->InputValue->SetText(typed);
        WidgetDriver::Tap("MessageValidateUI/panel/confirmbtn");
        EXPECT_EQ(s_said, said) << typed;
        if (*said)
            continue;
        ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
        EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), "That is not the right number.");
        WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    }
}

} // namespace

} // namespace client
