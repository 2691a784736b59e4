// Lays the ground of painted places: the tiles around the player, the nearest first. Scenes with a row in the table
// XCfgScene2D are such places.
#pragma once

#include <set>

#include "client/core/Singleton.h"
#include "client/resources/QueueService.h"
#include "client/world/grid/TileMap.h"
#include "tables/XCfgScene2D.h"

namespace client {

class Scene2DLoader : public XSingleton<Scene2DLoader> {
    DESCRIBED(Scene2DLoader, Object)

public:
    static constexpr int LOAD_COUNT = 5, UNLOAD_COUNT = 3;      // tiles at a time
    static constexpr float LOAD_TIMER = 0, UNLOAD_TIMER = 0.3f; // seconds between them
    static constexpr int MapRange = 3;                          // tiles to each side of the player's

    void Init();
    void Update();
    // The engine begins to set up a scene: takes up the last place's ground, and lays the new one's if it has one.
    void SceneLoadStart(int sceneId);
    void SceneCleanup();
    // The player is there, in units to the north and east.
    void CalcMapPos(int y, int x);

private:
    void PlayerPosChanged(int evt, Arguments args);
    std::set<int> TilesAround(int row, int column) const;
    void Bring(int index);
    void TakeUpOldest();
    void Remove(int index);

    const XCfgScene2D* m_MapConfig = nullptr; // none in other places
    TileMap m_map;
    int m_CurrentMapCoord = noTile;
    std::set<int> m_CurrentRender; // what is wanted
    QueueService m_LoadQueue{"Load", LOAD_COUNT, LOAD_TIMER};
    QueueService m_UnLoadQueue{"UnLoad", UNLOAD_COUNT, UNLOAD_TIMER};

    static constexpr int noTile = INT_MIN;
};

} // namespace client
