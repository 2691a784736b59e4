#include "client/world/grid/TileMap.h"

#include <gtest/gtest.h>

namespace client {

namespace {

TEST(TileMap, LiesInTheMiddleOfASquare) {
    struct {
        int columns, rows;
        float side;
        Vector2 first, last; // middles of the outermost tiles
    } cases[] = {
        {11, 7, 96, {8, 12}, {88, 84}},   // no room to spare
        {12, 8, 108, {10, 12}, {98, 96}}, // beside it
        {9, 5, 80, {8, 16}, {72, 64}},    // above and below it
    };
    for (const auto& [columns, rows, side, first, last] : cases) {
        TileMap map = TileMap::InSquare(columns, rows);
        EXPECT_EQ(TileMap::SideOf(columns, rows), side);
        EXPECT_LT(glm::distance(map.MiddleOf(0, 0), first), 0.001f) << columns;
        EXPECT_LT(glm::distance(map.MiddleOf(columns - 1, rows - 1), last), 0.001f) << columns;
    }
}

TEST(TileMap, TheCameraSeesNothingBeyondIt) {
    constexpr float aspect = 13 / 6.0f;
    TileMap map = TileMap::InSquare(9, 5);
    Vector2 low = map.MiddleOf(0, 0) - map.tile / 2.0f, high = map.MiddleOf(8, 4) + map.tile / 2.0f;
    Vector2 half(map.cameraHalfHeight * aspect, map.cameraHalfHeight / std::sin(glm::radians(45.0f)));
    for (Vector2 place : {Vector2(0), {100, 0}, {0, 100}, {100, 100}}) {
        Vector2 seen = map.CameraFor(place, aspect);
        EXPECT_GE(seen.x - half.x, low.x);
        EXPECT_GE(seen.y - half.y, low.y);
        EXPECT_LE(seen.x + half.x, high.x);
        EXPECT_LE(seen.y + half.y, high.y);
    }
    EXPECT_EQ(map.CameraFor({40, 40}, aspect), Vector2(40, 40));
}

} // namespace

} // namespace client
