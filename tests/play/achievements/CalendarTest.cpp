// What a new day of the server brings.
#include <gmock/gmock.h>

#include "client/toolbox/GlobalData.h"
#include "protocol/Misc2.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Three events and one request are watched while the server's day changes. Entering raises just
// NewDayArrive; the change to day 8 during play raises all three in a fixed order and sends one
// request. Bram, who enters after the change, gets the single event again and sends no request.
TEST_F(Play, ANewDayIsNewsOnlyForWhoWasThereTheDayBefore) {
    std::vector<int> told;
    Heard heard(sandbox.game);
    auto listen = [&] {
        told.clear();
        heard.Forget();
    };
    XEventManager::SP().AddHandler(
        [&](int event, Arguments) { told.push_back(event); },
        {EEvent::OpenServerActivity_Refresh, EEvent::Zero_Refresh_Welfare_View, EEvent::NewDayArrive});
    Enter("ada");
    EXPECT_THAT(told, testing::ElementsAre(EEvent::NewDayArrive));
    listen();
    Run("day 8");
    WayIn::Await("the day", [] { return GlobalData::OpenDay() == 8; });
    // The day may be known before its events have gone out, so they get a moment, as would any
    // surplus request.
    StepFor(0.5);
    EXPECT_THAT(told, testing::ElementsAre(EEvent::OpenServerActivity_Refresh, EEvent::Zero_Refresh_Welfare_View,
                                           EEvent::NewDayArrive));
    EXPECT_EQ(heard.All<CMisc2GetExpRefiningState>().size(), 1u);

    SignOut();
    // Cleared after signing out, so that nothing raised by that is counted for Bram.
    listen();
    Enter("bram");
    EXPECT_THAT(told, testing::ElementsAre(EEvent::NewDayArrive));
    EXPECT_TRUE(heard.All<CMisc2GetExpRefiningState>().empty());
}

} // namespace

} // namespace client
