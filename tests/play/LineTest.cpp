// What becomes of a player whose line breaks.
#include "client/boot/StringTable.h"
#include "client/tables/XStringManager.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Two tests of a failing line: a server that never answers a login, and a line cut during play. In
// both, the message box is the signal: the client must stay quiet for a given time, then open a
// box with the expected text, which is confirmed.
TEST_F(Play, ASilentServerIsGivenUpAfterHalfAMinute) {
    WayIn::TypeAccount("ada");
    // The second time a refusal came before.
    for (const char* before : {"open", "4"}) {
        // Both commands run, but only "4" brings a refusal box, which has to be confirmed before
        // the silent login starts.
        if (Run(std::string("logins ") + before); before != std::string("open")) {
            WidgetDriver::Tap(WayIn::startButton);
            ASSERT_TRUE(World::Until([] { return !WayIn::Box().empty(); }));
            WayIn::ConfirmBox();
            WayIn::StepFor(1);
        }
        Run("logins unanswered");
        WidgetDriver::Tap(WayIn::startButton);
        WayIn::StepFor(28);
        EXPECT_EQ(WayIn::Box(), "") << before;
        ASSERT_TRUE(World::Until([] { return !WayIn::Box().empty(); }));
        EXPECT_EQ(WayIn::Box(), std::string(StringTable::STR_93)) << before;
        WayIn::ConfirmBox();
        WayIn::StepFor(1);
    }
}

TEST_F(Play, ACutLineComesBackByItselfAndThenAsks) {
    Enter("ada");
    int port = sandbox.game.Port();
    // New lines are refused before the old ones are cut, so the client's own attempts fail.
    sandbox.game.Refuse();
    sandbox.game.CutAll();
    // The second attempt comes at 12 s, so after 11 s no box may show.
    WayIn::StepFor(11);
    EXPECT_EQ(WayIn::Box(), "") << "two attempts start by themselves, each after 6 s";
    ASSERT_TRUE(World::Until([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), XStringManager::SP().GetString(431));
    ASSERT_TRUE(sandbox.game.Open(port));
    WayIn::ConfirmBox();
    WayIn::StepFor(8);
    EXPECT_EQ(WayIn::Box(), "");
    EXPECT_TRUE(XLogicWorld::SP().HasEnterGameScene);
    EXPECT_EQ(sandbox.game.Visitors().size(), 1u);
}

} // namespace

} // namespace client
