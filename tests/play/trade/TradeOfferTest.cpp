// Somebody wants to trade, and waits for an answer.
#include "client/features/players/XPlayerListManager.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/text/TextLayout.h"
#include "protocol/DealSystem.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

// Plays the side of a player who is asked to trade: the offer waits as an icon in the status bar,
// a tap on it opens a box, and the box's buttons answer. Run("trade X") lets X ask, and Heard
// gathers the CDealSystemcReplyDeal messages that go out. Besides the screen the tests watch
// DealInviterName, which has to be empty again after a refusal or a change of account.
constexpr const char *icon = "Status/DealTip", *refuse = "Invitation/panel/Refuse", *accept = "Invitation/panel/Accept";

TEST_F(Play, AnOfferToTradeWaitsUntilItIsAnswered) {
    Enter("ada");
    Heard heard(sandbox.game);
    auto answers = [&] { return heard.All<CDealSystemcReplyDeal>(); };
    // Icon and box come some time after the request, so each is awaited before the next tap, and
    // 0.3 seconds more pass before the box is touched.
    auto opens = [] {
        WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
        WidgetDriver::Tap(icon);
        WayIn::Await("the box", [] { return WayIn::Sees(accept); });
        StepFor(0.3);
    };
    ToldNotices told;
    // The name begins with what could be read as markup; it must come out as plain letters in the
    // icon, the notice and the box.
    ASSERT_EQ(Run("trade [b]Ann"), "");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
    EXPECT_EQ(WidgetDriver::Text("Status/DealTip/Trader"), "Trade: [b]Ann");
    EXPECT_EQ(WithoutMarkup(told.Last()), "[b]Ann would like to trade with you.");
    StepFor(60);
    EXPECT_TRUE(WayIn::Sees(icon));
    EXPECT_TRUE(answers().empty());

    opens();
    EXPECT_EQ(WidgetDriver::Text("Invitation/panel/Words"), "[b]Ann would like to trade with you.");
    EXPECT_EQ(XPlayerListManager::SP().DealInviterName, "[b]Ann");
    WidgetDriver::Tap(refuse);
    WayIn::Await("the answer", [&] { return !answers().empty(); });
    // Half a second more would bring a second reply to light; the ASSERT below also guards
    // answers()[0].
    StepFor(0.5);
    ASSERT_EQ(answers().size(), 1u);
    EXPECT_FALSE(answers()[0].boAccept);
    EXPECT_NE(XObjectManager::SP().GetObject(answers()[0].handle), nullptr);
    EXPECT_EQ(XPlayerListManager::SP().DealInviterName, "");

    // Without this the old refusal would end the next wait at once and be read as the new answer.
    heard.Forget();
    Run("trade [b]Ann");
    opens();
    WidgetDriver::Tap(accept);
    WayIn::Await("the answer", [&] { return !answers().empty(); });
    EXPECT_TRUE(answers()[0].boAccept);
    constexpr const char* title = "DealSystemUI/leftWin/titlebg/title";
    WayIn::Await("the trade", [] { return WayIn::Sees(title); });
    EXPECT_EQ(WidgetDriver::Text(title), "With [b]Ann");
}

TEST_F(Play, WhoHasAskedForATradeHearsNoWhenAnotherAsks) {
    Enter("ada");
    Heard heard(sandbox.game);
    Run("trade Ann");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
    Run("trade Ann"); // once more
    StepFor(0.5);
    EXPECT_TRUE(heard.All<CDealSystemcReplyDeal>().empty());
    Run("trade Bo");
    WayIn::Await("the answer", [&] { return !heard.All<CDealSystemcReplyDeal>().empty(); });
    CDealSystemcReplyDeal answer = heard.All<CDealSystemcReplyDeal>()[0];
    EXPECT_FALSE(answer.boAccept);
    // The handle shows whom the refusal is for: Ann, whose place Bo takes.
    EXPECT_EQ(XObjectManager::SP().GetObject(answer.handle)->Name(), "Ann");
    EXPECT_TRUE(WayIn::Sees(icon)) << "Bo still waits";
}

TEST_F(Play, WhoseOfferToTradeIsRefusedReadsIt) {
    Enter("ada");
    ToldNotices told;
    Run(R"(send SDealSystemsDealRefused {"entityName":"[b]Ann"})");
    WayIn::Await("a word", [&] { return WithoutMarkup(told.Last()) == "[b]Ann won't trade with you now."; });
}

TEST_F(Play, AnOfferToTradeIsForNobodyElse) {
    Enter("ada");
    Run("trade Ann");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
    Heard heard(sandbox.game);
    // Heard is already listening, so a refusal sent on leaving would be counted below.
    XLogicWorld::SP().ReStartAccount();
    Enter("bram");
    StepFor(1);
    EXPECT_FALSE(WayIn::Sees(icon));
    EXPECT_EQ(XPlayerListManager::SP().DealInviterName, "");
    EXPECT_TRUE(heard.All<CDealSystemcReplyDeal>().empty());

    // Whoever asks while the box is open waits in the status bar.
    Run("trade Ann");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
    WidgetDriver::Tap(icon);
    WayIn::Await("the box", [] { return WayIn::Sees(accept); });
    StepFor(0.3);
    Run("trade Bo");
    StepFor(1);
    EXPECT_EQ(WidgetDriver::Text("Invitation/panel/Words"), "Ann would like to trade with you.");
    WidgetDriver::Tap(refuse);
    StepFor(0.5);
    EXPECT_TRUE(WayIn::Sees(icon));
    WidgetDriver::Tap(icon);
    WayIn::Await("the box", [] { return WayIn::Sees(accept); });
    StepFor(0.3);
    EXPECT_EQ(WidgetDriver::Text("Invitation/panel/Words"), "Bo would like to trade with you.");
    Run("kill");
    WayIn::Await("no box", [] { return !WayIn::Sees(accept); });
    StepFor(0.5);
    // One reply is Ann's, by the tap; the other goes out as Bo's box closes without one.
    EXPECT_EQ(heard.All<CDealSystemcReplyDeal>().size(), 2u);
}

} // namespace

} // namespace client
