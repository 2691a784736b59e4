// From level 13 until Vhal falls, for somebody who lets himself be led and rests once: hours in the game, and some
// minutes here. It prints how long each level took and how often he fell.
#include <cstdio>

#include "tests/play/Stranger.h"

namespace client {

namespace {

constexpr int first = 13, last = 25;                   // levels
constexpr int vhal = 3015;                             // a quest
constexpr int restsAt = 14;                            // a level
constexpr double longestStage = 12, betweenFalls = 60; // minutes

class Led : public Stranger, public testing::WithParamInterface<Habit> {
protected:
    // Until it is over, which has to be soon.
    void LiveThrough(const std::string& stage, const std::function<bool()>& isOver) {
        double begin = Minutes();
        int falls = 0;
        while (!isOver()) {
            bool wasDead = Player().IsDead();
            ASSERT_NO_FATAL_FAILURE(Live());
            if (wasDead || !Player().IsDead())
                continue;
            ++falls;
            EXPECT_GT(Minutes() - std::exchange(m_lastFall, Minutes()), betweenFalls) << "he falls: " << Situation();
        }
        double took = Minutes() - begin;
        fmt::print("{}, {}: {:.1f} minutes, {} falls\n", GetParam().name, stage, took, falls);
        std::fflush(stdout);
        EXPECT_LE(took, longestStage) << stage;
    }

    // So long that the world forgets him, and whoever was with him has gone.
    void Rest() {
        constexpr double eightMinutes = 480;
        SignOut();
        StepFor(eightMinutes);
        Enter("ada");
    }

private:
    static double Minutes() { return Frame::Time() / 60; }

    double m_lastFall = -betweenFalls;
};

TEST_P(Led, EachLevelComesSoonAndHeSeldomFalls) {
    ASSERT_NO_FATAL_FAILURE(Begin(GetParam()));
    while (Player().Level() < first)
        ASSERT_NO_FATAL_FAILURE(Live());
    for (int level = Player().Level(); level < last; level = Player().Level()) {
        if (level == restsAt)
            Rest();
        ASSERT_NO_FATAL_FAILURE(
            LiveThrough(fmt::format("level {}", level), [level] { return Player().Level() > level; }));
    }
    ASSERT_NO_FATAL_FAILURE(LiveThrough("Vhal", [] { return LastQuest() == vhal; }));
}

INSTANTIATE_TEST_SUITE_P(Strangers, Led,
                         testing::Values(Habit{"Warrior", 1, false, 4}, Habit{"Mage", 2, false, 4},
                                         Habit{"Archer", 3, false, 4}),
                         [](const auto& info) { return info.param.name; });

} // namespace

} // namespace client
