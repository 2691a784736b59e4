#include "client/world/grid/XFourPath.h"

#include <cmath>
#include <random>

#include <gmock/gmock.h>

#include "tests/client/world/grid/Drawn.h"

namespace client {

namespace {

using engine::Vector2;
using engine::Vector3;
using testing::ElementsAre;
using testing::IsEmpty;

Vector3 At(float x, float z) {
    return {x, 0, z};
}

std::vector<Vector2> Way(XFourPath& path, Vector2 from, Vector2 to) {
    std::vector<Vector2> corners;
    for (const Vector3& corner : path.FindPath(At(from.x, from.y), At(to.x, to.y)))
        corners.emplace_back(corner.x, corner.z);
    return corners;
}

TEST(XFourPath, LeadsAroundWallsAndAsNearAsOneGets) {
    const WalkGrid grid = Drawn({
        ".......##", //
        ".####..#.", //
        ".#..#..##", //
        ".####....", //
        ".........", //
    });
    struct Case {
        const char* name;
        Vector2 from, to;
        std::vector<Vector2> way;
    };
    const Case cases[] = {
        {"straight on", {0.5f, 0.5f}, {7.2f, 0.7f}, {{7.2f, 0.7f}}},
        {"around the house", {0.5f, 2.5f}, {5.3f, 2.4f}, {{0.5f, 0.5f}, {5.5f, 0.5f}, {5.3f, 2.4f}}},
        {"to a wall", {0.5f, 0.5f}, {3.5f, 1.5f}, {{3.5f, 0.5f}}},
        {"into the house", {0.5f, 0.5f}, {3.5f, 2.5f}, {{3.5f, 0.5f}}},
        {"nowhere", {0.5f, 0.5f}, {0.9f, 0.1f}, {}},
        {"out of a closed cell", {8.5f, 3.5f}, {0.5f, 0.5f}, {}},
        {"out of a wall", {4.5f, 2.5f}, {6.5f, 2.5f}, {{6.5f, 2.5f}}},
        {"off the map", {0.5f, 0.5f}, {9.5f, 0.5f}, {}},
        {"from off the map", {-1.5f, 0.5f}, {4.5f, 0.5f}, {}},
        {"to no number", {0.5f, 0.5f}, {std::nanf(""), 0.5f}, {}},
    };
    XFourPath path(grid);
    for (const Case& c : cases)
        EXPECT_EQ(Way(path, c.from, c.to), c.way) << c.name;
}

TEST(XFourPath, WhoStandsBesideAWallIsNearestToWhatIsInIt) {
    const XFourPath path(Drawn({
        "...#.", //
        "...#.", //
    }));
    struct Case {
        const char* name;
        Vector2 goal, position;
        bool isNearest;
    };
    const Case cases[] = {
        {"beside it", {3.5f, 0.5f}, {2.5f, 0.5f}, true},        {"on its other side", {3.5f, 0.5f}, {4.5f, 0.5f}, true},
        {"a step away", {3.5f, 0.5f}, {1.5f, 0.5f}, false},     {"at a free goal", {2.5f, 0.5f}, {2.5f, 0.5f}, false},
        {"behind the wall", {4.5f, 0.5f}, {2.5f, 0.5f}, false}, {"off the map", {9.5f, 0.5f}, {4.5f, 0.5f}, false},
    };
    for (const Case& c : cases)
        EXPECT_EQ(path.IsNearestTo(At(c.goal.x, c.goal.y), At(c.position.x, c.position.y)), c.isNearest) << c.name;
}

TEST(XFourPath, KnowsPlacesOfAnySize) {
    WalkGrid grid(300, 400);
    for (int x = 0; x < 299; ++x)
        grid.Set(x, 300, {1, 0});
    XFourPath path(grid);
    std::vector<Vector2> way = Way(path, {280.5f, 260.5f}, {270.5f, 390.5f});
    ASSERT_FALSE(way.empty());
    EXPECT_EQ(way.back(), Vector2(270.5f, 390.5f));
    EXPECT_EQ(way.front().x, 299.5f) << "through the gap";
}

TEST(XFourPath, NobodySqueezesPastTheCornerOfAWall) {
    XFourPath path(Drawn({
        "#.", //
        ".#", //
    }));
    EXPECT_THAT(Way(path, {0.5f, 0.5f}, {1.5f, 1.5f}), IsEmpty());

    path.ResetParam(WalkGrid(2, 2));
    const CollideBoxData boxes[] = {{{{{0, 1}, {0, 1}, {0, 1}, {0, 1}}}}, {{{{1, 0}, {1, 0}, {1, 0}, {1, 0}}}}};
    path.Block(boxes);
    EXPECT_FALSE(path.IsCellWalkable(0, 1));
    EXPECT_THAT(Way(path, {0.5f, 0.5f}, {1.5f, 1.5f}), ElementsAre(Vector2(1.5f, 1.5f)))
        << "past what is blocked for a while";
}

TEST(XFourPath, WhatIsBlockedForAWhileIsGoneAround) {
    XFourPath path(WalkGrid(9, 9));
    const CollideBoxData fence{{{{4, 0}, {4, 0}, {4, 7}, {4, 7}}}};
    path.Block({&fence, 1});
    EXPECT_THAT(Way(path, {2.5f, 2.5f}, {6.5f, 2.5f}), testing::SizeIs(testing::Gt(1u)));
    EXPECT_FALSE(path.IsTargetReachable(At(2.5f, 2.5f), At(6.5f, 2.5f)));
    path.Block({});
    EXPECT_THAT(Way(path, {2.5f, 2.5f}, {6.5f, 2.5f}), ElementsAre(Vector2(6.5f, 2.5f)));
}

TEST(XFourPath, OtherBarriersLetOneThrough) {
    WalkGrid grid(3, 1);
    grid.Set(1, 0, {2, 0});
    XFourPath path(grid);
    EXPECT_THAT(Way(path, {0.5f, 0.5f}, {2.5f, 0.5f}), ElementsAre(Vector2(2.5f, 0.5f)));
}

TEST(XFourPath, GoesStraightUpToAWall) {
    const XFourPath path(Drawn({
        "......", //
        "...#..", //
        "...#..", //
        "......", //
    }));
    struct Case {
        const char* name;
        Vector3 from, to, end;
    };
    const Case cases[] = {
        {"free", At(0.5f, 0.5f), {4.5f, 7, 0.5f}, {4.5f, 7, 0.5f}},
        {"against the wall", At(0.5f, 1.5f), At(5.5f, 1.5f), At(2.5f, 1.5f)},
        {"against it from the right", At(5.5f, 1.5f), At(0.5f, 1.5f), At(4.5f, 1.5f)},
        {"off the map", At(0.5f, 0.5f), At(0.5f, 9.5f), At(0.5f, 3.5f)},
    };
    for (const Case& c : cases) {
        Vector3 end = path.GetLineReachablePoint(c.from, c.to);
        EXPECT_NEAR(glm::distance(end, c.end), 0, 1e-4) << c.name << ": " << end.x << ", " << end.z;
    }
    EXPECT_FALSE(path.IsTargetReachable(At(0.5f, 0.5f), At(std::nanf(""), 0.5f)));
}

// Else servers would put him back, time and again.
TEST(XFourPath, NoWayLeadsThroughWalls) {
    std::mt19937 chance(3);
    for (int town = 0; town < 60; ++town) {
        constexpr int side = 30;
        WalkGrid grid(side, side);
        for (int i = 0; i < 200; ++i)
            grid.Set(static_cast<int>(chance() % side), static_cast<int>(chance() % side), {1, 0});
        XFourPath path(grid);
        auto spot = [&] {
            float x = static_cast<float>(chance() % (side * 100)) / 100;
            return At(x, static_cast<float>(chance() % (side * 100)) / 100);
        };
        for (int i = 0; i < 50; ++i) {
            Vector3 at = spot();
            if (!grid.CanStand(at.x, at.z))
                continue;
            for (const Vector3& corner : path.FindPath(at, spot())) {
                EXPECT_TRUE(grid.LineFree({at.x, at.z}, {corner.x, corner.z}, WalkGrid::ClippedCorner))
                    << at.x << ", " << at.z << " to " << corner.x << ", " << corner.z;
                at = corner;
            }
        }
    }
}

TEST(XFourPath, CrossesTheNextMiddleLine) {
    struct Case {
        Vector3 from, heading, next;
    };
    for (const Case& c : {Case{{3.2f, 4, 7.5f}, At(1, 0), {4.5f, 4, 7.5f}},
                          {At(3, 7.5f), At(-1, 0), At(2.5f, 7.5f)},
                          {At(3.5f, 3.5f), At(1, 0.5f), At(4.5f, 4)},
                          {At(3.5f, 3.5f), At(0.5f, -1), At(4, 2.5f)},
                          {At(3.5f, 3.5f), At(0, 0), At(3.5f, 3.5f)}})
        EXPECT_EQ(XFourPath::GetNextPoint(c.from, c.heading), c.next) << c.heading.x << ", " << c.heading.z;
}

} // namespace

} // namespace client
