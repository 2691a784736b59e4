// Somebody wants to trade, and waits for an answer.
#include "client/features/players/XPlayerListManager.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/DealSystem.h"
#include "tests/play/Heard.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Another player offers a trade twice, and the offer is refused once and accepted once. It appears
// first as an icon; a tap on that opens a box, and the box's buttons send the reply that the test
// then reads on the server's side.
constexpr const char *icon = "Status/DealTip", *refuse = "Invitation/panel/Refuse", *accept = "Invitation/panel/Accept";

TEST_F(Play, AnOfferToTradeWaitsUntilItIsAnswered) {
    Enter("ada");
    Heard heard(sandbox.game);
    auto answers = [&] { return heard.All<CDealSystemcReplyDeal>(); };
    auto opens = [] {
        WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
        WidgetDriver::Tap(icon);
        WayIn::Await("the box", [] { return WayIn::Sees(accept); });
        StepFor(0.3);
    };
    ASSERT_EQ(Run("trade [b]Ann"), "");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
    // A whole minute without a tap must neither take the icon away nor send a reply in the
    // player's name.
    StepFor(60);
    EXPECT_TRUE(WayIn::Sees(icon));
    EXPECT_TRUE(answers().empty());

    opens();
    // The name contains what looks like markup, and the box has to show it letter by letter.
    EXPECT_EQ(WidgetDriver::Text("Invitation/panel/Words"), "[b]Ann would like to trade with you.");
    EXPECT_EQ(XPlayerListManager::SP().DealInviterName, "[b]Ann");
    WidgetDriver::Tap(refuse);
    WayIn::Await("the answer", [&] { return !answers().empty(); });
    // Half a second more gives a second reply time to turn up, so that the count of one means
    // something.
    StepFor(0.5);
    ASSERT_EQ(answers().size(), 1u);
    EXPECT_FALSE(answers()[0].boAccept);
    EXPECT_NE(XObjectManager::SP().GetObject(answers()[0].handle), nullptr);
    EXPECT_EQ(XPlayerListManager::SP().DealInviterName, "");

    // The refusal must be forgotten, or the wait below would end at once on the old answer.
    heard.Forget();
    Run("trade [b]Ann");
    opens();
    WidgetDriver::Tap(accept);
    WayIn::Await("the answer", [&] { return !answers().empty(); });
    EXPECT_TRUE(answers()[0].boAccept);
}

} // namespace

} // namespace client
