/*
 * Checks the values of curves between, at and beyond their keys, and that Damp nears its goal from
 * one side at short and long frames alike.
 */
#include "engine/animation/Curve.h"

#include <gtest/gtest.h>

#include "engine/animation/Damping.h"

namespace engine {

TEST(CurveTest, KeysLeadByTheirTangents) {
    Curve eased = Curve::Eased(0, 1, 1, 0);
    for (float t : {0.0f, 0.25f, 0.5f, 0.9f})
        EXPECT_NEAR(eased.At(t), 1 - (3 * t * t - 2 * t * t * t), 1e-6f);
    EXPECT_EQ(eased.At(-5), 1);
    EXPECT_EQ(eased.At(5), 0);
    // From 10 at time 2 to 20 at time 4: 3.5 is three quarters of the way, which gives 17.5.
    Curve straight = Curve::Straight(2, 10, 4, 20);
    EXPECT_FLOAT_EQ(straight.At(3.5f), 17.5f);
    EXPECT_EQ(Curve().At(1), 0);
    // Two keys at one time are a jump; keys may come in any order.
    Curve jump({{1, 5}, {0, 0}, {1, 7}, {2, 7}});
    // At the jump itself the later of the two keys counts, 7; just before it the curve still heads
    // for 5.
    EXPECT_EQ(jump.At(1), 7);
    EXPECT_LT(jump.At(0.99f), 5.01f);
}

TEST(DampingTest, ReachesItsGoalWithoutSwingingPastIt) {
    for (float delta : {0.001f, 0.02f, 0.5f}) {
        float value = 0, speed = 0;
        for (float time = 0; time < 2; time += delta) {
            float next = Damp(value, 10, speed, 0.3f, delta);
            ASSERT_GE(next, value);
            ASSERT_LE(next, 10);
            value = next;
        }
        EXPECT_NEAR(value, 10, 0.05f);
    }
    float speed = 3;
    EXPECT_EQ(Damp(4, 10, speed, 0.3f, 0), 4) << "a frame without time changes nothing";
    // With no time to smooth over, the goal is reached in one call.
    EXPECT_EQ(Damp(4, 10, speed, 0, 0.1f), 10);
}

} // namespace engine
