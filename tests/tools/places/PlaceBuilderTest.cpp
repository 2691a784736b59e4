// Builds small places out of texts in a folder of their own.
#include "tools/places/PlaceBuilder.h"

#include <filesystem>
#include <fstream>

#include <gmock/gmock.h>

#include "engine/base/ThreadPool.h"
#include "tools/places/TilePainter.h"

namespace tools {

namespace {

namespace fs = std::filesystem;

// Every test starts from an empty content folder with a fresh copy of the scene models, so nothing
// a former test built or cached can change its result.
class PlaceBuilderTest : public testing::Test {
protected:
    // Removing first matters when an earlier run broke off before its destructor. The models come
    // from a relative path, so the tests must run where content/scenemodel can be found; without a
    // recursive option, copy takes the files of that folder but not its subfolders.
    PlaceBuilderTest() {
        fs::remove_all(m_content);
        fs::create_directories(m_content / "scenemodel");
        fs::create_directories(m_content / "places");
        fs::copy("content/scenemodel", m_content / "scenemodel");
    }
    ~PlaceBuilderTest() override { fs::remove_all(m_content); }

    // The nameless stream closes at the end of its statement, so the whole text is on disk before
    // BuildPlace runs. A second call replaces the text but opens the same cache folder again. If
    // BuildPlace throws, Save is skipped and the exception goes on to the caller.
    BuiltPlace Build(const std::string& text) {
        std::ofstream(m_content / m_file) << text;
        PlaceCache cache(m_content / "cache");
        BuiltPlace place = BuildPlace(m_content, m_file, cache);
        cache.Save();
        return place;
    }

    // Gives "none" when the text builds without a mistake, so a case that wrongly succeeds shows
    // up as a mismatch. Exceptions other than PlaceError pass through and fail the test.
    std::string MistakeOf(const std::string& text) {
        try {
            Build(text);
        } catch (const PlaceError& error) {
            return error.what();
        }
        return "none";
    }

    const fs::path m_content =
        fs::path(testing::TempDir()) / testing::UnitTest::GetInstance()->current_test_info()->name();
    // The 9 in front of the name is also the SceneId in the table that PaintingTest writes; change
    // both together.
    const std::string m_file = "places/9_meadow.place.lua";
};

const std::string g_meadow = "size(24, 24)\nground('93AB4C', '7A9A48')\n";

// How bright a texture of the place is at a point, from 0 to 255.
int GreenAt(const BuiltPlace& place, const std::string& name, int x, int fromBottom) {
    // Gives -1 if the place has no asset of that name, which fails a comparison with a brightness.
    for (const engine::BundleObject& asset : place.assets) {
        if (asset.name == name) {
            // Two bytes stand before the PNG data in the asset and are skipped. Rows of the
            // picture count from the top, so 0 from the bottom becomes row height - 1; channel 1
            // is green.
            auto picture = engine::ReadPng(std::span(asset.bytes).subspan(2), name);
            return picture->At(x, picture->height - 1 - fromBottom)[1];
        }
    }
    return -1;
}

TEST_F(PlaceBuilderTest, NobodyWalksThroughThingsAndDeepWater) {
    // The first step is 1 west of 4 and 0 east of 6, so the ground at 2 lies at -1, which is 0.9
    // below the water level of -0.1. The second step lifts the ground by 2 between 22 and 23, so
    // 23.5 is up on the rock.
    BuiltPlace place = Build(g_meadow + R"(
height(step(6, 4, east) * -1 + step(22, 23, east) * 2)
water { level = -0.1, shallow = "86CFC6", deep = "2B7A96", foam = "E9F5E6" }
put("house_coral", 18, 18, 0)
row("fence", { { 8, 2 }, { 16, 2 } })
blocked(inside { { 20, 1 }, { 23, 1 }, { 23, 4 }, { 20, 4 } })
)");
    EXPECT_EQ(place.grid.Columns(), 24);
    EXPECT_TRUE(place.grid.CanStand(12, 12));
    EXPECT_FALSE(place.grid.CanStand(2, 12)) << "in the water";
    EXPECT_NEAR(place.grid.HeightAt(2, 12), -1, 0.01);
    EXPECT_FALSE(place.grid.CanStand(18.5f, 16.5f)) << "in the wall";
    EXPECT_FALSE(place.grid.CanStand(18.5f, 18.5f)) << "inside the house, where no way leads";
    EXPECT_TRUE(place.grid.CanStand(18.5f, 22.5f));
    // The line runs north from 0.5 to 5 at 12 and so crosses the fence, which stands at 2 from 8
    // to 16.
    EXPECT_FALSE(place.grid.LineFree({12, 0.5f}, {12, 5}));
    // The middle of the blocked square, which reaches from 20, 1 to 23, 4.
    EXPECT_FALSE(place.grid.CanStand(21.5f, 2.5f));
    EXPECT_FALSE(place.grid.CanStand(23.5f, 12.5f)) << "on a rock";
    EXPECT_EQ(place.placements.size(), 5u);
}

TEST_F(PlaceBuilderTest, ThingsThrowShadeAwayFromTheSun) {
    // The sun stands in the west; a light map begins 20 units beyond the map, with 10 pixels a unit and one more.
    auto pixel = [](float place) { return static_cast<int>((place + 20) * 10) + 1; };
    // The same meadow without the house gives the brightness to compare with, so the test doesn't
    // depend on exact colours. For example, pixel(16) is (16 + 20) * 10 + 1 = 361.
    BuiltPlace bare = Build(g_meadow);
    int open = GreenAt(bare, "light_0", pixel(16), pixel(12));
    BuiltPlace place = Build(g_meadow + "put('house_coral', 12, 16, 0)");
    EXPECT_GT(open, 120);
    // 3.2 units east of the house's middle the ground must lose over a quarter of its light, while
    // the far corner in the south-west, on the sunny side, may differ by no more than 6.
    EXPECT_LT(GreenAt(place, "light_0", pixel(15.2f), pixel(16)), open * 0.75);
    EXPECT_NEAR(GreenAt(place, "light_0", pixel(3), pixel(4)), open, 6);
    const client::ScenePlacement& house = place.placements.at(0);
    ASSERT_EQ(house.lights.size(), 1u);
    // Map 0 is the one read above for the ground, so a higher index means that the house doesn't
    // share it.
    EXPECT_GT(house.lights[0].index, 0) << "it has light of its own";
}

TEST_F(PlaceBuilderTest, ALampShinesTowardsTheCameraHoweverItIsTurned) {
    // At twice the size, half a unit aside becomes a whole one, and the quarter turn takes it from
    // x to z: hence the halo is expected at 18, 17 and not at 18, 18.
    BuiltPlace place = Build(g_meadow + "put('lamp', 18, 18, 90, 2)"); // its light hangs half a unit aside
    ASSERT_EQ(place.placements.size(), 2u);
    // The order of the two placements is left open. The lamp is turned by 90, so the one with no
    // turn is the halo; were both turned, the next check would fail.
    const client::ScenePlacement& halo = place.placements[0].rotate.y == 0 ? place.placements[0] : place.placements[1];
    EXPECT_EQ(halo.rotate, Vector3(0));
    EXPECT_NEAR(halo.position.x, 18, 0.01);
    EXPECT_NEAR(halo.position.y, 4.1, 0.01);
    EXPECT_NEAR(halo.position.z, 17, 0.01);
}

TEST_F(PlaceBuilderTest, OnAStageLampsHaveNoHalo) {
    // A condition of 1 holds everywhere, so the lamp itself is kept. It is the single part that
    // may begin with "thing_"; a halo would make it two.
    BuiltPlace stage = Build(g_meadow + "put('lamp', 4, 4) stage { where = 1, objects = 'places/camera.part' }");
    EXPECT_EQ(std::count_if(stage.parts.begin(), stage.parts.end(),
                            [](const BuiltPlace::Part& part) { return part.mesh.starts_with("thing_"); }),
              1);
}

TEST_F(PlaceBuilderTest, WhatStandsBeyondTheMapBelongsToTheScene) {
    // One tree stands at -5, outside the 24 units of the map, and becomes a part of the scene; the
    // other at 5 becomes a placement. Each list must have exactly one, so neither tree is lost or
    // counted twice.
    BuiltPlace place = Build(g_meadow + "put('fir_1', -5, 12) put('fir_1', 5, 12)");
    EXPECT_EQ(place.placements.size(), 1u);
    EXPECT_EQ(std::count_if(place.parts.begin(), place.parts.end(),
                            [](const BuiltPlace::Part& part) { return part.mesh == "thing_61008"; }),
              1);
}

TEST_F(PlaceBuilderTest, AStageHoldsOnlyWhatIsSeenAndAllOfThat) {
    const std::string things = "put('fir_1', 4, 4) put('fir_1', 20, 20)\n";
    BuiltPlace whole = Build(g_meadow + things);
    // The condition is positive west of 8: the tree at 4 gives 4 and stays, the one at 20 gives
    // -12 and goes. The ground is cut in the same way, so fewer pieces of it remain than in the
    // whole place.
    BuiltPlace stage = Build(g_meadow + things + "stage { where = 8 - east, objects = 'places/camera.part' }");
    auto count = [](const BuiltPlace& place, const std::string& kind) {
        return std::count_if(place.parts.begin(), place.parts.end(),
                             [&](const BuiltPlace::Part& part) { return part.mesh.starts_with(kind); });
    };
    EXPECT_EQ(whole.placements.size(), 2u);
    EXPECT_TRUE(stage.placements.empty()) << "nothing is streamed there";
    EXPECT_EQ(count(stage, "thing_"), 1);
    EXPECT_LT(count(stage, "ground_"), count(whole, "ground_"));
    EXPECT_EQ(stage.objects, "places/camera.part");
}

// Two tiles side by side, from 4, 6 to 20, 18.
class PaintingTest : public PlaceBuilderTest {
protected:
    // Runs after the base constructor, which has just emptied the folder. The row makes place 9 a
    // painting one tile high and two wide; 16 by 12 units in the middle of 24 by 24 leave 4 at the
    // sides and 6 above and below.
    PaintingTest() {
        fs::create_directories(m_content / "tables");
        std::ofstream(m_content / "tables/XCfgScene2D.tsv")
            << "SceneId int\tResId int\tMapHeight int\tMapWidth int\n9\t1\t1\t2\n";
    }
};

TEST_F(PaintingTest, NobodyStandsBehindPaintedThingsOrBesideThePicture) {
    const std::string house = "put('house_coral', 16.5, 8.5, 0)\nheight(step(6.5, 6, east) * 2)";
    BuiltPlace painting = Build(g_meadow + house);
    // The house stands at 8.5, so 12.5 at the same x is behind it. 2.5 lies west of the picture's
    // edge at 4, 5.5 is on ground raised by 2, and 17.5 is just below the upper edge at 18.
    const Vector2 behind(16.5f, 12.5f), free(10.5f, 12.5f), beyond(2.5f, 12.5f), hill(5.5f, 12.5f),
        atTheTop(10.5f, 17.5f);
    for (Vector2 spot : {behind, beyond, hill, atTheTop})
        EXPECT_FALSE(painting.grid.CanStand(spot.x, spot.y)) << spot.x << " " << spot.y;
    EXPECT_TRUE(painting.grid.CanStand(free.x, free.y));
    // Without the table the same text is no painting any more, so the spot behind the house must
    // become free. This has to come after the checks of the painting.
    fs::remove_all(m_content / "tables");
    EXPECT_TRUE(Build(g_meadow + house).grid.CanStand(behind.x, behind.y)) << "there the camera hides who is behind it";
}

TEST_F(PaintingTest, TilesBlendIntoEachOtherAndAllElseStaysBehind) {
    // The tree stands at 12, exactly on the seam: the left tile covers 4 to 12 and the right one
    // 12 to 20. An empty seam would prove little about blending.
    BuiltPlace place = Build(g_meadow + "put('tree_1', 12, 7, 0, 0.8) put('lamp', 9, 8)");
    // Opened after Build has saved its own cache to the same folder.
    PlaceCache cache(m_content / "cache");
    PaintTiles(place, m_content, cache);
    ASSERT_EQ(place.tiles.size(), 2u);
    auto left = engine::ReadPng(place.tiles[0], "left"), right = engine::ReadPng(place.tiles[1], "right");
    int last = left->width - 1, colors = 0;
    for (int y = 0; y < left->height; ++y) {
        for (int part = 0; part < 3; ++part)
            EXPECT_NEAR(left->At(last, y)[part], right->At(0, y)[part], 2) << y;
        // Counts the rows where red jumps by more than 8 from the row above; row 0 has none above
        // and is left out. Without this, two edges of one plain colour would pass as well.
        colors += y > 0 && std::abs(left->At(last, y)[0] - left->At(last, y - 1)[0]) > 8;
    }
    EXPECT_GT(colors, 10) << "the tree stands there";
    EXPECT_TRUE(place.placements.empty());
    for (const engine::BundleObject& asset : place.assets)
        EXPECT_EQ(asset.kind, "collision") << asset.name;
}

TEST_F(PaintingTest, TellsHowLargeItsPlaceMustBe) {
    // 24 is the 16 units of the two tiles with 4 on either side, and the 12 of their height with 6
    // on either side.
    EXPECT_THAT(MistakeOf("size(30, 30)\nground('93AB4C', '7A9A48')"),
                testing::HasSubstr("a painting of 2 by 1 tiles needs size(24, 24)"));
}

TEST_F(PlaceBuilderTest, TellsMistakesWithFileAndLine) {
    const struct {
        std::string text, mistake;
    } cases[] = {
        {"ground('93AB4C', '7A9A48')\nput('castle', 1, 1)", "9_meadow.place.lua:2: there is no thing called 'castle'"},
        {"ground('grass', 'green')", "9_meadow.place.lua:1: 'grass' is no colour"},
        {"ground('93AB4C', '7A9A48')\n\nwater { depth = 3 }", "9_meadow.place.lua:3: there is nothing called 'depth'"},
        {"ground('93AB4C', '7A9A48')\nblocked(1)", "9_meadow.place.lua:1: nobody can stand in the middle"},
        {"size(300, 20)", "9_meadow.place.lua:1: a place is 16 to 255 units"},
        {"include 'places/cellar.part'", "there is no text 'places/cellar.part.lua'"},
        {"ground('93AB4C', ", "9_meadow.place.lua:1: unexpected symbol"},
        {"size(20, 20)", "a place needs ground"},
        {"size(0/0, 20)", "9_meadow.place.lua:1: "},
        {"ground('93AB4C', '7A9A48')\nheight(0/0)", "9_meadow.place.lua:2: "},
        {"ground('93AB4C', '7A9A48')\nput('well', 400, 5)", "9_meadow.place.lua:2: 400, 5 lies beyond the land"},
        {"ground('93AB4C', '7A9A48')\nput('well', 5, 5, 0, 0)", "9_meadow.place.lua:2: nothing is 0 times its size"},
    };
    for (const auto& [text, mistake] : cases)
        EXPECT_THAT(MistakeOf(text), testing::HasSubstr(mistake));
}

} // namespace

} // namespace tools
