// Keeps the scenery around the main player alive, cell by cell: what he leaves behind goes, what comes into reach is
// made, the nearest first.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "client/core/Singleton.h"
#include "client/presentation/assets/SceneryPiece.h"
#include "client/world/grid/MuCoord.h"

namespace client {

class MapObjects : public USingleton<MapObjects> {
    DESCRIBED(MapObjects, Component)

public:
    using Scenery = std::map<MuCoord, std::vector<MapObject>>;

    // Reads a placement file. What stands outside the place is left out.
    static Scenery Parse(std::span<const uint8_t> bytes, int width, int height, int sceneID);

    // All that stands in the place, and how large that is. Nothing is shown yet.
    void Init(Scenery scenery, int width, int height);
    void Clear();
    bool HasScenery() const { return m_scenery != nullptr; }

    // Shows the surroundings of a cell at once, in a place that nobody looks at yet.
    void Fill(MuCoord middle);
    // The main player is in another cell. A step aside changes nothing.
    void ChangeCoord(MuCoord coord);
    // No piece is still being loaded.
    bool IsInitOver() const;

    int MaxDisplayRange() const { return m_maxDisplayRange; }
    // Counts the cells around a middle, which is 1, in rings. Each begins above its lower right corner and runs
    // against the clock.
    static int SpiralIndex(int x, int y);

    void OnFrame() override;

private:
    struct Cell {
        Ref<SceneObject> container;
        std::vector<Ref<SceneryPiece>> pieces;
    };
    using Cells = std::map<int, MuCoord>; // by their spiral index

    static Cells CellsAround(const Scenery& scenery, MuCoord middle, int range);
    bool NeedUpdate(MuCoord coord) const;
    int NextRange();
    Routine Update(MuCoord middle);
    void Show(Cells cells, MuCoord middle, int range);
    int MakeNext(); // the nearest cell that is still to come; answers how many things stand there
    static void Release(const Cell& cell);

    std::shared_ptr<const Scenery> m_scenery; // workers look into it
    std::map<MuCoord, Cell> m_shown;
    Cells m_coming; // not made yet
    std::optional<MuCoord> m_lastUpdatedPoint;
    int m_maxDisplayRange = 0;
    int m_displayRange = 18; // in cells; never shrinks again
    int64_t m_stepTick = 0;  // when it grew
};

} // namespace client
