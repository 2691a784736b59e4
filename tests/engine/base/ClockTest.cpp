/*
 * Checks the static Clock when it is frozen, stepped by hand or leaping with frames. Each test
 * changes the clock of the whole program, so the fixture resets it afterwards.
 */
#include "engine/base/Clock.h"

#include <gtest/gtest.h>

namespace engine {

class ClockTest : public testing::Test {
protected:
    void TearDown() override { Clock::Reset(); }
};

TEST_F(ClockTest, TheWallClockIsNeverTheSameTwice) {
    Clock::Freeze();
    Clock::SetUtcTicks(1000);
    // The first reading gives the time just set; the next must be greater even though the clock is
    // frozen.
    int64_t first = Clock::UtcTicks();
    EXPECT_EQ(first, 1000);
    EXPECT_GT(Clock::UtcTicks(), first);
}

TEST_F(ClockTest, StepsAllClocksTogetherWhileFrozen) {
    Clock::Freeze();
    Clock::SetUtcTicks(5000);
    int64_t before = Clock::Milliseconds();
    Clock::Step(1.5);
    EXPECT_EQ(Clock::Milliseconds(), before + 1500);
    // A tick is a ten-millionth of a second, so 1.5 seconds are 15,000,000 ticks.
    EXPECT_EQ(Clock::UtcTicks(), 5000 + 15'000'000);
}

TEST_F(ClockTest, LeapsToTheNextFrameAndGoesOnFromThere) {
    Clock::LeapWithFrames();
    int64_t before = Clock::Milliseconds(), ticksBefore = Clock::UtcTicks();
    Clock::StepIfFrozen(60);
    int64_t after = Clock::Milliseconds();
    EXPECT_GE(after, before + 60'000);
    constexpr int64_t drift = Clock::ticksPerSecond / 1000; // the machine has a clock of its own for the time of day
    EXPECT_GE(Clock::UtcTicks(), ticksBefore + 60 * Clock::ticksPerSecond - drift);
    // This ends only if the clock runs on by itself after the leap; a clock that stood still would
    // hang the test here.
    while (Clock::Milliseconds() == after) {
    }
}

TEST_F(ClockTest, TheTimeZoneCanBeSet) {
    Clock::SetOffset(8 * 60);
    EXPECT_EQ(Clock::OffsetMinutes(Clock::UtcTicks()), 480);
}

} // namespace engine
