/*
 * Checks bounding boxes: how they grow by points, which rays hit them and what a matrix makes of
 * them.
 */
#include "engine/objects/Geometry.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Geometry, BoundsGrowAndAreHitByRays) {
    Bounds bounds;
    EXPECT_TRUE(bounds.IsEmpty());
    EXPECT_FALSE(bounds.Contains(Vector3(0)));
    EXPECT_FALSE(bounds.IsHitBy({Vector3(0), Normalized(Vector3(1, 1, 1))}));
    bounds.Add(Vector3(1, 1, 1));
    bounds.Add(Vector3(3, 2, 1)); // flat, as a widget is
    EXPECT_EQ(bounds.Center(), Vector3(2, 1.5f, 1));
    EXPECT_TRUE(bounds.Contains({3, 2, 1}));
    EXPECT_TRUE(bounds.IsHitBy({{2, 1.5f, -5}, {0, 0, 1}}));
    // The box lies at z = 1 and the ray starts at z = -5, so it is 6 away: a reach of 6 just
    // touches it, 5.9 does not.
    EXPECT_TRUE(bounds.IsHitBy({{2, 1.5f, -5}, {0, 0, 1}}, 6));
    EXPECT_FALSE(bounds.IsHitBy({{2, 1.5f, -5}, {0, 0, 1}}, 5.9f));
    EXPECT_FALSE(bounds.IsHitBy({{2, 1.5f, -5}, {0, 0, -1}}));
    EXPECT_FALSE(bounds.IsHitBy({{2, 2.1f, -5}, {0, 0, 1}}));
}

TEST(Geometry, ATurnedBoxHasTheBoundsOfItsCorners) {
    Matrix4 turnedAndMoved = glm::mat4_cast(FromEuler({0, 0, 90}));
    turnedAndMoved[3] = {10, 0, 0, 1};
    // A center and a size: x runs from -1 to 3 and y from -1 to 1. A quarter turn makes (x, y)
    // into (-y, x), so x runs from -1 to 1 and y from -1 to 3, and the move adds 10 to x.
    Bounds turned = Bounds::Around({1, 0, 0}, {4, 2, 0}).Transformed(turnedAndMoved);
    EXPECT_LT(glm::distance(turned.min, Vector3(9, -1, 0)), 1e-5f);
    EXPECT_LT(glm::distance(turned.max, Vector3(11, 3, 0)), 1e-5f);
    EXPECT_TRUE(Bounds().Transformed(turnedAndMoved).IsEmpty());
}

} // namespace engine
