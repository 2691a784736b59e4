// From the login into the world, and back.
#include "client/app/LoginHandlerImpl.h"
#include "client/boot/LoginSecrets.h"
#include "client/tables/XStringManager.h"
#include "engine/data/Digest.h"
#include "engine/widgets/inputs/TextInput.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// The account starts without characters, so the create button shows. The same account then has to
// come back after a restart with exactly one character, under the name it was created with.
TEST_F(Play, ANewcomerStandsInTheFirstTownAndIsKnownTheNextTime) {
    WayIn::SignIn("ada");
    EXPECT_TRUE(WayIn::Sees(WayIn::createButton)) << "there is nobody to choose from";
    // The test types no name, so whatever the input already holds is the name to expect in the
    // actor list after the restart.
    std::string name = WidgetDriver::Find(WayIn::nameInput).GetComponentBelow<TextInput>()->Text();
    WayIn::EnterWorld();
    constexpr int willowford = 1003;
    EXPECT_EQ(XLogicWorld::SP().LastSceneID, willowford);

    StartAgain();
    EXPECT_EQ(WidgetDriver::Find(WayIn::accountInput).GetComponentBelow<TextInput>()->Text(), "ada");
    WayIn::SignIn("ada");
    // This has to be an ASSERT, because the next line reads element 0 and an empty list has none.
    ASSERT_EQ(LoginHandlerImpl::SP().ActorList.size(), 1u);
    EXPECT_EQ(LoginHandlerImpl::SP().ActorList[0].actorName, name);
    WayIn::EnterWorld();
}

TEST_F(Play, WhoIsKickedWhileAPlaceLoadsStaysAtTheLoginAndGetsInAgain) {
    WayIn::SignIn("ada");
    WidgetDriver::Tap(WayIn::createButton);
    // The kick must fall into the middle of the load, so the test first waits until Loading() is
    // true.
    WayIn::Await("the load of a place", [] { return XLogicWorld::SP().Loading(); });
    Run("kick ada");
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    WayIn::ConfirmBox();
    WayIn::Await("the login", IsAtLogin);
    // Reaching the login is not enough. Stepping on gives a leftover of the broken load the time
    // to pull the client away again, which the checks below would notice.
    WayIn::StepFor(5);
    EXPECT_TRUE(IsAtLogin()) << "nothing of the load is left";
    EXPECT_FALSE(XLogicWorld::SP().Loading());
    Enter("ada");
}

TEST_F(Play, ARefusalIsToldOnceAndTheNextLoginWorks) {
    WayIn::AwaitLogin();
    WayIn::TypeAccount("ada");
    Run("logins 4");
    WidgetDriver::Tap(WayIn::startButton);
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    // The text is kept before the box is confirmed, because the check below expects Box() to be
    // empty by then and the failure message still wants to name the refusal.
    std::string reason = WayIn::Box();
    WayIn::ConfirmBox();
    // This long stretch is what makes "once" testable: a second box for the same refusal would
    // open during it and make Box() non-empty.
    WayIn::StepFor(40);
    EXPECT_EQ(WayIn::Box(), "") << "after " << reason;
    Run("logins open");
    WayIn::Await("the login", IsAtLogin);
    Enter("ada");
}

TEST_F(Play, ANameMayHaveElevenLetters) {
    WayIn::SignIn("ada");
    // The accepted name has to come last, since it leads out of the character screen and into the
    // world. The others are refused there: no letters gives text 10037, twelve letters give 10036,
    // and eleven give 0, so no box is expected.
    const struct {
        const char* name;
        int text; // 0: nothing is told
    } cases[] = {{"", 10037}, {"Abcdefghijkl", 10036}, {"Abcdefghijk", 0}};
    for (const auto& [name, text] : cases) {
        WidgetDriver::Find(WayIn::nameInput).GetComponentBelow<TextInput>()->SetText(name);
        WidgetDriver::Tap(WayIn::createButton);
        if (text) {
            EXPECT_TRUE(StepUntil([] { return !WayIn::Box().empty(); })) << name;
            EXPECT_EQ(WayIn::Box(), XStringManager::SP().GetString(text)) << name;
            WayIn::ConfirmBox();
        }
        // For a refused name this shows that the box does not come back after it was confirmed,
        // and for the accepted name that none opens at all.
        WayIn::StepFor(0.5);
        EXPECT_EQ(WayIn::Box(), "") << name;
    }
    WayIn::Await("the world", [] { return XLogicWorld::SP().HasEnterGameScene; });
    EXPECT_EQ(LoginHandlerImpl::SP().LoginActorname, "Abcdefghijk");
}

TEST_F(Play, TheGateHearsOfEveryStepAndWhoSignedIt) {
    // Client and server get the same password here, and the lines below give both the same salt.
    // The signature check further down relies on that salt.
    LoginSecrets::password = sandbox.game.loginPassword = "open sesame";
    LoginSecrets::salt = "salt";
    sandbox.resources.SetLoginSalt("salt");
    // The result is dropped on purpose, so that the list read after Enter starts with the requests
    // of this login.
    sandbox.resources.Web().TakeRequests();
    // The ampersand, equals sign and space have a meaning in a query string. Unless the client
    // encodes them, the account would arrive cut off or split into other parameters.
    Enter("a&b=c d");
    std::vector<std::string> steps;
    for (const sandbox::WebServer::Request& request : sandbox.resources.Web().TakeRequests()) {
        if (request.path != "/gate/loginstate.php")
            continue;
        steps.push_back(request.Parameter("loginstate") + "/" + request.Parameter("loginpage"));
        EXPECT_EQ(request.Parameter("account"), "a&b=c d");
        // The sign covers the plain account name followed directly by the salt, not the encoded
        // form that travels in the address.
        EXPECT_EQ(request.Parameter("sign"), Md5("a&b=c dsalt"));
    }
    // Each entry is loginstate/loginpage. Comparing the whole vector checks the order too, and
    // that no further report was sent.
    EXPECT_EQ(steps, (std::vector<std::string>{"1/1", "5/1"}));
    EXPECT_FALSE(world.log.Has("sesame"));
}

TEST_F(Play, WhereThePlatformSignsInKoreansAcceptTheTermsFirst) {
    const std::string terms = "LoginUI.psd/ClausePanel/bg/Clause_bg/";
    BuildConfiguration::Replace("USE_SDK", "1");
    BuildConfiguration::Replace("LANGUAGE", "Korean");
    BuildConfiguration::Replace("multi_lang", "0"); // an edition for them alone
    // The client is ended and started again so that it starts up with the replaced settings.
    EndClient();
    StartClient(phone);
    WayIn::Await("the terms", [&] { return WayIn::Sees((terms + "Confirm_btn").c_str()); });
    WayIn::StepFor(1);
    // The platform's login must still be waiting after a second in which nobody has accepted the
    // terms.
    EXPECT_FALSE(XLogicWorld::SP().HasSdkLogin);
    for (const char* tick : {"one", "two"})
        WidgetDriver::Tap(terms + "ToggleGroup/ToggleItem_" + tick + "/Toggle");
    WidgetDriver::Tap(terms + "Confirm_btn");
    WayIn::Await("the platform's login", [] { return XLogicWorld::SP().HasSdkLogin; });

    StartAgain();
    WayIn::Await("the platform's login", [] { return XLogicWorld::SP().HasSdkLogin; });
    // The consent given before the restart has to be remembered, so the client goes to the
    // platform's login without showing the terms.
    EXPECT_FALSE(WayIn::Sees((terms + "Confirm_btn").c_str()));
    BuildConfiguration::Replace("USE_SDK", "0");
    BuildConfiguration::Replace("LANGUAGE", "EU");
    BuildConfiguration::Replace("multi_lang", "1");
}

TEST_F(Play, QuittingIsAskedFirstAndEndsEverything) {
    WidgetDriver::PressBack();
    EXPECT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), XStringManager::SP().GetString(45));
    EXPECT_FALSE(Frame::IsQuitting());
    WayIn::ConfirmBox();
    EXPECT_TRUE(Frame::IsQuitting());
    Frame::Run(); // tells everybody
    // A count of exactly one shows that the teardown ran to its end and did not run twice.
    EXPECT_EQ(world.log.Count("Destroy Finish"), 1);
}

} // namespace

} // namespace client
