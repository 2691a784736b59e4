// The places of the game: takes the player from one to the next as the server says, and knows the ground there.
#pragma once

#include "client/app/XLogicWorld.h"
#include "client/core/Singleton.h"
#include "client/world/grid/CollideBoxData.h"
#include "client/world/grid/WalkGrid.h"
#include "client/world/grid/XFourPath.h"

namespace client {

class XSceneManager : public XSingleton<XSceneManager> {
    DESCRIBED(XSceneManager, Object)

public:
    static constexpr float CellSize = 1; // of the grid, in units

    // --- Where the player is ---
    int LoadedSceneId = 0;
    int LoadedSceneResId = 0; // of the place; several scenes may share one
    ESceneType LoadedSceneType = ESceneType::NormalScene;
    int SceneLineIdx = 0, SceneLineCount = 0; // which of how many equal copies
    bool IsLoading = false;

    // --- The ground. Outside the grid nobody can stand, and its height is 0. ---
    const WalkGrid& Grid() const { return m_cellMap; }
    float GetTerrainHeight(float x, float z) const { return m_cellMap.HeightAt(x, z); }
    bool IsCellWalkable(float x, float z) const;
    bool IsDynamicWalk(int x, int y) const;
    // Between the middles of cells.
    float GetExactHeightAt(float x, float z) const;
    void FixTerrainHeight(Vector3& pos) const { pos.y = GetTerrainHeight(pos.x, pos.z); }
    void FixExactHeight(Vector3& pos) const { pos.y = GetExactHeightAt(pos.x, pos.z); }

    // --- What the server blocks ---
    void AddCollideBoxData(const CollideBoxData& box);
    void DelCollideBoxData(const CollideBoxData& box);
    void DelAllCollideData() { m_CollideDatas.clear(); }

    // --- Ways (XSceneManagerWays.cpp), by their corners and with the goal last; empty when there is none ---
    std::vector<Vector3> FindPath(const Vector3& posFrom, const Vector3& posTo);
    Vector3 GetLineReachablePoint(const Vector3& posFrom, const Vector3& posTo);
    // Where a step that way crosses the next middle line of cells.
    Vector3 GetNextPoint(const Vector3& posFrom, const Vector3& dir);
    XFourPath& GetFourPath();

    void ReadGrid(int place);

private:
    WalkGrid m_cellMap;
    std::vector<CollideBoxData> m_CollideDatas; // the latest last
    XFourPath m_FourPath;
};

} // namespace client
