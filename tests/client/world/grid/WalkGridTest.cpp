#include "client/world/grid/WalkGrid.h"

#include <cmath>
#include <limits>

#include <gmock/gmock.h>

#include "tests/client/world/grid/Drawn.h"

namespace client {

namespace {

using engine::Vector2;

TEST(WalkGrid, ReadsCellsColumnAfterColumn) {
    const std::vector<uint8_t> bytes = {
        2,    0,    0,    0,    3, 0, 0, 0, 0,    0,    0,    0,    // open at 0
        0x41, 0x1F, 0,    0,                                        // 8001: blocked at 5.00
        0x60, 0xFF, 0xFF, 0xFF,                                     // -160: open at -0.10
        2,    0,    0,    0,    0, 0, 0, 0, 0xF0, 0xFF, 0xFF, 0xFF, // another kind, open, open at -0.01
    };
    std::optional<WalkGrid> grid = WalkGrid::Read(bytes);
    ASSERT_TRUE(grid);
    EXPECT_EQ(grid->Columns(), 2);
    EXPECT_EQ(grid->Rows(), 3);
    EXPECT_TRUE(grid->At(0, 1).IsBlock());
    EXPECT_FLOAT_EQ(grid->HeightAt(0.5f, 1.5f), 5);
    EXPECT_FLOAT_EQ(grid->HeightAt(0.9f, 2.9f), -0.1f);
    EXPECT_EQ(grid->At(1, 0).BarrierType, 2);
    EXPECT_TRUE(grid->CanStand(0, 2));
    EXPECT_FALSE(grid->CanStand(0, 1));
    EXPECT_FALSE(grid->CanStand(1, 0)) << "another kind of barrier";
    EXPECT_EQ(grid->Write(), bytes);
}

TEST(WalkGrid, NobodyStandsOutside) {
    WalkGrid grid(4, 3);
    for (Vector2 outside : {Vector2(-0.1f, 1), Vector2(1, -0.1f), Vector2(4, 1), Vector2(1, 3), Vector2(1e30f, 1),
                            Vector2(std::nanf(""), 1)}) {
        EXPECT_FALSE(grid.CanStand(outside.x, outside.y));
        EXPECT_EQ(grid.HeightAt(outside.x, outside.y), 0);
        EXPECT_FALSE(grid.LineFree({1, 1}, outside));
        EXPECT_FALSE(grid.LineFree(outside, {1, 1}));
    }
    EXPECT_TRUE(grid.At(4, 0).Empty());
}

TEST(WalkGrid, DamagedFilesHaveWallsWhereCellsAreMissing) {
    std::vector<uint8_t> bytes = WalkGrid(2, 2).Write();
    bytes.resize(bytes.size() - 1);
    std::optional<WalkGrid> grid = WalkGrid::Read(bytes);
    ASSERT_TRUE(grid);
    EXPECT_TRUE(grid->CanStand(1, 0));
    EXPECT_FALSE(grid->CanStand(1, 1));

    EXPECT_FALSE(WalkGrid::Read({}));
    EXPECT_FALSE(WalkGrid::Read(std::vector<uint8_t>{255, 255, 255, 255, 1, 0, 0, 0}));
    EXPECT_FALSE(WalkGrid::Read(std::vector<uint8_t>{255, 255, 255, 127, 255, 255, 255, 127}));
}

TEST(WalkGrid, TellsHowFarOneGetsStraightOn) {
    const WalkGrid grid = Drawn({
        "......", //
        "..##..", //
        "..##..", //
        "......", //
    });
    struct Case {
        const char* name;
        Vector2 from, to;
        float share, clipped;
    };
    const Case cases[] = {
        {"beside the wall", {0.5f, 0.5f}, {5.5f, 0.5f}, 1, 1},
        {"against it", {0.5f, 1.5f}, {4.5f, 1.5f}, 0.375f, 0.375f},
        {"against it from the far side", {5.5f, 2.5f}, {0.5f, 2.5f}, 0.3f, 0.3f},
        {"along its edge", {2, 0}, {2, 4}, 0.25f, 0.25f},
        {"through its corner", {0, 3}, {3, 0}, 1, 1},
        {"over its corner", {0.5f, 3}, {3.5f, 0}, 0.5f, 1},
        {"into its corner", {0.5f, 0.5f}, {2.1f, 1.1f}, 0.9375f, 0.9375f},
        {"out of it", {2.5f, 1.5f}, {2.5f, 0.5f}, 1, 1},
        {"out of it through it", {2.5f, 1.5f}, {5.5f, 1.5f}, 1.0f / 6, 1.0f / 6},
        {"nowhere", {0.5f, 0.5f}, {0.5f, 0.5f}, 1, 1},
    };
    for (const Case& c : cases) {
        EXPECT_NEAR(grid.FreeShare(c.from, c.to), c.share, 1e-5) << c.name;
        EXPECT_NEAR(grid.FreeShare(c.from, c.to, WalkGrid::ClippedCorner), c.clipped, 1e-5) << c.name;
    }
}

TEST(WalkGrid, CornersOfTwoCellsInARowAreAWall) {
    const WalkGrid grid = Drawn({
        "..#..", //
        "..#..", //
    });
    EXPECT_NEAR(grid.FreeShare({1.5f, 1.4f}, {3.5f, 0.6f}, WalkGrid::ClippedCorner), 0.25f, 1e-5);
}

} // namespace

} // namespace client
