#include "client/tables/TypedTable.h"

#include <gmock/gmock.h>

#include "tables/XCfgBagShop.h"
#include "tables/XCfgMainViewIconPos.h"
#include "tables/XCfgPrisonScene.h"
#include "tables/XCfgScene2D.h"
#include "tests/client/tables/Blob.h"
#include "tests/client/tables/ErrorLines.h"

using namespace client;
using namespace client::test;
using testing::ElementsAre;

namespace {

// Managers live as long as the program, so each test takes a table of its own.

TEST(TypedTable, GivesTheSameRecordForARow) {
    XCfgScene2DMgr& scenes = XCfgScene2DMgr::SP();
    EXPECT_EQ(scenes.GetConfig(5), nullptr) << "no blob yet";
    ASSERT_TRUE(scenes.GetBase().Init(
        Numbers({"SceneId", "ResId", "MapHeight", "MapWidth"}, {{5, 1, 2, 3}, {7, 4, 5, 6}, {5, 7, 8, 9}}), "Scenes"));
    const XCfgScene2D* scene = scenes.GetConfig(5);
    ASSERT_TRUE(scene);
    EXPECT_EQ(scene->ResId(), 1);
    EXPECT_EQ(scene->MapWidth(), 3);
    EXPECT_EQ(scene, scenes.GetOneRow(0));
    EXPECT_EQ(scene, scenes.GetConfig(5));
    EXPECT_EQ(scenes.GetConfig(6), nullptr);
    EXPECT_EQ(scenes.GetOneRow(-1), nullptr);
    EXPECT_EQ(scenes.GetOneRow(scenes.GetRowCount()), nullptr);
}

TEST(TypedTable, FindsAllRecordsWithAValueInRowOrder) {
    XCfgBagShopMgr& goods = XCfgBagShopMgr::SP();
    EXPECT_TRUE(goods.Where<&XCfgBagShop::Pos>(1).empty()) << "no blob yet";
    ASSERT_TRUE(goods.GetBase().Init(
        Numbers({"index", "ID", "Count", "Pos"}, {{1, 10, 1, 1}, {2, 20, 1, 0}, {3, 30, 1, 1}, {4, 10, 1, 1}}),
        "Goods"));
    auto indexes = [](std::span<const XCfgBagShop* const> records) {
        std::vector<int> indexes;
        for (const XCfgBagShop* record : records)
            indexes.push_back(record->index());
        return indexes;
    };
    EXPECT_THAT(indexes(goods.Where<&XCfgBagShop::Pos>(1)), ElementsAre(1, 3, 4));
    EXPECT_THAT(indexes(goods.Where<&XCfgBagShop::Pos>(0)), ElementsAre(2));
    EXPECT_THAT(indexes(goods.Where<&XCfgBagShop::ID>(10)), ElementsAre(1, 4));
    EXPECT_TRUE(goods.Where<&XCfgBagShop::Pos>(2).empty());
}

TEST(TypedTable, ReadsMissingAndWrongColumnsAsNothingAndSaysSoOnce) {
    ErrorLines errors;
    XCfgPrisonSceneMgr& prisons = XCfgPrisonSceneMgr::SP();
    ASSERT_TRUE(prisons.GetBase().Init(Numbers({"id", "levelmin"}, {{1, 10}, {2, 20}}), "Prisons"));
    for (int id : {1, 2}) {
        const XCfgPrisonScene* prison = prisons.GetConfig(id);
        ASSERT_TRUE(prison);
        EXPECT_TRUE(prison->levelmin().empty());
        EXPECT_EQ(prison->sceneId()[3], 0);
    }
    EXPECT_THAT(errors.Take(), ElementsAre("table PrisonScene: column 1 (levelmin) is of type 5, not 13",
                                           "table PrisonScene: column 2 (levelmax) is missing",
                                           "table PrisonScene: column 3 (sceneId) is missing",
                                           "table PrisonScene: column 4 (backsceneId) is missing"));
}

TEST(TypedTable, IsEmptyWithoutABlob) {
    EXPECT_EQ(XCfgMainViewIconPosMgr::SP().GetRowCount(), 0);
    EXPECT_EQ(XCfgMainViewIconPosMgr::SP().GetConfig(1), nullptr);
    EXPECT_EQ(XCfgMainViewIconPosMgr::SP().GetRowId(1), -1);
}

} // namespace
