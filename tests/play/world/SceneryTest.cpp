// What stands in places, as a player sees it.
#include "client/resources/AssetNodeManager.h"
#include "client/resources/ResourceManager.h"
#include "client/world/scene/MapObjects.h"
#include "tests/play/Play.h"

namespace client {

namespace {

size_t PiecesInUse() {
    size_t pieces = 0;
    for (SceneObject* cell : MapObjects::Instance().Owner().Children())
        pieces += cell->Children().size();
    return pieces;
}

} // namespace

TEST_F(Play, AllSceneryStandsBeforeThePlayerSeesIt) {
    Enter("ada");
    EXPECT_TRUE(MapObjects::Instance().IsInitOver());
    size_t pieces = PiecesInUse();
    EXPECT_GT(pieces, 100u);
    WayIn::StepFor(2);
    EXPECT_EQ(PiecesInUse(), pieces);
}

TEST_F(Play, OnlyTheSceneryOfThePlaceStaysInMemory) {
    Enter("ada");
    AssetData* house = ResourceManager::FindAssetData(AssetFilePrx::xSceneModel + "61020"); // the crypt has none
    ASSERT_TRUE(house->Bundle);
    Run("go 3001");
    WayIn::Await("the crypt", [] {
        return XLogicWorld::SP().LastSceneID == 3001 && MobileUtil::SceneSate == ESceneState::eSceneLoaded;
    });
    EXPECT_GT(PiecesInUse(), 100u);
    WayIn::Await("the end of what nobody needs", [] { return AssetNodeManager::Waiting().empty(); });
    EXPECT_FALSE(house->Bundle);
    for (const char* place : {"1003", "3001"})
        EXPECT_FALSE(ResourceManager::FindAssetData(AssetFilePrx::xScenemodelsdata + place)->Bundle) << place;
}

} // namespace client
