// Scenery that follows the main player.
#include "client/world/scene/MapObjects.h"

#include <cmath>
#include <set>

#include "client/app/XLogicWorld.h"
#include "client/core/XEventManager.h"
#include "client/presentation/assets/Makers.h"
#include "client/toolbox/MobileUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/grid/ScenePlacements.h"
#include "engine/base/ThreadPool.h"
#include "engine/phone/Device.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// Stands as soon as the test says so.
class FakePiece final : public SceneryPiece {
    DESCRIBED(FakePiece, SceneryPiece)

public:
    explicit FakePiece(const MapObject& record) : m_record(record) {
        s_made.push_back(record.num);
        s_all.insert(this);
        LoadDone = s_loadsAtOnce;
    }
    ~FakePiece() override { s_all.erase(this); }

    const MapObject& TheMapObject() const override { return m_record; }
    void DestroyObject(bool) override {
        if (!m_isEnd)
            End();
    }

    static inline std::set<FakePiece*> s_all;
    static inline std::vector<uint32_t> s_made; // their numbers, in order
    static inline bool s_loadsAtOnce = true;

private:
    void LoadCompleted(SceneObject*) override {}

    MapObject m_record;
};
DESCRIBE(FakePiece) {}

class MapObjectsTest : public testing::Test {
protected:
    MapObjectsTest() {
        FakePiece::s_made.clear();
        FakePiece::s_loadsAtOnce = true;
        ask::newSceneryPiece.AnswerWith([](const MapObject& record, SceneObject*, SceneryPiece::OnModelLoadDone,
                                           int) -> SceneryPiece* { return new FakePiece(record); });
        XLogicWorld::SP().HasEnterGameScene = true;
    }
    ~MapObjectsTest() override {
        MapObjects::Instance().Clear();
        Frame::Step(0);
        TheDevice() = Device();
    }

    // A thing in each cell, numbered by its column and row.
    static void Open(int width, int height) {
        MapObjects::Scenery scenery;
        for (int x = 0; x < width; ++x) {
            for (int y = 0; y < height; ++y)
                scenery[{x, y}] = {{.num = static_cast<uint32_t>(x * 1000 + y)}};
        }
        MapObjects::Instance().Init(std::move(scenery), width, height);
    }
    static bool Stands(uint32_t column, uint32_t row) {
        return std::ranges::any_of(FakePiece::s_all, [=](const FakePiece* piece) {
            return piece->TheMapObject().num == column * 1000 + row && !piece->HasEnded();
        });
    }
    static void Settle() {
        ThreadPool::Wait();
        for (int i = 0; i < 200; ++i)
            Frame::Step(0.01);
    }

    CleanWorld world;
    MapObjects& objects = MapObjects::Instance();
};

} // namespace

TEST_F(MapObjectsTest, AFileIsSortedByCells) {
    auto at = [](float x, float z) { return ScenePlacement{.modelID = 7, .position = {x, 0, z}, .lights = {{3}}}; };
    std::vector<uint8_t> bytes = WritePlacements(
        std::vector{at(2.9f, 1), at(-0.5f, 1), at(8, 1), at(2, 1.5f), at(2, std::nanf("")), at(0, 3.9f)});
    MapObjects::Scenery scenery = MapObjects::Parse(bytes, 8, 4, 5);
    ASSERT_EQ(scenery.size(), 2u);
    const std::vector<MapObject>& records = scenery[{2, 1}];
    ASSERT_EQ(records.size(), 2u);
    EXPECT_EQ(records[1].num, 1u) << "counts only those that stand in the place";
    EXPECT_EQ(records[1].sceneID, 5);
    EXPECT_EQ(records[1].modelID, 7u);
    EXPECT_EQ(records[1].lightMaps.at(0).lightmapIndex, 3);
    EXPECT_EQ((scenery[{0, 3}].at(0).num), 2u);
    EXPECT_EQ(world.log.Count("Mapp Parse error x="), 3);
    EXPECT_TRUE(world.log.Has("Mapp Parse error x=-1,y=1,width=8,height=4"));

    world.Expect("scene dynamic model data is error.");
    EXPECT_TRUE(MapObjects::Parse(std::span(bytes).first(3), 8, 4, 5).empty());
}

TEST_F(MapObjectsTest, CellsAreCountedInRings) {
    const int cases[][3] = {{0, 0, 1},   {1, 0, 2},  {1, 1, 3},  {0, 1, 4},   {-1, 1, 5},  {-1, 0, 6},
                            {-1, -1, 7}, {0, -1, 8}, {1, -1, 9}, {2, -1, 10}, {2, -2, 25}, {3, -2, 26}};
    for (const auto& [x, y, index] : cases)
        EXPECT_EQ(MapObjects::SpiralIndex(x, y), index) << x << " " << y;
}

TEST_F(MapObjectsTest, LargePlacesAndSmallDevicesShowLess) {
    struct {
        int processors, width, height, range;
    } const cases[] = {{8, 250, 250, 20}, {16, 250, 250, 20}, {8, 150, 150, 18}, {8, 250, 200, 18}, {16, 150, 250, 24}};
    for (const auto& [processors, width, height, range] : cases) {
        TheDevice().processors = processors;
        objects.Init({}, width, height);
        EXPECT_EQ(objects.MaxDisplayRange(), range) << processors << " " << width << " " << height;
        EXPECT_TRUE(objects.IsInitOver()) << "there is nothing to wait for";
    }
}

TEST_F(MapObjectsTest, SceneryComesAndGoesWithThePlayer) {
    Open(100, 100);
    objects.Fill({30, 50});
    EXPECT_TRUE(Stands(50, 70)) << "at once, for the first picture";
    EXPECT_FALSE(Stands(55, 50));
    EXPECT_EQ(FakePiece::s_made[0], 30050u);

    size_t made = FakePiece::s_made.size();
    objects.ChangeCoord({31, 50});
    Settle();
    EXPECT_EQ(FakePiece::s_made.size(), made) << "a step aside changes nothing";

    objects.ChangeCoord({32, 52});
    ThreadPool::Wait();
    Frame::Step(0.01);
    EXPECT_LT(FakePiece::s_made.size(), made + 30) << "a few in each frame";
    Settle();
    EXPECT_TRUE(Stands(52, 52));
    EXPECT_FALSE(Stands(9, 50));
    EXPECT_EQ(std::set(FakePiece::s_made.begin(), FakePiece::s_made.end()).size(), FakePiece::s_made.size())
        << "what stays isn't made anew";
    made = FakePiece::s_made.size();
    objects.ChangeCoord({70, 50});
    objects.ChangeCoord({32, 52});
    Settle();
    EXPECT_EQ(FakePiece::s_made.size(), made) << "he is back before the other cell was looked around";
}

TEST_F(MapObjectsTest, StrongDevicesShowMoreAndMore) {
    TheDevice().processors = 16;
    Open(100, 100);
    objects.Fill({50, 50});
    for (int look = 0; look < 3; ++look) {
        EXPECT_FALSE(Stands(74, 50));
        Frame::Step(2.1);
        objects.ChangeCoord({look % 2 == 0 ? 52 : 50, 50});
        Settle();
    }
    EXPECT_TRUE(Stands(74, 50));
}

TEST_F(MapObjectsTest, WhatIsStillLoadingStays) {
    FakePiece::s_loadsAtOnce = false;
    Open(3, 1);
    objects.Fill({0, 0});
    EXPECT_FALSE(objects.IsInitOver());
    Settle();
    ASSERT_EQ(FakePiece::s_all.size(), 3u);
    FakePiece* missing = *FakePiece::s_all.begin();
    for (FakePiece* piece : FakePiece::s_all)
        piece->LoadDone = piece != missing;
    EXPECT_FALSE(objects.IsInitOver());
    missing->DestroyObject(true); // there is no such model
    EXPECT_TRUE(objects.IsInitOver());
}

TEST_F(MapObjectsTest, NothingIsLeftOfAPlaceThatHeLeaves) {
    Open(100, 100);
    objects.Fill({50, 50});
    objects.ChangeCoord({54, 50});
    objects.Clear();
    EXPECT_FALSE(objects.HasScenery());
    objects.ChangeCoord({60, 50});
    Settle();
    EXPECT_TRUE(FakePiece::s_all.empty());
    EXPECT_EQ(objects.Owner().ChildCount(), 0);
}

TEST_F(MapObjectsTest, ThePlayerTellsEachNewCellOfAPlaceThatStands) {
    XMainPlayer player;
    XObjectManager::SP().SetMainPlayer(&player);
    std::string told;
    XEventManager::SP().AddHandler(
        [&](int, Arguments cell) {
            told += std::to_string(cell[0].As<int>()) + "," + std::to_string(cell[1].As<int>()) + " ";
        },
        {EEvent::MainPlayer_PosChanged});
    player.SetPosition({20, 0, 50});
    Open(100, 100);
    player.SetPosition({30, 0, 50});
    EXPECT_EQ(told, "");
    objects.Fill({30, 50});

    MobileUtil::SceneSate = ESceneState::eSceneLoaded;
    player.SetPosition({30.4f, 0, 50.9f});
    player.SetPosition({30.9f, 0, 50.1f});
    player.SetPosition({31, 0, 50.1f});
    EXPECT_TRUE(player.PosChanged);
    player.SetPosition({31.5f, 0, 50.1f});
    EXPECT_FALSE(player.PosChanged);
    EXPECT_EQ(told, "30,50 31,50 ");

    // Whoever fights must see his foes, not the woods.
    player.StartFight();
    player.SetPosition({39, 0, 50});
    Settle();
    EXPECT_FALSE(Stands(55, 50));
    player.SetPosition({40, 0, 50});
    Settle();
    EXPECT_TRUE(Stands(55, 50));
    MobileUtil::SceneSate = ESceneState::eSceneIdle;
    XObjectManager::SP().SetMainPlayer(nullptr);
}

} // namespace client
