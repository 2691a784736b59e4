#include "client/world/scene/XSceneManager.h"

#include <cmath>

#include "client/core/ask/Ground.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Places.h"
#include "client/core/data/ListOrNone.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/LoadHandles.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/bundles/Bundle.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/physics/Physics.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgRefreshMonster.h"

namespace client {

namespace {

constexpr int fightScenes = 140;             // game parameter
constexpr int safeTip = 3132, warTip = 3133; // of the string table

const Answers g_terrainHeight(ask::terrainHeight,
                              [](float x, float z) { return XSceneManager::SP().GetTerrainHeight(x, z); });
const Answers g_exactHeight(ask::exactHeight,
                            [](float x, float z) { return XSceneManager::SP().GetExactHeightAt(x, z); });
const Answers g_isCellWalkable(ask::isCellWalkable,
                               [](float x, float z) { return XSceneManager::SP().IsCellWalkable(x, z); });
const Answers g_isPvpScene(ask::isPvpScene, [] { return XSceneManager::SP().isPvpScene(); });
const Answers g_isInFightArea(ask::isInFightArea, [] { return XSceneManager::SP().InFightArea(); });

// Whatever lies highest above the middle of the cell decides.
XCellData ScanCell(int column, int row) {
    constexpr uint32_t allLayers = ~0u;
    constexpr float nowhere = -8520;
    Vector3 above(static_cast<float>(column) + 0.5f, XSceneManager::MAX_HEIGHT, static_cast<float>(row) + 0.5f);
    XCellData cell{1, 0};
    for (const RayHit& hit : Physics::CastRayAll({above, {0, -1, 0}}, allLayers)) {
        bool isCovered = cell.Height == nowhere;
        if (hit.Object().Tag() == Global3dDefine::Tag_Road)
            return {static_cast<uint8_t>(isCovered ? 1 : 0), hit.point.y};
        if (hit.Object().Tag() == Global3dDefine::Tag_Block)
            cell.Height = nowhere;
    }
    return cell;
}

} // namespace

// --- Where the player is ---

bool XSceneManager::isPersonFightScene() const {
    const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(fightScenes);
    return parameter && std::ranges::any_of(parameter->Value1(),
                                            [this](float scene) { return static_cast<int>(scene) == LoadedSceneId; });
}

std::string XSceneManager::CurrSceneName() const {
    return SceneLoader::CurrentName();
}

std::vector<int> XSceneManager::GetCurSceneMonsterModel() const {
    std::vector<int> models;
    for (const XCfgRefreshMonster& row : XCfgRefreshMonsterMgr::SP().Rows()) {
        const XCfgMonster* monster =
            row.SceneId() == LoadedSceneId ? XCfgMonsterMgr::SP().GetConfig(row.EntityId()) : nullptr;
        if (monster && std::ranges::find(models, monster->Modelid()) == models.end())
            models.push_back(monster->Modelid());
    }
    return models;
}

void XSceneManager::SetAreaType(uint8_t type, int sceneId) {
    if (std::exchange(areaType, type) != type && sceneId == LoadedSceneId)
        ShowSceneTip();
}

void XSceneManager::ShowSceneTip() const {
    if (areaType != aaSaft && areaType != aaWar)
        return;
    Tell(ENotice_Type::ENoitce_Type_CenterTip, InFightArea() ? warTip : safeTip);
    SendEvent(EEvent::SceneAttr_Change, InFightArea() ? 1 : 0);
}

// --- The ground ---

void XSceneManager::SetTerrainRoad(XSceneDataBase& sceneData) {
    SetGrid({});
    SceneObject* ground = SceneObject::FindActive("TerrainData");
    TerrainData = ground ? ground->GetComponent<SceneTerrain>() : nullptr;
    if (!TerrainData) {
        Helper::LogErrorFormat("scene {0} has no TerrainData with a SceneTerrain", LoadedSceneId);
        sceneData.IsDone = true;
        return;
    }
    SetRoadAndBlock();
    auto arrived = [self = Ref<XSceneManager>(this), load = ++m_gridLoads, &sceneData](Object* found) {
        if (!self || load != self->m_gridLoads)
            return;
        if (auto* grid = dynamic_cast<DataAsset*>(found))
            self->SetGrid(WalkGrid::Read(grid->Bytes()).value_or(WalkGrid()));
        sceneData.IsDone = true;
    };
    G3DObject(AssetFilePrx::xTerrain + std::to_string(LoadedSceneResId), arrived, AssetLoadType::ALT_IMM);
}

// Taps go through houses and reach the road behind them.
void XSceneManager::SetRoadAndBlock() {
    std::vector<SceneObject*> parts;
    TerrainData->Owner().VisitComponentsBelow(ClassOf<Collider>(), true,
                                              [&](Component& collider) { parts.push_back(&collider.Owner()); });
    for (SceneObject* part : parts) {
        if (part->Tag() == Global3dDefine::Tag_Block)
            part->SetLayerOfAll(Global3dDefine::Layer_IgnoreRaycast);
        if (part->Tag() != Global3dDefine::Tag_Road)
            continue;
        part->SetLayerOfAll(Global3dDefine::Layer_Decal);
        auto* touches = part->AddComponent<XBehaviour>();
        touches->BehaType = EBehaviourType::e_BehaviourType_Terrain;
        touches->AddListener(this);
    }
}

void XSceneManager::SetGrid(WalkGrid grid) {
    m_cellMap = std::move(grid);
    m_FourPath.ResetParam(m_cellMap);
}

void XSceneManager::ScanTerrain(const SceneTerrain& terrain) {
    WalkGrid grid(static_cast<int>(std::ceil(terrain.TerrainSize.x)),
                  static_cast<int>(std::ceil(terrain.TerrainSize.z)));
    for (int column = 0; column < grid.Columns(); ++column) {
        for (int row = 0; row < grid.Rows(); ++row)
            grid.Set(column, row, ScanCell(column, row));
    }
    SetGrid(std::move(grid));
}

bool XSceneManager::IsCellWalkable(float x, float z) const {
    return m_cellMap.CanStand(x, z) && IsDynamicWalk(static_cast<int>(x), static_cast<int>(z));
}

bool XSceneManager::IsDynamicWalk(int x, int y) const {
    return std::ranges::none_of(m_CollideDatas, [=](const CollideBoxData& box) { return box.IsPointInMatrix(x, y); });
}

// Each cell is two triangles, cut from its right to its upper corner. Where a neighbour is blocked, its height may be
// that of a roof and doesn't count.
float XSceneManager::GetExactHeightAt(float x, float z) const {
    float left = std::trunc(x), low = std::trunc(z);
    float right = left + 1, high = low + 1;
    float across = x - left, up = z - low;
    float own = GetTerrainHeight(left, low);
    auto heightAt = [&](float cornerX, float cornerZ, bool isOpen) {
        return isOpen ? GetTerrainHeight(cornerX, cornerZ) : own;
    };
    bool isHighOpen = IsCellWalkable(left, high), isRightOpen = IsCellWalkable(right, low),
         isFarOpen = IsCellWalkable(right, high);
    float highOne = heightAt(left, high, isHighOpen), rightOne = heightAt(right, low, isRightOpen),
          farOne = heightAt(right, high, isFarOpen);
    if (!isHighOpen && !isRightOpen)
        return own;
    if (!isHighOpen && !isFarOpen)
        return own + across * (rightOne - own);
    if (!isRightOpen && !isFarOpen)
        return own + up * (highOne - own);
    if (across + up < 1)
        return own + up * (highOne - own) + across * (rightOne - own);
    return farOne + (1 - up) * (rightOne - farOne) + (1 - across) * (highOne - farOne);
}

Vector3 XSceneManager::GetCenterPos() const {
    if (!TerrainData)
        return Vector3(0);
    Vector3 middle = TerrainData->TerrainSize * 0.5f;
    FixTerrainHeight(middle);
    return middle;
}

// --- Taps on the ground ---

void XSceneManager::OnTouchDown(const Vector3& point) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->GoWhenFree(point);
}

void XSceneManager::OnMouseDown(int mouseCode, const Vector3&) {
    if (mouseCode != 0 || !GlobalData::CanMouseDown)
        return;
    XEventManager& events = XEventManager::SP();
    events.SendEvent(EEvent::Quest_EmptyNpc, -1);
    events.SendEvent(EEvent::Quest_EmptyTargetType);
    ask::stopAutoFight();
    GlobalData::isFindTreasure = false;
    events.SendEvent(EEvent::Quest_EmptyQuest);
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
    FIELD(MAX_HEIGHT);
    FIELD(CellSize);
    FIELD(DefaultSceneID);
    FIELD(LoadedSceneId);
    self.Property<&XSceneManager::CurrSceneName>("CurrSceneName");
    FIELD(LoadedSceneResId);
    FIELD(OldLoadedSceneResId);
    FIELD(LoadedSceneType);
    FIELD(curSceneType);
    FIELD(PreSceneId);
    FIELD(PreSceneType);
    FIELD(PrePlayerPos);
    FIELD(PrePlayerDir);
    FIELD(SceneLineIdx);
    FIELD(SceneLineCount);
    FIELD(TerrainData);
    FIELD(Map);
    FIELD(areaType);
    FIELD(IsLoading);
    FIELD(LoadDone);
    FIELD(m_onLoadFinish);
    self.Property<&XSceneManager::isPvpScene>("isPvpScene");
    self.Property<&XSceneManager::isMainScene>("isMainScene");
    self.Property<&XSceneManager::isPataScene>("isPataScene");
    self.Property<&XSceneManager::isPersonFightScene>("isPersonFightScene");
    self.Property<&XSceneManager::InFightArea>("InFightArea");
    METHOD(CheckObjectIsInitOver);
    METHOD(GetCurSceneMonsterModel);
    METHOD(SetAreaType);
    METHOD(ShowSceneTip);
    METHOD(SetSceneData);
    METHOD(isNeedLoadScene);
    METHOD(LoadScene);
    METHOD(OnLevelLoaded);
    METHOD(CloseLoadSceneUI);
    METHOD(ReStart);
    METHOD(GetTerrainHeight);
    METHOD(IsCellWalkable);
    METHOD(IsDynamicWalk);
    METHOD(GetExactHeightAt);
    METHOD(FixTerrainHeight);
    METHOD(FixExactHeight);
    METHOD(GetCenterPos);
    METHOD(ScanTerrain);
    OVERLOAD(AddCollideBoxData, void(XSceneManager::*)(int, int, int, int, int, int, int, int));
    OVERLOAD(DelCollideBoxData, void(XSceneManager::*)(int, int, int, int, int, int, int, int));
    METHOD(DelAllCollideData);
    self.Function("FindPath", [](const Vector3& posFrom, const Vector3& posTo) {
        return ListOrNone(SP().FindPath(posFrom, posTo));
    });
    METHOD(GetLineReachablePoint);
    METHOD(GetNextPoint);
}

} // namespace client
