#include "client/toolbox/GlobalData.h"

#include "client/core/ask/Functions.h"
#include "client/core/XEventManager.h"
#include "engine/base/Clock.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

TEST(GlobalData, ServerClockGoesOnWhateverTheDeviceShows) {
    CleanWorld world;
    GlobalData::SetG_ServerTime(1000);
    Clock::SetUtcTicks(0);
    Clock::SetOffset(600);
    Clock::Step(3);
    EXPECT_EQ(GlobalData::G_ServerTime(), 1003);
}

TEST(GlobalData, PeopleOpenWindows) {
    struct {
        const char* talk;
        bool isOrder;
        std::string shown;
    } cases[] = {{"Good day!", false, ""},
                 {"#OpenDialogs\\#EUIPanel=5028\\#tag=2", true, "5028 2"},
                 {"\\\\#OpenDialogs\\#EUIPanel=5028", true, "5028"},
                 {"#OpenDialogs\\#EUIPanel=5075", true, ""},
                 {"#OpenDialogsNow\\#EUIPanel=x", false, ""}};
    CleanWorld world;
    ask::isFunctionOpen.AnswerWith([](int panel) { return panel != 5075; });
    std::string shown;
    XEventManager::SP().AddHandler(
        [&](int, Arguments args) { shown = args[0].ToText() + (args[1].IsNone() ? "" : " " + args[1].ToText()); },
        {EEvent::UI_Show});
    for (const auto& [talk, isOrder, expected] : cases) {
        shown.clear();
        EXPECT_EQ(GlobalData::CheckIsOpenDialog(talk), isOrder) << talk;
        GlobalData::OpenAppointUI(talk);
        EXPECT_EQ(shown, expected) << talk;
    }
}

} // namespace

} // namespace client
