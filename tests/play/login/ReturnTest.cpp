// Back out of the world, by one's own wish or by somebody else's, and at the worst of moments.
#include "client/app/LoginHandlerImpl.h"
#include "client/world/entities/XNpc.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/widgets/inputs/TextInput.h"
#include "protocol/Logic.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Most tests here leave the world at some awkward moment and then call ExpectToStayAtLogin, which
// is what makes them strict: reaching the login is not enough, he must also remain there.
class Return : public Play {
protected:
    // Whatever was under way is over: nothing comes of it later.
    static void ExpectToStayAtLogin(const std::string& after) {
        WayIn::Await("the login", IsAtLogin);
        // A load or an answer that is still on its way gets three seconds to do its harm before
        // anything is checked.
        WayIn::StepFor(3);
        EXPECT_TRUE(IsAtLogin()) << after;
        EXPECT_FALSE(XLogicWorld::SP().Loading() || XLogicWorld::SP().Readying) << after;
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eLoadSceneUI)) << after;
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eReadTip)) << after;
    }
    // Of the settings, as the player finds them.
    static void Choose(const std::string& way) {
        // Kept in a variable of its own because the list below holds a bare pointer into it.
        std::string last = "SettingUI/setting-bg/basic-page/" + way;
        for (const char* button : {"Functions/Menu", "Functions/List/Buttons/5259", last.c_str()}) {
            WayIn::Await(button, [=] { return WayIn::Sees(button); });
            WidgetDriver::Tap(button);
        }
    }
};

// Another character or server has to be confirmed in a box; another account is changed at once.
TEST_F(Return, CharacterServerAndAccountCanBeChanged) {
    Enter("ada");
    Choose("chooserole-btn");
    WayIn::ConfirmBox();
    WayIn::Await("the characters", [] { return WayIn::Sees(WayIn::enterButton); });
    WayIn::StepFor(0.5);
    WayIn::EnterWorld();

    Choose("chooseserver-btn");
    WayIn::ConfirmBox();
    ExpectToStayAtLogin("the wish for another server");
    Enter("ada");

    Choose("reAcount-btn");
    ExpectToStayAtLogin("the wish for another account");
    Enter("bram");
    EXPECT_EQ(LoginHandlerImpl::SP().AccountName, "bram");
    // Bram is the one visitor; the connections of ada, who left three times, are closed.
    EXPECT_EQ(sandbox.game.Visitors().size(), 1u);
}

TEST_F(Return, WhoLeavesInTheMiddleOfATalkLeavesNoErrorBehind) {
    Enter("ada");
    const auto& people = XObjectManager::SP().GetEntityList(tagEntityType::enNpc);
    WayIn::Await("somebody", [&] { return !people.empty(); });
    // The cast to a reference throws if the first of the list is no XNpc, so a wrong entity fails
    // the test here.
    dynamic_cast<XNpc&>(*people.begin()->second).ClickNpcCallBack();
    WayIn::Await("his words", [] { return XUIManager::SP().IsShow(EUIPanel::eNpcDialog); });
    XLogicWorld::SP().Destroy(); // as when the program ends, which clears away all windows after that
}

TEST_F(Return, WhoseLineBreaksAmongHisCharactersIsToldSo) {
    WayIn::SignIn("ada");
    sandbox.game.CutAll();
    ASSERT_TRUE(StepUntil([] { return IsAtLogin() && !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), "The connection was lost.");
}

// Unlike the test before, this one cuts the line as soon as the window is there, before the way in
// has settled.
TEST_F(Return, WhoseLineBreaksAsHisCharactersAppearIsToldSo) {
    WayIn::TypeAccount("ada");
    WidgetDriver::Tap(WayIn::startButton);
    WayIn::Await("the characters", [] { return XUIManager::SP().IsShow(EUIPanel::eChooseCharacterUI); });
    sandbox.game.CutAll();
    EXPECT_TRUE(StepUntil([] { return IsAtLogin() && !WayIn::Box().empty(); }));
}

TEST_F(Return, WhoLeavesOnTheWayInIsNotTakenThereLater) {
    Enter("ada");
    // Seconds between the tap on Start and the logout. They are spread so that he is caught at
    // different stages: before any answer, among his characters, or already on the way into the
    // world.
    for (double moment : {0.05, 0.25, 0.6, 1.0, 1.5, 2.2}) {
        XLogicWorld::SP().ReStartAccount();
        WayIn::Await("the login", IsAtLogin);
        WayIn::StepFor(0.5);
        WayIn::TypeAccount("ada");
        WidgetDriver::Tap(WayIn::startButton);
        bool hasPressed = false;
        // Goes frame by frame, so that Enter is pressed as soon as its button shows and not after
        // the moment has passed.
        for (; moment > 0; moment -= WidgetDriver::frameTime) {
            WayIn::StepFor(WidgetDriver::frameTime);
            if (!hasPressed && WayIn::Sees(WayIn::enterButton)) {
                XEventManager::SP().QueueEvent(EEvent::Login_EnterGame, false);
                // One press is enough; the button may be seen for many frames.
                hasPressed = true;
            }
        }
        XLogicWorld::SP().ReStartAccount();
        ExpectToStayAtLogin("a logout on the way in");
    }
    // After all these broken attempts, an ordinary way in must still work.
    Enter("ada");
}

TEST_F(Return, WhatCameWithTheKickIsLate) {
    Enter("ada");
    sandbox::Visitor& visitor = *sandbox.game.Visitors().front();
    // All five go out together, so the other four are already behind the kick when the client
    // reads it. Each would take him somewhere or show him something if it were still obeyed.
    visitor.Send(SLogicConnectKick{.reason = 1});
    visitor.Send(SLoginRetActors{.accoundId = 1});
    visitor.Send(SLogicTranspotToServer{.targetServerId = 2});
    visitor.Send(SLogicEnterScene{.sceneId = 2001});
    visitor.Send(SLogicEntityAppear{.entityHandle = 7});
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    WayIn::ConfirmBox();
    ExpectToStayAtLogin("orders behind the kick");
    // The entity was the last order; its handle 7 must be unknown.
    EXPECT_FALSE(XObjectManager::SP().GetObject(7));

    WayIn::SignIn("ada");
    // The press is only queued, so the logout in the next line overtakes it, and the event is
    // handled when there is nobody left to enter.
    XEventManager::SP().QueueEvent(EEvent::Login_EnterGame, false);
    XLogicWorld::SP().ReStartAccount();
    ExpectToStayAtLogin("a press of Enter in the same moment");
    Enter("ada");
}

TEST_F(Return, QuestionsGoWithTheCharacterWhomTheyConcern) {
    // The callback must not run: an answer to a question about a character who has gone would fail
    // the test.
    auto ask = [](int event) {
        Send(event, Callback<void(SceneObject*)>([](SceneObject*) { ADD_FAILURE() << "nobody was asked"; }), Value(),
             "Sell it?");
    };
    for (int event : {EEvent::MessageBox, EEvent::MessageBoxWithNoCancel}) {
        Enter("ada");
        ask(event); // the box itself is still to come
        XLogicWorld::SP().ReStartAccount();
        ExpectToStayAtLogin("a question");
        EXPECT_EQ(WayIn::Box(), "");
    }
    Enter("ada");
    ask(EEvent::MessageBox);
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    XLogicWorld::SP().ReStartRole();
    // Checked without a frame in between: the box has to go in the call itself, not when the
    // characters appear.
    EXPECT_EQ(WayIn::Box(), "") << "on the way to the other characters";
    WayIn::Await("the characters", [] { return WayIn::Sees(WayIn::enterButton); });
}

TEST_F(Return, ADoubleTapCountsOnce) {
    WayIn::TypeAccount("ada");
    // The first pair of taps is one frame apart; the pair on Enter below lies in the same queue,
    // with no frame between.
    for (int i = 0; i < 2; ++i) {
        Send(EEvent::Login_LoginAccount);
        WidgetDriver::Step();
    }
    // He can be made only with a name, so the wait is for the field to be filled and not just for
    // the button.
    WayIn::Await("a name", [] {
        return WayIn::Sees(WayIn::createButton) &&
               !WidgetDriver::Find(WayIn::nameInput).GetComponentBelow<TextInput>()->Text().empty();
    });
    for (int i = 0; i < 2; ++i)
        XEventManager::SP().QueueEvent(EEvent::Login_EnterGame, true);
    WayIn::Await("the world", [] { return XLogicWorld::SP().HasEnterGameScene; });
    WayIn::StepFor(1);
    // A second login would show as another visitor or as a box with a complaint.
    EXPECT_EQ(sandbox.game.Visitors().size(), 1u);
    EXPECT_EQ(WayIn::Box(), "");
}

} // namespace

} // namespace client
