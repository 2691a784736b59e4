#include "sandbox/world/Calendar.h"

#include <gtest/gtest.h>

#include "sandbox/world/World.h"
#include "tests/support/PackedGame.h"

namespace sandbox {

TEST(Calendar, WhatHappensNowAndThenTakesOneStepEachTime) {
    engine::UsePackedGame();
    World world;
    for (int seconds : {1, 2, 5}) {
        int times = 0;
        for (double end = world.Time() + 20; world.Time() < end - World::stepSeconds / 2;) {
            world.Step();
            times += IsTimeFor(world, seconds);
        }
        EXPECT_EQ(times, 20 / seconds);
    }
}

} // namespace sandbox
