/*
 * Tells the store of titles what the server would send, and checks the list, the events it raises
 * and the time each title has left. A full list replaces what was there, while single messages
 * add, renew or remove one title.
 */
#include "client/features/character/titles/XTitleManager.h"

#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "engine/base/Clock.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;

class TitleStore : public testing::Test {
protected:
    TitleStore() {
        XEventManager::SP().AddHandler([this](int event, Arguments) { heard.push_back(event); },
                                       {EEvent::Title_Add, EEvent::Title_Del});
    }
    static void TellAll(std::vector<STitleRspondTitle::titlearr_t> titles) {
        Hear<STitleRspondTitle>::Tell({.titlearr = titles});
    }
    static std::vector<int> Ids() {
        std::vector<int> ids;
        for (const TitleInfo& title : XTitleManager::SP().GetTitleList())
            ids.push_back(title.TitleId);
        return ids;
    }

    CleanWorld world;
    std::vector<int> heard;
};

TEST_F(TitleStore, FollowsTheServer) {
    // A full list raises no event, and a title named twice is kept once, at its first place.
    TellAll({{7, 100}, {3, 0}, {7, 50}});
    EXPECT_THAT(Ids(), ElementsAre(7, 3));
    EXPECT_EQ(XTitleManager::SP().Find(7)->RemainTime, 100u) << "the first of two counts";
    EXPECT_THAT(heard, ElementsAre());

    Hear<STitleAddTitle>::Tell({.titleid = 5});
    // Title 7 is there already: it keeps its place and gets the new time, and this still counts as
    // Title_Add.
    Hear<STitleAddTitle>::Tell({.titleid = 7, .remaintime = 200});
    EXPECT_THAT(Ids(), ElementsAre(7, 3, 5));
    EXPECT_EQ(XTitleManager::SP().Find(7)->RemainTime, 200u);
    Hear<STitleDelTitle>::Tell({.titleid = 3});
    // The second removal finds nothing and raises no event.
    Hear<STitleDelTitle>::Tell({.titleid = 3});
    EXPECT_THAT(Ids(), ElementsAre(7, 5));
    EXPECT_THAT(heard, ElementsAre(EEvent::Title_Add, EEvent::Title_Add, EEvent::Title_Del));

    // Cut to 16 bits, both 65543 and -65529 would become 7, a title he has, so the whole number
    // must be compared.
    EXPECT_FALSE(XTitleManager::SP().Find(65536 + 7)) << "numbers of titles have 16 bits";
    EXPECT_FALSE(XTitleManager::SP().Find(-65529));
    TellAll({});
    EXPECT_THAT(Ids(), ElementsAre());
}

TEST_F(TitleStore, TimeRunsFromTheMomentWhenItWasTold) {
    constexpr int week = 7 * 86400, fiftyMinutes = 50 * 60;
    TellAll({{4, week}});
    Clock::Step(fiftyMinutes);
    EXPECT_EQ(XTitleManager::SP().Find(4)->SecondsLeft(), week - fiftyMinutes);
    // Far past the end the time left stays at 0 and doesn't go below.
    Clock::Step(2 * week);
    EXPECT_EQ(XTitleManager::SP().Find(4)->SecondsLeft(), 0);
}

} // namespace

} // namespace client
