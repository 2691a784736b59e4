#include "client/world/scene/XSceneManager.h"

#include "client/app/LogicApp.h"
#include "client/app/Turns.h"
#include "client/core/XEventManager.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/MobileUtil.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMagicObject.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/grid/ScenePlacements.h"
#include "engine/bundles/Bundle.h"
#include "engine/graphics/Renderer.h"
#include "protocol/Logic.h"
#include "tables/XCfgSceneConfig.h"

namespace client {

namespace {

const Vector3 eye(-8.5f, 11.7f, -8.5f); // from the player
constexpr float farthest = 80;

const Turn g_made(WorldMade::XSceneManager, [] { XLogicWorld::SP().SceneManager = &XSceneManager::SP(); });

// Scenes may share the place of another.
int PlaceOf(int sceneId) {
    const XCfgSceneConfig* scene = XCfgSceneConfigMgr::SP().GetConfig(sceneId);
    return scene && scene->ConfigId() > 0 ? scene->ConfigId() : sceneId;
}

void Report(float progress) {
    XEventManager::SP().SendEvent(EEvent::LoadScene_Progress, progress);
}

Routine Load(int sceneId) {
    MobileUtil::SceneSate = ESceneState::eSceneDestroy;
    Report(0.05f);
    co_await NextFrame();
    XEventManager::SP().SendEvent(EEvent::Scene_ReadySwitch);
    ResourceManager::SceneClear();
    Report(0.1f);
    co_await NextFrame();
    XLogicWorld::SP().OpenScene(PlaceOf(sceneId));
}

void LookAtArrival() {
    LogicApp* app = LogicApp::SP();
    if (!app || !app->MainCamera)
        return;
    XMainPlayer* player = XMainPlayer::Get();
    Vector3 arrival = player ? player->LastMovePos : Vector3(0);
    SceneObject& camera = app->MainCamera->Owner();
    camera.SetPosition(arrival + eye);
    camera.LookAt(arrival);
    app->MainCamera->farClip = farthest;
}

// The houses, trees and lamps, all at once. They go with the scene.
void Furnish(int place) {
    std::string number = std::to_string(place);
    Object* data = ResourceManager::LoadObject(AssetFilePrx::xScenemodelsdata + number, AssetLoadType::ALT_REF);
    auto* placements = dynamic_cast<DataAsset*>(data);
    if (!placements)
        return;
    for (const ScenePlacement& placement : ReadPlacements(placements->Bytes())) {
        SceneObject* model = ResourceManager::LoadTemplate(
            AssetFilePrx::xSceneModel + std::to_string(placement.modelID), AssetLoadType::ALT_REF);
        SceneObject* thing = model ? ResourceManager::CloneTemplate(model) : nullptr;
        if (!thing)
            continue;
        thing->SetPosition(placement.position);
        thing->SetEuler(placement.rotate);
        thing->SetLocalScale(placement.scale);
        size_t next = 0;
        thing->VisitComponentsBelow(ClassOf<Renderer>(), true, [&](Component& component) {
            if (next >= placement.lights.size())
                return;
            auto& renderer = static_cast<Renderer&>(component);
            renderer.lightMap = placement.lights[next].index;
            renderer.lightMapPlace = placement.lights[next++].place;
        });
    }
}

// Everybody who came before the ground was there stands on it from now on.
void Populate(int sceneId) {
    int type = static_cast<int>(ESceneType::NormalScene);
    XObjectManager::SP().OnLevelLoaded(sceneId, type);
    if (XMainPlayer* player = XMainPlayer::Get()) {
        player->OnLevelLoaded(sceneId, type);
        player->SetVisible(true);
    }
}

Routine Enter(int sceneId) {
    XLogicWorld& world = XLogicWorld::SP();
    XEventManager& events = XEventManager::SP();
    Report(0.85f);
    co_await Seconds(0.2);
    events.SendEvent(EEvent::Secene_Change, sceneId);
    Report(0.9f);
    co_await NextFrame();
    XSceneManager& scenes = XSceneManager::SP();
    scenes.LoadedSceneId = sceneId;
    scenes.ReadGrid(PlaceOf(sceneId));
    Furnish(PlaceOf(sceneId));
    LookAtArrival();
    Populate(sceneId);
    world.SetLoading(false);
    Report(1);
    world.HasEnterGameScene = true;
    events.QueueUIEvent(EEvent::Scene_LoadDone, sceneId);
    co_await Until([] { return !XLogicWorld::SP().WaitLoadingClose; });
    world.CloseLoadSceneUI();
    MobileUtil::SceneSate = ESceneState::eSceneLoaded;
    LogicFunction::C2SSendSenceDoneOver(sceneId, ask::dungeonId());
}

[[maybe_unused]] const bool g_answers = [] {
    ask::isOtherPlace.AnswerWith([](int newScene, int oldScene) {
        return newScene != oldScene && (PlaceOf(newScene) != PlaceOf(oldScene) || oldScene == 0);
    });
    ask::loadPlace.AnswerWith([](int sceneId, ESceneType) { XLogicWorld::SP().RunSceneLoad(Load(sceneId)); });
    ask::enterPlace.AnswerWith([](int sceneId, ESceneType) { XLogicWorld::SP().RunSceneLoad(Enter(sceneId)); });
    ask::reenterPlace.AnswerWith([](int, ESceneType) { LookAtArrival(); });
    ask::terrainHeight.AnswerWith([](float x, float z) { return XSceneManager::SP().GetTerrainHeight(x, z); });
    ask::exactHeight.AnswerWith([](float x, float z) { return XSceneManager::SP().GetExactHeightAt(x, z); });
    ask::isCellWalkable.AnswerWith([](float x, float z) { return XSceneManager::SP().IsCellWalkable(x, z); });
    return true;
}();

} // namespace

// --- The ground ---

void XSceneManager::ReadGrid(int place) {
    LoadedSceneResId = place;
    Object* data = ResourceManager::LoadObject(AssetFilePrx::xTerrain + std::to_string(place), AssetLoadType::ALT_REF);
    auto* grid = dynamic_cast<DataAsset*>(data);
    m_cellMap = (grid ? WalkGrid::Read(grid->Bytes()) : std::nullopt).value_or(WalkGrid());
    m_FourPath.ResetParam(m_cellMap);
}

bool XSceneManager::IsCellWalkable(float x, float z) const {
    return m_cellMap.CanStand(x, z) && IsDynamicWalk(static_cast<int>(x), static_cast<int>(z));
}

bool XSceneManager::IsDynamicWalk(int x, int y) const {
    return std::ranges::none_of(m_CollideDatas, [=](const CollideBoxData& box) { return box.IsPointInMatrix(x, y); });
}

float XSceneManager::GetExactHeightAt(float x, float z) const {
    return GetTerrainHeight(x, z);
}

// --- What the server blocks ---

void XSceneManager::AddCollideBoxData(const CollideBoxData& box) {
    if (std::ranges::find(m_CollideDatas, box) == m_CollideDatas.end())
        m_CollideDatas.push_back(box);
}

void XSceneManager::DelCollideBoxData(const CollideBoxData& box) {
    std::erase(m_CollideDatas, box);
}

DESCRIBE(XSceneManager) {
    METHOD(Sp);
    FIELD(LoadedSceneId);
    FIELD(LoadedSceneResId);
    FIELD(LoadedSceneType);
    FIELD(SceneLineIdx);
    FIELD(SceneLineCount);
    FIELD(IsLoading);
    METHOD(GetTerrainHeight);
    METHOD(IsCellWalkable);
    METHOD(GetExactHeightAt);
}

} // namespace client
