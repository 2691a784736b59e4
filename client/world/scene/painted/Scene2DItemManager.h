// The tiles that lie about the player in a painted place, and those that wait to be laid.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/core/Singleton.h"
#include "client/world/grid/TileMap.h"
#include "client/world/scene/painted/Scene2DItem.h"

namespace client {

class Scene2DItemManager : public XSingleton<Scene2DItemManager> {
    DESCRIBED(Scene2DItemManager, Object)

public:
    // Tells tiles apart within a place. Both numbers are below 256.
    static int Coord2Index(int row, int column) { return row * 256 + column; }
    static int RowOf(int index) { return index >> 8; }
    static int ColumnOf(int index) { return index & 255; }

    // Makes so many at once: during a walk that would be felt.
    void Initialize(int count);
    // None where there is none.
    Scene2DItem* Find(int index) const;
    bool HasFree() const { return !m_free.empty(); }
    // One that is free, without its picture; none when there is none left.
    Scene2DItem* Lay(int index, const TileMap& map, int firstTexture);
    void TakeUp(int index);
    void SceneCleanup();
    // Frees the memory of all pictures; Initialize makes new tiles.
    void Clear();

    int Count() const { return static_cast<int>(m_CurrentItems.size()); }

private:
    Ref<SceneObject> m_root;
    std::vector<std::unique_ptr<Scene2DItem>> m_free;
    std::map<int, std::unique_ptr<Scene2DItem>> m_CurrentItems; // by index, also while they load or go
};

} // namespace client
