// Finds ways over a walk grid, from the middle of one cell to the next, and tells how far one gets straight on.
// Straight ways look only at the middle lines of cells, so they may clip the corner of a blocked one.
#pragma once

#include <span>
#include <vector>

#include "client/world/grid/CollideBoxData.h"
#include "client/world/grid/WalkGrid.h"

namespace client {

class XFourPath {
public:
    XFourPath() = default;
    explicit XFourPath(const WalkGrid& grid) { ResetParam(grid); }

    // Another ground, on which nothing is blocked for a while.
    void ResetParam(const WalkGrid& grid);
    // These and no others. Costs nothing when they are the same as before.
    void Block(std::span<const CollideBoxData> boxes);

    // Its corners, with the goal last. Where one can't get to the goal, the way ends in the middle of the nearest cell;
    // it is empty when that is the one of the start.
    std::vector<engine::Vector3> FindPath(const engine::Vector3& posFrom, const engine::Vector3& posTo);
    // The same way from the start on, through the middle of each cell; it clips no corners.
    std::vector<engine::Vector3> FindSteps(const engine::Vector3& posFrom, const engine::Vector3& posTo);

    // One can't stand at the goal, and no free cell that one gets to from here lies nearer to it than this one.
    bool IsNearestTo(const engine::Vector3& goal, const engine::Vector3& pos) const;

    bool IsTargetReachable(const engine::Vector3& posFrom, const engine::Vector3& posTo) const;
    // As far as one gets straight on, to the middle of a free cell.
    engine::Vector3 GetLineReachablePoint(const engine::Vector3& posFrom, const engine::Vector3& posTo) const;
    // Where that direction crosses the next middle line of cells.
    static engine::Vector3 GetNextPoint(const engine::Vector3& pos, const engine::Vector3& dir);

    // Here only walls bar the way, not the other kinds of barriers.
    bool IsCellWalkable(int cx, int cz) const { return Has(cx, cz) && m_cells[Index(cx, cz)].area != nowhere; }

private:
    static constexpr int nowhere = 0;
    static constexpr int unexplored = -1;

    struct Cell {
        bool isWall = false;
        int area = nowhere; // all cells of one can be reached from each other
    };
    // What the latest search knows of a cell.
    struct Node {
        int search = 0; // the number of that which saw it last
        int cost = 0;   // of the way from the start
        uint32_t parent = 0;
        bool isClosed = false;
    };
    struct Place {
        int x = 0;
        int z = 0;
        bool operator==(const Place&) const = default;
    };
    struct Neighbour {
        int x, z;
        int cost;
    };
    struct Reach {
        engine::Vector2 end;
        bool isBlocked = false;
    };

    static const Neighbour s_neighbours[8];

    bool Has(int x, int z) const { return x >= 0 && z >= 0 && x < m_columns && z < m_rows; }
    uint32_t Index(int x, int z) const { return static_cast<uint32_t>(x * m_rows + z); }
    bool CanStep(int x, int z, const Neighbour& neighbour) const;
    void Explore();
    void Explore(uint32_t start, int area);

    static Place PlaceOf(engine::Vector2 position);
    int LeastDistance(Place from, Place to) const;
    uint32_t Search(Place from, Place to, int distance);
    std::vector<engine::Vector3> Smooth(const std::vector<engine::Vector3>& path) const;

    static engine::Vector2 NextCrossing(engine::Vector2 from, engine::Vector2 heading, float (*middle)(float, float));
    Reach GoStraight(engine::Vector2 from, engine::Vector2 to) const;

    int m_columns = 0;
    int m_rows = 0;
    std::vector<Cell> m_cells; // column after column
    std::vector<CollideBoxData> m_boxes;
    std::vector<Node> m_nodes;
    std::vector<uint64_t> m_open; // a heap of what to look at next: estimated costs, then the cell
    int m_searches = 0;
};

} // namespace client
