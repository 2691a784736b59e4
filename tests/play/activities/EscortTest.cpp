// A merchant's cart, and the player who sees it to the next town.
#include <gmock/gmock.h>

#include "client/features/activities/escort/XDartTaskManager.h"
#include "client/protocol/SendToServer.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/joystick/XJoyStickManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Move.h"
#include "sandbox/systems/Session.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// A player leads a cart from the merchant through two gates to its goal, or fails to. Begin starts
// the escort, and most tests then disturb it: with a window, a faster pace, the stick, a death or
// a broken line. XDartTaskManager tells whether he escorts and whether he is led by himself, which
// are two separate things; the display on the screen must agree with the first.
constexpr const char* follow = "ActivityInfo/Escort/Follow";

class EscortPlay : public Play {
protected:
    // It returns when the manager knows of the escort and its display can be seen, so tests may
    // tap the display at once.
    void Begin() {
        Enter("ada");
        Run("level 25");
        Run("speed 12");
        Go("1003 80 70"); // to the merchant
        Run("escort");
        WayIn::Await("the cart", [] { return XDartTaskManager::SP().isMeDarting && WayIn::Sees(follow); });
    }
    // Both of them, so that the way isn't long.
    void TakeOn(float x, float z) {
        // Player and cart must be together before both are moved, or one of them might still be on
        // the other side of a gate.
        WayIn::Await("the cart", [] { return XDartTaskManager::SP().GetDartDistance() < 8; });
        auto& cart =
            *sandbox.game.Part<::sandbox::Sessions>().world.Find<::sandbox::Monster>(XDartTaskManager::SP().dartHandle);
        cart.position = {x, z};
        // The cart still has the corners of its old way. Without clearing them it would walk back
        // towards those from its new place.
        cart.isWalking = false;
        cart.corners.clear();
        Run(fmt::format("go {} {}", x, z));
    }
};

TEST_F(EscortPlay, LeadsThroughTwoGatesToStonehaven) {
    Heard heard(sandbox.game);
    Begin();
    EXPECT_FALSE(WidgetDriver::IsVisible("QuestList/Quest/State"));
    double began = Frame::Time();
    TakeOn(112, 64);
    AwaitPlace(2001);
    TakeOn(62, 110);
    AwaitPlace(1002);
    TakeOn(64, 70);
    // He arrives while his line is broken. The reward is read from the server's record, and the
    // client has to learn of the end after its return.
    WhileHisLineIsBroken([this] {
        const ::sandbox::Character& kept = ServersPlayer().Kept();
        WayIn::Await("the reward", [&] { return kept.boundCoins + kept.coins > 0; });
    });
    WayIn::Await("the arrival", [] { return !XDartTaskManager::SP().isMeDarting; });
    // Requests to walk have been counted since before the clock was started, so the rate can only
    // come out too high. Three a second is the limit for a client that keeps correcting its way.
    double walks = static_cast<double>(heard.All<CMoveMoveTo>().size());
    EXPECT_LT(walks / (Frame::Time() - began), 3);
    WayIn::Await("the end of its display", [] { return !WayIn::Sees(follow); });
    EXPECT_EQ(XDartTaskManager::SP().dartHandle, 0u);
}

TEST_F(EscortPlay, HeNeverWalksInsideHisCart) {
    Begin();
    XDartTaskManager& escort = XDartTaskManager::SP();
    float nearest = escort.GetDartDistance();
    // The distance is taken at every look at the condition, so that a short moment inside the cart
    // on the long way counts too.
    WayIn::Await("the arrival", [&] {
        nearest = std::min(nearest, escort.GetDartDistance());
        return !escort.isMeDarting;
    });
    EXPECT_GT(nearest, 1.5f);
}

TEST_F(EscortPlay, HeDoesNotFalterWhileAWindowIsOpen) {
    Enter("ada");
    Run("level 25");
    Run("quests 3008");
    Go("1003 30 62");
    WayIn::Await("the quest",
                 [] { return ScriptRuntime::Current()->Run("return QuestManager.IsOpen()").To<bool>() == true; });
    // An errand that is already under way must not get mixed up with the escort that begins next.
    ScriptRuntime::Current()->Run("QuestManager.Go()"); // which has led him here
    Run("escort");
    WayIn::Await("his way", [] { return WayIn::Sees(follow) && XMainPlayer::Get()->IsMoving(); });
    Send(EEvent::UI_Show, EUIPanel::eRolePropUI);
    ASSERT_TRUE(Shows(EUIPanel::eRolePropUI));
    Heard heard(sandbox.game);
    // One request to stop within these four seconds would mean that the open window had
    // interrupted his walk.
    StepFor(4);
    EXPECT_TRUE(heard.All<CMoveStop>().empty());
}

TEST_F(EscortPlay, HisCartKeepsUpWhenHeCallsAHorseOnTheWay) {
    Begin();
    Run("speed 18");
    // The handle is kept from before the change, so a new cart in place of the old one wouldn't
    // do. Begin set a speed of 12, which the cart has to exceed now.
    WayIn::Await("the same cart, but faster", [handle = XDartTaskManager::SP().dartHandle] {
        auto* cart = dynamic_cast<XCharacter*>(XObjectManager::SP().GetObject(handle));
        return cart && cart->Speed() > 12;
    });
}

TEST_F(EscortPlay, ACartWhosePlaceIsNoMoreHasFailed) {
    // The saved escort is in place 99. On entering it must be dropped, and the quality of 1
    // written back as 0, so that it doesn't return with the next entry.
    ASSERT_TRUE(sandbox.game.state.Load(R"({
        "Account": {"1": {"name": "ada", "homes": [{"server": 23, "characters": [2], "last": 2}]}},
        "Character": {"2": {"name": "Ada", "level": 25}},
        "Escort": {"2": {"quality": 1, "ends": 9000000000, "place": 99}}
    })"));
    Enter("ada");
    EXPECT_EQ(XMainPlayer::Get()->Name(), "Ada");
    StepFor(1);
    EXPECT_FALSE(XDartTaskManager::SP().isMeDarting);
    EXPECT_THAT(sandbox.game.state.Save(), testing::HasSubstr(R"("quality":0)"));
}

// Taking the stick ends the leading, but the escort itself goes on.
TEST_F(EscortPlay, TheStickEndsIt) {
    Begin();
    XDartTaskManager& escort = XDartTaskManager::SP();
    EXPECT_TRUE(escort.isAutoDarting());
    WidgetDriver::Drag("JoyStickUI/stick", {60, 0});
    WayIn::Await("his own way", [&] { return !escort.isAutoDarting(); });
    EXPECT_TRUE(escort.isMeDarting);
}

TEST_F(EscortPlay, HeStandsStillOnceNobodyLeadsHim) {
    Begin();
    XDartTaskManager& escort = XDartTaskManager::SP();
    for (const char* end : {follow, "ActivityInfo/Escort/GiveUp"}) {
        // Needed for the second round, as the tap on the first button has just ended the leading.
        escort.SetAutoDarting(true);
        WayIn::Await("his walk", [] { return XMainPlayer::Get()->IsMoving(); });
        WidgetDriver::Tap(end);
        // Giving up asks for confirmation, the other button doesn't. Comparing the pointers is
        // enough, because the list holds this very constant.
        if (end != follow) {
            WayIn::StepFor(0.3);
            WayIn::ConfirmBox();
            WayIn::Await("its end", [&] { return !escort.isMeDarting; });
        }
        Vector3 place = XMainPlayer::Get()->Position();
        WayIn::StepFor(2);
        // One unit is allowed for the step he was taking; a walk that went on for two seconds
        // would lead much further.
        EXPECT_LT(glm::distance(XMainPlayer::Get()->Position(), place), 1) << end;
    }
}

TEST_F(EscortPlay, ItsDisplayComesBackWhenHisDeathHasHiddenIt) {
    Begin();
    Run("kill");
    // The display has to be seen to vanish first, or the next wait would be satisfied by the one
    // from before his death.
    WayIn::Await("his death", [] { return !WidgetDriver::IsVisible(follow); });
    WayIn::Await("the display", [] { return WidgetDriver::IsVisible(follow); });
}

// Its own clock may be ahead of the server's.
TEST_F(EscortPlay, EndsWhenTheServerSaysSoAfterItsTimeHasRunOut) {
    Begin();
    XDartTaskManager& escort = XDartTaskManager::SP();
    // This sets the client's own count below zero, while the server still runs the escort. The
    // server's answer to giving up must nevertheless close the display, clear the handle and show
    // the result.
    escort.SetDartCountDownTick(-1);
    SendToServer(CActivitySystemGiveUpDart{});
    WayIn::Await("the end of its display", [] { return !WayIn::Sees(follow); });
    EXPECT_EQ(escort.dartHandle, 0u);
    EXPECT_TRUE(WayIn::Sees("DartResult/OkBtn"));
}

} // namespace

} // namespace client
