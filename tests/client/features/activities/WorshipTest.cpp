// What worship brings, second by second.
#include "client/features/activities/worship/XActivitySystemManager.h"

#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class WorshipTest : public testing::Test {
protected:
    WorshipTest() {
        // The texts are little more than their placeholders, so the tests compare bare numbers.
        test::FillTexts("998\t{0}:{1}:{2}\n999\t{0}+{1}\n10010\t{0}\n1000\t{0}:{1}-{2}:{3}\n");
        XEventManager::SP().AddHandler([this](int, Arguments args) { shown.push_back(args[2].ToText()); },
                                       {EEvent::ActorState});
        SetNow(1'000'000);
    }

    // Seconds as the server packs them.
    static void SetNow(uint32_t now) {
        // Worship times are seconds counted from the date that an empty CMiniDateTime decodes to.
        // Adding that date's Unix time puts the server clock on the same scale as
        // startWorshipTime.
        GlobalData::SetG_ServerTime(static_cast<int64_t>(CMiniDateTime().decode().UnixTime()) + now);
    }
    // Cuts the last line off a shown text. An event that never came makes at() throw, so the test
    // fails instead of reading past the end.
    std::string FirstLines(size_t index) const { return shown.at(index).substr(0, shown.at(index).rfind('\n')); }

    CleanWorld world;
    XActivitySystemManager& worship = XActivitySystemManager::SP();
    std::vector<std::string> shown;
};

TEST_F(WorshipTest, CountsFromItsBeginningByTheServersClock) {
    SendEvent(EEvent::ActorState_ActPerSecond);
    EXPECT_THAT(shown, IsEmpty()) << "nobody worships";

    worship.HandleResponseWorshipInfo({.getExpPerSecond = 12,
                                       .getNeiGongPerSecond = 3,
                                       .vipMutilRewardTimes = 2500,
                                       .startWorshipTime = 1'000'000 - 100});
    // One answer raises two events, an empty text and then the full one. After 100 seconds the
    // gain is 12 * 100 = 1200, the bonus of 2500 is a quarter of that (parts of 10000), and the
    // second gain is 3 * 100 without a bonus.
    ASSERT_EQ(shown.size(), 2u);
    EXPECT_EQ(shown[0], "") << "so that the full display stays";
    EXPECT_EQ(FirstLines(1), "0:1:40\n1200+300\n300");

    // 90061 seconds are a day and 1:1:1. The clock drops the day but the gains keep it: 12 * 90061
    // = 1080732.
    SetNow(1'000'000 - 100 + 90'061); // the phone has slept for a day
    SendEvent(EEvent::ActorState_ActPerSecond);
    EXPECT_EQ(FirstLines(2), "1:1:1\n1080732+270183\n270183");
}

TEST_F(WorshipTest, GainsOutgrow32Bits) {
    worship.HandleResponseWorshipInfo(
        {.getExpPerSecond = 4'000'000'000, .vipMutilRewardTimes = 5000, .startWorshipTime = 1'000'000 - 10});
    // The rate still fits 32 bits, but ten seconds of it don't. A bonus of 5000 adds half.
    EXPECT_EQ(FirstLines(1), "0:0:10\n40000000000+20000000000\n0");
}

TEST_F(WorshipTest, EndsWithItsResult) {
    std::vector<std::string> told;
    XEventManager::SP().AddHandler([&](int, Arguments args) { told.push_back(args[2].ToText()); },
                                   {EEvent::MessageBoxWithNoCancel});
    test::FillTexts("10007\tDone\n10008\tE{0}\n10009\tP{0}\n");
    worship.HandleResponseWorshipInfo({.startWorshipTime = 1'000'000});
    worship.HandleSendWorshipResult({.nExp = 5, .nNeiGong = 6});
    EXPECT_THAT(told, ElementsAre("Done\nE5\nP6"));
    // Counted after the result has been handled, so that an event raised by the result itself
    // doesn't matter.
    size_t before = shown.size();
    SendEvent(EEvent::ActorState_ActPerSecond);
    EXPECT_EQ(shown.size(), before);
}

} // namespace

} // namespace client
