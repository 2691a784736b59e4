// The places of the game: takes the player from one to the next as the server says, and knows the ground there.
// XSceneManagerLoad.cpp has the way into a place, XSceneManager.cpp its ground and all that is asked about it.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/app/XLogicWorld.h"
#include "client/core/Singleton.h"
#include "client/presentation/assets/XBehaviour.h"
#include "client/toolbox/scene/SceneTerrain.h"
#include "client/world/grid/CollideBoxData.h"
#include "client/world/grid/WalkGrid.h"
#include "client/world/grid/XFourPath.h"
#include "client/world/scene/Map.h"
#include "client/world/scene/XSceneData.h"

namespace client {

class XSceneManager : public XSingleton<XSceneManager>, public IBehaviourListener {
    DESCRIBED(XSceneManager, Object)

public:
    static constexpr float MAX_HEIGHT = 4444;     // above all that stands in places
    static constexpr float CellSize = 1;          // of the grid, in units
    static constexpr uint32_t DefaultSceneID = 4; // for scripts

    // --- Where the player is ---
    int LoadedSceneId = 0;
    int LoadedSceneResId = 0, OldLoadedSceneResId = 0; // of the place, and of the one before; scenes may share one
    ESceneType LoadedSceneType = ESceneType::NormalScene;
    ESceneType curSceneType = ESceneType::CharScene; // as the table has it, which knows dungeons, too
    int PreSceneId = 0;
    ESceneType PreSceneType = ESceneType::NormalScene;
    Vector3 PrePlayerPos{0}, PrePlayerDir{0}; // when he left it
    int SceneLineIdx = 0, SceneLineCount = 0; // which of how many equal copies
    std::string CurrSceneName() const;        // as the engine knows the scene that stands
    Ref<SceneTerrain> TerrainData;            // none where the place has no ground
    client::Map Map;                          // what stands there

    void SetSceneData(const Vector3& prePos, const Vector3& preDir, int preSceneId, ESceneType preSceneType,
                      int sceneID, ESceneType sceneType);
    bool isPvpScene() const { return curSceneType == ESceneType::FightScenePVP; }
    bool isMainScene() const { return curSceneType == ESceneType::CharScene; }
    bool isPataScene() const { return curSceneType == ESceneType::FightScenePata; }
    bool isPersonFightScene() const;
    bool CheckObjectIsInitOver() const { return Map.IsInitOver(); } // all that stands around the player
    // The models of all monsters that live there, each once.
    std::vector<int> GetCurSceneMonsterModel() const;

    // --- Safe or not: a tagMapAreaAttribute of the spot on which the player stands ---
    static constexpr uint8_t aaSaft = 1, aaWar = 3;
    uint8_t areaType = 0;
    bool InFightArea() const { return areaType == aaWar; }
    void SetAreaType(uint8_t type, int sceneId);
    void ShowSceneTip() const;

    // --- The way into a place ---
    bool IsLoading = false;
    bool LoadDone = false;
    // Called once, when the loading screen closes.
    static inline CallbackList<void()> m_onLoadFinish;

    void Init();
    // What happens in scenes of a kind; the first one counts.
    void AddSceneData(ESceneType kind, std::unique_ptr<XSceneDataBase> data);
    static bool isNeedLoadScene(int newScene, int oldScene);
    void LoadScene(int sceneID, ESceneType sceneType);     // up to the order to open it
    void OnLevelLoaded(int sceneID, ESceneType sceneType); // as soon as it stands
    // Another scene of the same place.
    void Reenter(int sceneID, ESceneType sceneType);
    // Back to the login or the characters, wherever the load stands.
    void LeavePlaces();
    static void CloseLoadSceneUI();
    static void ReStart(); // to the account login

    // --- The ground. Outside the grid nobody can stand, and its height is 0. ---
    const WalkGrid& Grid() const { return m_cellMap; }
    float GetTerrainHeight(float x, float z) const { return m_cellMap.HeightAt(x, z); }
    bool IsCellWalkable(float x, float z) const;
    bool IsDynamicWalk(int x, int y) const;
    // Between the corners of cells.
    float GetExactHeightAt(float x, float z) const;
    void FixTerrainHeight(Vector3& pos) const { pos.y = GetTerrainHeight(pos.x, pos.z); }
    void FixExactHeight(Vector3& pos) const { pos.y = GetExactHeightAt(pos.x, pos.z); }
    Vector3 GetCenterPos() const;
    // Reads the grid of the place that stands, and then tells `sceneData`. What can't be had is blocked.
    void SetTerrainRoad(XSceneDataBase& sceneData);
    // The same grid out of the place's colliders, for those who build places.
    void ScanTerrain(const SceneTerrain& terrain);

    // --- What the server blocks ---
    void AddCollideBoxData(const CollideBoxData& box);
    void DelCollideBoxData(const CollideBoxData& box);
    // The same for scripts, corner by corner.
    void AddCollideBoxData(int x1, int y1, int x2, int y2, int x3, int y3, int x4, int y4) {
        AddCollideBoxData({{{{x1, y1}, {x2, y2}, {x3, y3}, {x4, y4}}}});
    }
    void DelCollideBoxData(int x1, int y1, int x2, int y2, int x3, int y3, int x4, int y4) {
        DelCollideBoxData({{{{x1, y1}, {x2, y2}, {x3, y3}, {x4, y4}}}});
    }
    void DelAllCollideData() { m_CollideDatas.clear(); }

    // --- Ways (XSceneManagerWays.cpp), by their corners and with the goal last; empty when there is none ---
    std::vector<Vector3> FindPath(const Vector3& posFrom, const Vector3& posTo);
    bool IsNearestTo(const Vector3& goal, const Vector3& pos); // which is blocked
    Vector3 GetLineReachablePoint(const Vector3& posFrom, const Vector3& posTo);
    // Where a step that way crosses the next middle line of cells.
    Vector3 GetNextPoint(const Vector3& posFrom, const Vector3& dir);
    XFourPath& GetFourPath();

    // --- Taps on the ground ---
    void OnTouchDown(const Vector3& point) override;
    void OnMouseDown(int mouseCode, const Vector3& point) override;
    Object& ListeningObject() override { return *this; }

private:
    Routine Load(int sceneID, ESceneType sceneType);
    Routine Enter(int sceneID, ESceneType sceneType);
    void Open(int sceneID);
    // The scene where he is from now on, and that he left.
    void NoteScene(int sceneID, ESceneType sceneType);
    XSceneDataBase* SceneData(ESceneType kind) const;

    void SetRoadAndBlock();
    void SetGrid(WalkGrid grid);

    std::map<ESceneType, std::unique_ptr<XSceneDataBase>> m_sceneDataDict;
    int m_gridLoads = 0; // the latest one counts
    WalkGrid m_cellMap;
    std::vector<CollideBoxData> m_CollideDatas; // the latest last
    XFourPath m_FourPath;
};

} // namespace client
