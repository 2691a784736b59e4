// What the client knows of the festival, and what scripts can ask.
#include "client/features/activities/festival/SpringFestival.h"

#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/slots/XSpringActivity.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// As scripts call it.
template <class... Args>
Value Ask(std::string_view function, const Args&... args) {
    std::vector<Value> arguments{Value(args)...};
    // The method is looked up by name and arguments together, so a call here must pass the types a
    // script would.
    const MethodInfo* method = ClassOf<XSpringActivity>().FindMethod(function, arguments);
    if (!method)
        throw std::runtime_error("scripts know no " + std::string(function));
    // There is no object to call on, so this works for functions that need none.
    return method->call(nullptr, arguments);
}

class SpringFestivalTest : public testing::Test {
protected:
    SpringFestivalTest() {
        XEventManager::SP().AddHandler([this](int, Arguments args) { closed.push_back(args[0].As<bool>()); },
                                       {EEvent::RefreshSpringTime});
    }

    void Tell(int day, const std::vector<SSpringSystemSendActivityTime::subTime_t>& parts) {
        // The last day is always 5 here, so the tests choose the day and the parts alone.
        festival.HandleSpringTime({.openTime = 77, .curDay = day, .lastDay = 5, .subTime = parts});
    }

    CleanWorld world;
    SpringFestival& festival = SpringFestival::SP();
    std::vector<bool> closed; // as windows were told
};

TEST_F(SpringFestivalTest, IsOpenFromItsFirstToItsLastDay) {
    // Before the server has told anything the festival counts as closed, its day is -1 and page 0
    // stays hidden.
    EXPECT_FALSE(Ask("IsOpen").As<bool>());
    EXPECT_EQ(Ask("GetCurSpringDay").As<int>(), -1);
    EXPECT_FALSE(Ask("IsCanShowPage", 0).As<bool>());
    for (int day : {0, 1, 5, 6})
        Tell(day, {});
    // Every message raises one event, also when nothing changes between days 1 and 5. Both ends
    // belong to the festival, while 0 and 6 lie outside.
    EXPECT_THAT(closed, ElementsAre(true, false, false, true));
    EXPECT_EQ(Ask("GetSpringOpenTime").As<uint32_t>(), 77u);
}

TEST_F(SpringFestivalTest, ANewPlanReplacesAllPartsOfTheLastOne) {
    // Pages are numbered from 0 by their place in the plan, and on day 2 the third one, from 1 to
    // 5, is running.
    Tell(2, {{1, 2}, {2, 4}, {1, 5}});
    EXPECT_TRUE(festival.IsCanShowPage(2));
    Tell(2, {{1, 1}, {2, 4}});
    // Page 0 now ends on day 1 and is over, while page 1 runs from day 2, its first day included.
    EXPECT_FALSE(festival.IsCanShowPage(0));
    EXPECT_TRUE(festival.IsCanShowPage(1));
    EXPECT_EQ(festival.GetEndDay(1), 4);
    // Page 2 existed in the first plan, so anything left of it would show here. Numbers outside
    // the plan give 0 for both days.
    for (int nowhere : {-1, 2}) {
        EXPECT_FALSE(festival.IsCanShowPage(nowhere));
        EXPECT_EQ(festival.GetStartDay(nowhere) + festival.GetEndDay(nowhere), 0);
    }
}

TEST_F(SpringFestivalTest, AwardsComeAsBytesAndStayUntilThePlayerLeaves) {
    // A number takes four bytes, the lowest first: 0x41 and 0x9C make 0x9C41, which is 40001. The
    // three bytes after it are too few for another and are dropped.
    const std::vector<uint8_t> ids{0x41, 0x9C, 0, 0, 1, 2, 3}, none;
    std::vector<SSpringSystemSendActivityAward::data_t> awards{{.id = 4, .awardids = ids, .awardcounts = none}};
    festival.HandleAward({.data = awards});
    // An empty message must not wipe the awards that came before.
    festival.HandleAward({});
    festival.HandleBgId({.bgID = 2012});
    EXPECT_THAT(Ask("GetAwardIds", 4).As<std::vector<int>>(), ElementsAre(40001)) << "half a number is none";
    // A known id without counts gives an empty list, while an unknown one gives no value at all.
    // Scripts can tell the two apart.
    EXPECT_THAT(Ask("GetAwardCounts", 4).As<std::vector<int>>(), IsEmpty());
    EXPECT_TRUE(Ask("GetAwardIds", 5).IsNone());
    // The background comes as text here. A text that is no number leaves the last one, 2012, in
    // place.
    festival.HandleSpringBg("hill");
    EXPECT_EQ(Ask("GetBgId").As<int>(), 2012);
    festival.HandleSpringBg("2013");
    EXPECT_EQ(Ask("GetBgId").As<int>(), 2013);

    // Forgetting drops the awards and puts the background back to 2011.
    festival.Forget();
    EXPECT_TRUE(Ask("GetAwardIds", 4).IsNone());
    EXPECT_EQ(Ask("GetBgId").As<int>(), 2011);
}

TEST_F(SpringFestivalTest, ScriptsShiftBitsEitherWay) {
    // A positive way shifts left and a negative one right, by the remainder of 32: 33 shifts by 1,
    // and -32 by 0. The smallest int has no positive counterpart, so it can't simply be negated;
    // as a multiple of 32 it must leave 8 unchanged.
    struct {
        uint32_t info;
        int way;
        uint32_t shifted;
    } cases[] = {{1, 33, 2}, {1u << 31, -31, 1}, {6, 0, 6}, {6, -32, 6}, {8, std::numeric_limits<int>::min(), 8}};
    for (const auto& [info, way, shifted] : cases)
        EXPECT_EQ(Ask("BitShift", info, way).As<uint32_t>(), shifted) << info << " by " << way;
    EXPECT_EQ(Ask("BitAnd", 6u, 3u).As<uint32_t>(), 2u);
    EXPECT_TRUE(Ask("Inst").As<XSpringActivity*>());
}

} // namespace

} // namespace client
