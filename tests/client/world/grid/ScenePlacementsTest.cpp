#include "client/world/grid/ScenePlacements.h"

#include <gtest/gtest.h>

namespace client {

namespace {

TEST(ScenePlacements, ComeBackAsTheyWereWritten) {
    const ScenePlacement house{61020, {1, 2, 3}, {0, 90, 0}, {1, 2, 1}, {{7, {0.5f, 0.5f, 0.25f, 0}}, {-1, {}}}};
    const ScenePlacement tree{61001, {4, 0, 5}};
    std::vector<uint8_t> bytes = WritePlacements(std::vector{house, tree});
    EXPECT_EQ(bytes.size(), 4 + 41 + 2 * 17 + 41u);
    std::vector<ScenePlacement> placements = ReadPlacements(bytes);
    ASSERT_EQ(placements.size(), 2u);
    EXPECT_EQ(placements[0].modelID, 61020u);
    EXPECT_EQ(placements[0].position, house.position);
    EXPECT_EQ(placements[0].rotate, house.rotate);
    EXPECT_EQ(placements[0].scale, house.scale);
    ASSERT_EQ(placements[0].lights.size(), 2u);
    EXPECT_EQ(placements[0].lights[0].index, 7);
    EXPECT_EQ(placements[0].lights[0].place, house.lights[0].place);
    EXPECT_EQ(placements[0].lights[1].index, -1);
    EXPECT_EQ(placements[1].position, tree.position);

    for (size_t size = 0; size < bytes.size(); ++size)
        EXPECT_EQ(ReadPlacements(std::span(bytes).first(size)).size(), size < 4 + 41 + 34 ? 0u : 1u) << size;
}

} // namespace

} // namespace client
