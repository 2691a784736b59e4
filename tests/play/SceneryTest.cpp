// What stands in places, as a player sees it.
#include "client/resources/AssetLoader.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/MapObjects.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Checks that scenery is complete when the player first sees a place, and that it goes when he
// leaves. Two counts serve for this: open bundles whose file name starts with a given kind, and
// pieces standing in the cells of the map. The tests compare these counts between moments or
// visits.
int OpenBundles(std::string_view kind) {
    return static_cast<int>(std::ranges::count_if(
        AssetLoader::All(), [kind](const auto& data) { return data->Bundle && data->FileName.starts_with(kind); }));
}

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
    // A higher number would mean that pieces still came after he could see the place.
    EXPECT_EQ(PiecesInUse(), pieces);
}

TEST_F(Play, SceneryOfOtherPlacesIsLetGo) {
    Enter("ada");
    auto visit = [this](int place) {
        Run("go " + std::to_string(place));
        WayIn::Await("the place", [place] {
            return XLogicWorld::SP().LastSceneID == place && MobileUtil::SceneSate == ESceneState::eSceneLoaded;
        });
        WayIn::StepFor(20); // bundles stay a while for others
        EXPECT_EQ(OpenBundles("scenemodelsdata/"), 0);
        return std::pair(OpenBundles("scenemodel/"), PiecesInUse());
    };
    // Both visits to 3001 thus start from 1003, so equal counts mean that the round trip left
    // nothing more behind.
    visit(1003);
    auto crypt = visit(3001);
    visit(1003);
    EXPECT_EQ(visit(3001), crypt);
}

} // namespace client
