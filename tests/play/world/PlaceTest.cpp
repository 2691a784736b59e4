// From place to place, as the server orders.
#include "client/core/ask/Program.h"
#include "client/resources/AssetLoader.h"
#include "client/resources/ResourceFolders.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/files/Files.h"
#include "engine/physics/Physics.h"
#include "engine/widgets/TextureWidget.h"
#include "protocol/Logic.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr uint16_t willowford = 1003, fields = 2001, stonehaven = 1002; // places
constexpr uint16_t crypt = 3001, hallInCrypt = 3002;                    // scenes of one place

class Orders : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        m_loads = SceneLoader::LoadCount();
    }
    void Order(uint16_t place) { sandbox.game.Visitors().front()->Send(SLogicEnterScene{.sceneId = place}); }
    static void AwaitLoad() {
        WayIn::Await("a load", [] { return XLogicWorld::SP().Loading(); });
    }
    // And how many places were set up until then.
    int LoadsUntil(int place) {
        WayIn::Await("the place", [place] {
            return XLogicWorld::SP().LastSceneID == place && MobileUtil::SceneSate == ESceneState::eSceneLoaded;
        });
        WayIn::StepFor(1);
        EXPECT_EQ(XLogicWorld::SP().LastSceneID, place);
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eLoadSceneUI));
        return SceneLoader::LoadCount() - std::exchange(m_loads, SceneLoader::LoadCount());
    }
    // The server takes him there, until it has heard that he is ready to play.
    int Go(int place) {
        Run("go " + std::to_string(place));
        const sandbox::Player& player = ServersPlayer();
        WayIn::Await("word that the place is ready", [&] { return player.place == place && !player.isArriving; });
        return LoadsUntil(place);
    }
    static std::string OwnFile(const std::string& name) { return MobileUtil::DataPath() + name; }

private:
    int m_loads = 0;
};

size_t ObjectsBelow(const SceneObject& object) {
    size_t count = 1;
    for (const SceneObject* child : object.Children())
        count += ObjectsBelow(*child);
    return count;
}

// What must not grow with each place that one has seen.
struct Holdings {
    size_t objects = 0;
    size_t handlers = XEventManager::SP().HandlerCount();
    std::set<std::string> bundles;

    Holdings() {
        for (const SceneObject* root : Scene::Roots())
            objects += root->Name() == "PoolManager" ? 0 : ObjectsBelow(*root); // spare ones stay
        for (const auto& data : AssetLoader::All()) {
            if (data->Bundle)
                bundles.insert(data->FileName);
        }
    }
};

TEST_F(Orders, TheBackKeyKnowsWhatOpenedOnTheWay) {
    constexpr int window = EUIPanel::eVipUI;
    static int s_exits;
    s_exits = 0;
    ask::exitGame.AnswerWith([] { ++s_exits; });
    Order(fields);
    WayIn::Await("the load", [] { return XSceneManager::SP().LoadedSceneId == fields; }); // all windows were hidden
    ASSERT_TRUE(XLogicWorld::SP().Loading());
    Send(EEvent::UI_Show, window);
    LoadsUntil(fields);
    ASSERT_TRUE(Shows(window));
    PressBack();
    EXPECT_FALSE(XUIManager::SP().IsShow(window));
    EXPECT_EQ(s_exits, 0);
}

TEST_F(Orders, TheNewestCounts) {
    Order(fields);
    Order(stonehaven);
    EXPECT_EQ(LoadsUntil(stonehaven), 1) << "nothing had begun yet";

    Order(fields);
    AwaitLoad();
    Order(fields);
    EXPECT_EQ(LoadsUntil(fields), 1) << "it is answered when the place stands";

    Order(stonehaven);
    AwaitLoad();
    Order(fields);
    Order(stonehaven);
    Order(fields);
    EXPECT_EQ(LoadsUntil(fields), 2);
}

TEST_F(Orders, APlaceThatIsMissingLeadsBackToTheLogin) {
    world.Expect("scene/scene_9999.asset");
    world.Expect("scene 9999 can't be loaded");
    Order(9999);
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), XStringManager::SP().GetString(614900));
    WayIn::ConfirmBox();
    Enter("ada");
}

// The server then orders him there once more.
TEST_F(Orders, WhoseLineBreaksWhileAPlaceLoadsMeetsItsPeople) {
    Go(fields);
    Run("go 1003");
    AwaitLoad();
    sandbox.game.CutAll();
    WayIn::Await("his return", [this] { return !sandbox.game.Visitors().empty(); });
    LoadsUntil(willowford);
    constexpr int elder = 1;
    WayIn::Await("the elder", [] { return XObjectManager::SP().FindInSight(tagEntityType::enNpc, elder); });
}

TEST_F(Orders, TheLoadingScreenCoversThePlaceThatGoesAtOnce) {
    Order(fields);
    AwaitLoad();
    SceneObject& picture = WidgetDriver::Find("LoadSceneUI/Loadbg/loadscenebg");
    EXPECT_EQ(picture.GetComponent<TextureWidget>()->FinalAlpha(), 1);
}

TEST_F(Orders, TheLoadingScreenIsToldHowFarAPlaceIs) {
    std::vector<float> progress;
    XEventManager::SP().AddHandler([&](int, Arguments args) { progress.push_back(args[0].As<float>()); },
                                   {EEvent::LoadScene_Progress});
    EXPECT_EQ(Go(fields), 1);
    EXPECT_EQ(progress, (std::vector<float>{0.05f, 0.1f, 0.85f, 0.9f, 1}));
    const XSceneManager& scenes = XSceneManager::SP();
    EXPECT_EQ(scenes.LoadedSceneId, fields);
    EXPECT_EQ(scenes.PreSceneId, willowford);
    EXPECT_TRUE(scenes.LoadDone);
}

TEST_F(Play, TheMainScreenBeginsWithTheFirstPlaceAndReturnsInOthers) {
    int begins = 0, returns = 0;
    XEventManager::SP().AddHandler([&](int, Arguments) { ++begins; }, {EEvent::IconTip_Init});
    XEventManager::SP().AddHandler([&](int, Arguments) { ++returns; }, {EEvent::UI_ShowMainUI});
    auto isThere = [](int place) {
        return XSceneManager::SP().LoadedSceneId == place && MobileUtil::SceneSate == ESceneState::eSceneLoaded;
    };
    Enter("ada");
    WayIn::Await("the first place", [&] { return begins > 0 && isThere(willowford); });
    EXPECT_EQ(returns, 0);
    Run("go 1002");
    WayIn::Await("the second one", [&] { return returns > 0 && isThere(stonehaven); });
    EXPECT_EQ(begins, 1);
    EXPECT_EQ(returns, 1);
    EXPECT_TRUE(XUIManager::SP().CanShowUI());
}

TEST_F(Orders, AnotherSceneOfTheSamePlaceNeedsNoLoad) {
    Go(crypt);
    int heard = 0, steps = 0;
    XEventManager::SP().AddHandler([&](int, Arguments args) { heard = args[0].To<int>().value(); },
                                   {EEvent::Scene_LoadDone});
    XEventManager::SP().AddHandler([&](int, Arguments) { ++steps; }, {EEvent::LoadScene_Progress});
    EXPECT_EQ(Go(hallInCrypt), 0);
    EXPECT_EQ(heard, hallInCrypt);
    EXPECT_EQ(steps, 0);
    EXPECT_EQ(XSceneManager::SP().LoadedSceneId, hallInCrypt);
}

TEST_F(Orders, ADamagedPlaceEndsTheLoadAndOpensOnceItIsMended) {
    ResourceManager::OnDestroyObject("scene/scene_2001"); // an earlier test may have left it open
    std::string file = OwnFile("scene/scene_2001.asset");
    Files::Write(file, std::vector<uint8_t>{1, 2, 3});
    AssetLoader::FindAssetData("scene/scene_2001.asset")->MD5 = "of a newer version"; // the package can't stand in
    for (const char* error : {"scene_2001.asset", "load failed", "asset load error", "scene 2001 can't be loaded"})
        world.Expect(error);
    Run("go 2001");
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    WayIn::ConfirmBox();
    EXPECT_FALSE(XSceneManager::SP().IsLoading);
    Files::Delete(file);
    Enter("ada");
    EXPECT_EQ(XLogicWorld::SP().LastSceneID, fields);
}

TEST_F(Orders, WhatADamagedGridLacksIsBlocked) {
    std::string name = "terrain/terrain_2001.asset";
    Ref<Bundle> whole = Bundle::Load(FindPackaged(name));
    auto* grid = static_cast<DataAsset*>(whole->GetAll(ClassOf<DataAsset>()).at(0));
    std::vector<uint8_t> half(grid->Bytes().begin(),
                              grid->Bytes().begin() + static_cast<ptrdiff_t>(grid->Bytes().size() / 2));
    Files::Write(OwnFile(name), WriteBundle(whole->Name(), {{grid->name, "data", half}}, {}));
    WalkGrid meant = *WalkGrid::Read(grid->Bytes());
    whole->Unload(true);
    Go(fields);
    const XSceneManager& scenes = XSceneManager::SP();
    EXPECT_EQ(scenes.Grid().Columns(), meant.Columns());
    EXPECT_TRUE(meant.CanStand(100, 100));
    EXPECT_FALSE(scenes.IsCellWalkable(100, 100));
    EXPECT_TRUE(meant.CanStand(30, 64));
    EXPECT_TRUE(scenes.IsCellWalkable(30, 64));
}

TEST_F(Orders, TapsMeetTheGroundWhereOneCanWalk) {
    XSceneManager& scenes = XSceneManager::SP();
    WalkGrid packed = scenes.Grid();
    Vector3 middle = scenes.GetCenterPos();
    std::optional<RayHit> hit = Physics::CastRay(LogicApp::SP()->MainCamera->RayThrough({640, 360}),
                                                 Physics::LayerBit(Global3dDefine::Layer_Decal));
    ASSERT_TRUE(hit);
    auto* ground = hit->Object().GetComponent<XBehaviour>();
    ASSERT_TRUE(ground);
    EXPECT_EQ(ground->BehaType, EBehaviourType::e_BehaviourType_Terrain);
    EXPECT_EQ(ground->Listener(), &scenes);
    EXPECT_NEAR(hit->point.y, scenes.GetTerrainHeight(hit->point.x, hit->point.z), 0.5f) << "and no roof";

    scenes.ScanTerrain(*scenes.TerrainData);
    EXPECT_NEAR(scenes.GetCenterPos().y, middle.y, 0.1f);
    int different = 0;
    for (int column = 0; column < packed.Columns(); ++column) {
        for (int row = 0; row < packed.Rows(); ++row)
            different += packed.At(column, row).IsBlock() != scenes.Grid().At(column, row).IsBlock();
    }
    EXPECT_EQ(different, 0) << "cells that the colliders block and the grid doesn't, or the other way round";
}

TEST_F(Orders, PlacesThatOneHasLeftLeaveNothingBehind) {
    Run("bots 50");
    auto visitBoth = [this] {
        Go(willowford);
        Go(stonehaven);
        WayIn::StepFor(1);
    };
    auto settled = [] {
        WayIn::StepFor(60); // bundles stay a while for others
        return Holdings();
    };
    visitBoth();
    Holdings before = settled();
    EXPECT_TRUE(before.bundles.contains("scenery/loading.asset")) << "the next place needs it at once";
    constexpr int visits = 9;
    for (int i = 0; i < visits; ++i)
        visitBoth();
    Holdings after = settled();
    // On a busy machine, what the bots need may still be loading.
    for (int i = 0; i < 5 && !std::ranges::includes(before.bundles, after.bundles); ++i)
        after = settled();
    // Bots and tips come and go; whatever a visit left behind would be there once for each.
    EXPECT_LT(after.objects, before.objects + visits);
    EXPECT_LT(after.handlers, before.handlers + visits);
    for (const std::string& one : after.bundles)
        EXPECT_TRUE(before.bundles.contains(one)) << one << " has stayed open";
    EXPECT_TRUE(after.bundles.contains("scene/scene_1002.asset"));
    EXPECT_FALSE(after.bundles.contains("scene/scene_1003.asset"));
}

TEST_F(Orders, TheServerBlocksGroundForAWhileAndSaysWhereItIsSafe) {
    XSceneManager& scenes = XSceneManager::SP();
    ASSERT_TRUE(scenes.IsCellWalkable(64.5f, 62.5f));
    Run("wall 60 62 66 62");
    WayIn::Await("the wall", [&] { return !scenes.IsCellWalkable(64.5f, 62.5f); });
    EXPECT_TRUE(scenes.IsDynamicWalk(64, 63)) << "it is one cell thick";
    Run("wall");
    WayIn::Await("its end", [&] { return scenes.IsCellWalkable(64.5f, 62.5f); });

    Run("area war");
    WayIn::Await("the danger", [&] { return scenes.InFightArea(); });
    Run("area safe");
    WayIn::Await("safety", [&] { return !scenes.InFightArea(); });
}

} // namespace

} // namespace client
