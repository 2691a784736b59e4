// The dead choose how they get up.
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Misc2.h"
#include "sandbox/systems/Session.h"
#include "tests/play/Heard.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Follows a dead player through the window that offers a return on the spot for yuanbao or one
// elsewhere. Die kills him by command and waits for the button, and each test then changes the
// circumstances: too little money, a move to another place, or a new start of the client.
constexpr const char *here = "Revival/Here", *elsewhere = "Revival/Elsewhere";

class Revival : public Play {
protected:
    static bool IsDead() { return XMainPlayer::Get()->IsDead(); }
    void Die() {
        Run("kill");
        WayIn::Await("the window", [] { return WayIn::Sees(here); });
        StepFor(0.3);
    }
};

TEST_F(Revival, TheBagGoesAndATapBringsHimBackWhereHeLies) {
    Enter("ada");
    // Enough for one return at 20 but not for two: 5 are left, so the second attempt below can't
    // be paid.
    Run("money yuanbao 25");
    WidgetDriver::Tap("BagShortKeyUI/bag/bag");
    ASSERT_TRUE(Shows(EUIPanel::eRolePropUI));
    Die();
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eRolePropUI));
    PressBack(); // which asks whether he wants to leave the game
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    StepFor(0.3);
    ASSERT_TRUE(WayIn::Sees(here)) << "or he would be left without a button";
    // Noted before the tap, to compare with where he stands afterwards.
    Vector3 place = XMainPlayer::Get()->Position();
    WidgetDriver::Tap(here);
    WayIn::Await("his return", [] { return !IsDead() && !WayIn::Sees(here); });
    EXPECT_LT(glm::distance(place, XMainPlayer::Get()->Position()), 1);
    EXPECT_EQ(XMainPlayer::Get()->YuanBao(), 5u);
    EXPECT_TRUE(WayIn::Sees("Functions/Menu")) << "the main screen is there again";

    Die();
    // Starts listening only now, so the request of the first return isn't among what it heard.
    Heard heard(sandbox.game);
    WidgetDriver::Tap(here); // which he can't pay
    StepFor(0.5);
    // The client itself holds the request back, so nothing reaches the server.
    EXPECT_TRUE(heard.All<CMisc2emcMisc2Relive>().empty());
    // This way out must work with the 5 that are left.
    WidgetDriver::Tap(elsewhere);
    WayIn::Await("his return", [] { return !IsDead(); });
}

TEST_F(Revival, WhoIsTakenElsewhereDeadGetsTheWindowThere) {
    Enter("ada");
    Die();
    Run("go 2001");
    // The place is awaited before the window, or the window from the town where he died could pass
    // for the new one.
    WayIn::Await("the fields",
                 [] { return XSceneManager::SP().LoadedSceneId == 2001 && XSceneManager::SP().LoadDone; });
    WayIn::Await("the window", [] { return WayIn::Sees(elsewhere); });
    StepFor(0.5);
    EXPECT_TRUE(IsDead());
    WidgetDriver::Tap(elsewhere);
    WayIn::Await("his return", [] { return !IsDead() && !WayIn::Sees(here); });
}

TEST_F(Revival, WhoSignsInDeadGetsTheWindowBehindTheLoadingScreen) {
    Enter("ada");
    Die();
    auto& sessions = sandbox.game.Part<::sandbox::Sessions>();
    // The server ends his session first, then the client starts anew. The sandbox keeps the
    // account, so the second Enter meets a character who is still dead.
    sessions.Leave(*sessions.All().back());
    StartAgain();
    Enter("ada");
    EXPECT_TRUE(IsDead());
    WayIn::Await("the window", [] { return WayIn::Sees(elsewhere); });
    StepFor(0.3);
    WidgetDriver::Tap(elsewhere);
    WayIn::Await("his return", [] { return !IsDead() && !WayIn::Sees(here); });
}

} // namespace

} // namespace client
