#include "client/world/scene/XSceneManager.h"

#include "client/core/XEventManager.h"
#include "engine/physics/BoxCollider.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

class SceneGround : public testing::Test {
protected:
    // Stands on a cell from 10 below the ground up to that height.
    static void Put(const char* tag, int column, int row, float height) {
        SceneObject* object = SceneObject::Make(tag);
        object->SetTag(tag);
        object->SetPosition({static_cast<float>(column) + 0.5f, height / 2 - 5, static_cast<float>(row) + 0.5f});
        object->AddComponent<BoxCollider>()->SetSize({1, height + 10, 1});
    }
    void Scan(float width, float depth) {
        auto* terrain = SceneObject::Make("TerrainData")->AddComponent<SceneTerrain>();
        terrain->TerrainSize = {width, 10, depth};
        scenes.ScanTerrain(*terrain);
    }

    CleanWorld world;
    XSceneManager& scenes = XSceneManager::SP();
};

TEST_F(SceneGround, CollidersTellWhereOneCanStand) {
    Put("Road", 0, 0, 1);
    Put("Road", 1, 0, 1);
    Put("Block", 1, 0, 3);
    Put("Road", 0, 1, 4);
    Put("Block", 0, 1, 3); // under a bridge
    Scan(1.5f, 2);
    EXPECT_EQ(scenes.Grid().Columns(), 2);
    EXPECT_TRUE(scenes.IsCellWalkable(0.5f, 0.5f));
    EXPECT_FALSE(scenes.IsCellWalkable(1.5f, 0.5f)) << "a house";
    EXPECT_NEAR(scenes.GetTerrainHeight(1.5f, 0.5f), 1, 1e-4) << "on which nobody stands";
    EXPECT_TRUE(scenes.IsCellWalkable(0.5f, 1.5f));
    EXPECT_FALSE(scenes.IsCellWalkable(1.5f, 1.5f)) << "a hole";
}

TEST_F(SceneGround, HeightsGoStraightFromCellToCellButUpNoWall) {
    const struct {
        const char* name;
        bool isHighOpen, isRightOpen, isFarOpen;
        float x, z, height;
    } cases[] = {
        {"the lower triangle", true, true, true, 0.25f, 0.25f, 0.75f},
        {"the upper one", true, true, true, 0.75f, 0.75f, 2.25f},
        {"in a corner", false, false, true, 0.75f, 0.75f, 0},
        {"along a wall in front", false, true, false, 0.75f, 0.25f, 0.75f},
        {"along a wall beside", true, false, false, 0.75f, 0.25f, 0.5f},
        {"beside one blocked cell", true, true, false, 0.25f, 0.25f, 0.75f},
    };
    for (const auto& c : cases) {
        Scene::Clear();
        Put("Road", 0, 0, 0);
        Put("Road", 1, 0, 1);
        Put("Road", 0, 1, 2);
        Put("Road", 1, 1, 3);
        if (!c.isHighOpen)
            Put("Block", 0, 1, 8);
        if (!c.isRightOpen)
            Put("Block", 1, 0, 8);
        if (!c.isFarOpen)
            Put("Block", 1, 1, 8);
        Scan(2, 2);
        EXPECT_NEAR(scenes.GetExactHeightAt(c.x, c.z), c.height, 1e-3) << c.name;
    }
    EXPECT_EQ(scenes.GetExactHeightAt(1e30f, 0), 0);
}

TEST_F(SceneGround, TheServerBlocksCellsAndGivesThemBack) {
    Put("Road", 0, 0, 0);
    Scan(1, 1);
    const CollideBoxData box{{{{0, 0}, {0, 2}, {2, 2}, {2, 0}}}}, turned{{{{2, 0}, {0, 0}, {0, 2}, {2, 2}}}};
    scenes.AddCollideBoxData(box);
    scenes.AddCollideBoxData(box);
    EXPECT_FALSE(scenes.IsCellWalkable(0.5f, 0.5f));
    scenes.DelCollideBoxData(turned);
    EXPECT_FALSE(scenes.IsCellWalkable(0.5f, 0.5f)) << "that was another one";
    scenes.DelCollideBoxData(box);
    EXPECT_TRUE(scenes.IsCellWalkable(0.5f, 0.5f)) << "it counts once";
}

TEST_F(SceneGround, ChangesBetweenSafetyAndWarAreToldWhereThePlayerIs) {
    ToldNotices notices;
    std::vector<int> told;
    XEventManager::SP().AddHandler([&](int, Arguments args) { told.push_back(args[0].To<int>().value()); },
                                   {EEvent::SceneAttr_Change});
    scenes.LoadedSceneId = 1003;
    for (auto [type, scene] : {std::pair(3, 1003), {3, 1003}, {1, 1003}, {2, 1003}, {3, 2001}, {1, 1003}})
        scenes.SetAreaType(static_cast<uint8_t>(type), scene);
    EXPECT_EQ(told, (std::vector<int>{1, 0, 0}));
    EXPECT_EQ(notices.Count(), 3u);
}

TEST(CollideBox, BlocksItsCellsAndNoOthers) {
    const struct {
        const char* name;
        CollideBoxData box;
        int cells; // of a map of 10 by 10
    } cases[] = {
        {"a square", {{{{2, 2}, {2, 4}, {4, 4}, {4, 2}}}}, 9},
        {"one cell", {{{{5, 5}, {5, 5}, {5, 5}, {5, 5}}}}, 1},
        {"a wall along a row", {{{{1, 3}, {1, 3}, {6, 3}, {6, 3}}}}, 6},
        {"the same from its long side", {{{{1, 3}, {6, 3}, {6, 3}, {1, 3}}}}, 6},
        {"a wall aslant", {{{{1, 1}, {1, 1}, {4, 4}, {4, 4}}}}, 4},
        {"a diamond", {{{{5, 3}, {7, 5}, {5, 7}, {3, 5}}}}, 13},
    };
    for (const auto& c : cases) {
        int cells = 0;
        for (int i = 0; i < 100; ++i)
            cells += c.box.IsPointInMatrix(i / 10, i % 10);
        EXPECT_EQ(cells, c.cells) << c.name;
    }
}

} // namespace

} // namespace client
