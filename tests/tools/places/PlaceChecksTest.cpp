/*
 * Writes small tables into a temporary folder and checks which of their rows put somebody where
 * nobody can stand. MisplacedRows gets the folder and a map of walk grids by scene number; the
 * expected list fixes both the rows and their order.
 */
#include "tools/places/PlaceChecks.h"

#include <filesystem>
#include <fstream>

#include <gmock/gmock.h>

namespace tools {

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(PlaceChecks, TellWhatStandsInAWall) {
    const fs::path folder = fs::path(testing::TempDir()) / "place_checks_test";
    fs::create_directories(folder);
    // Scene 8 names 7 as its ConfigId and is checked against the grid of 7.
    std::ofstream(folder / "SceneConfig.tsv") << "ScenceId int\tConfigId int\tMusic int\n7\t\t101\n8\t7\t102\n";
    std::ofstream(folder / "RefreshNpc.tsv") << "Id int\tSceneId int\tPosx float\tPosy float\n"
                                                "1\t7\t2.5\t2.5\n2\t8\t15\t2\n3\t9\t15\t2\n";
    // The target counts here: the gate into 9, which has no grid, isn't told, but the one into 7
    // is.
    std::ofstream(folder / "RefreshTeleport.tsv")
        << "SceneId int\tToSceneId int\tPosx float\tPosy float\tToPosx float\tToPosy float\n"
           "7\t9\t1\t1\t500\t500\n9\t7\t1\t1\t500\t5\n";
    // Corners may come in either order. 36 free cells are enough for 5 monsters, 16 are not; the
    // last box has 12 by 6 = 72 cells, of which just the columns 8 and 9 are free.
    std::ofstream(folder / "RefreshMonster.tsv")
        << "# Two corners.\nSceneId int\tCount int\tMapx1 float\tMapy1 float\tMapx2 float\tMapy2 float\n"
           "7\t5\t6\t6\t0\t0\n7\t5\t4\t4\t0\t0\n8\t1\t8\t0\t20\t6\n";

    // The first quest names no place, so its row is passed over.
    std::ofstream(folder / "XCfgQuest.tsv") << "id int\tplace int\tx float\tz float\n1\t\t15\t2\n2\t7\t15\t2\n";

    std::map<int, client::WalkGrid> grids;
    client::WalkGrid& grid = grids[7] = client::WalkGrid(20, 20);
    // The eastern half, from 10 on, can't be walked on.
    for (int i = 10; i < 20; ++i) {
        for (int k = 0; k < 20; ++k)
            grid.Set(i, k, {1, 0});
    }
    EXPECT_THAT(MisplacedRows(folder, grids),
                ElementsAre(HasSubstr("RefreshNpc.tsv:3: this person would stand at 15, 2 in 8"),
                            HasSubstr("RefreshTeleport.tsv:3: whoever comes out of this gate would stand at 500, 5"),
                            HasSubstr("XCfgQuest.tsv:3: whoever has this quest would stand at 15, 2"),
                            HasSubstr("RefreshMonster.tsv:4: 5 monsters have 16 free cells of 16"),
                            HasSubstr("RefreshMonster.tsv:5: 1 monsters have 12 free cells of 72")));
    EXPECT_EQ(MusicOf(folder, 8), 102);
    EXPECT_EQ(MusicOf(folder, 9), std::nullopt);
    fs::remove_all(folder);
}

} // namespace

} // namespace tools
