/*
 * Decides for each cell of one square unit whether one can stand there, and at what height.
 * MakeWalkGrid first lets ClosedCells gather the outlines of all barriers on a finer raster, then
 * tests cell by cell the things, water, slope and blocked fields, and for paintings also level
 * ground and the picture's edge. Last, a flood from the middle closes whatever it didn't reach.
 * That flood takes its first cell for open, so the middle is checked before it.
 */
#include "tools/places/WalkArea.h"

#include <algorithm>
#include <cmath>

#include "client/world/grid/TileMap.h"

namespace tools {

using client::TileMap;
using client::WalkGrid;
using engine::Vector4;

namespace {

// Points all over a triangle, no further apart than that.
void VisitPoints(const Vector3 (&corners)[3], float apart, auto&& visit) {
    Vector3 first = corners[1] - corners[0], second = corners[2] - corners[0];
    float longest = std::max(glm::length(first), glm::length(second));
    // At least 2 steps, so even a tiny triangle gives its corners and the middles of its sides.
    // Sides of length 1 with points 1/8 apart give 9.6, cut to 9, plus 1: 10 steps and 66 points.
    int steps = std::max(2, static_cast<int>(longest / apart * 1.2f) + 1);
    for (int a = 0; a <= steps; ++a) {
        // Keeping a + b within the steps stays inside the triangle; without it, the points would
        // fill the whole parallelogram.
        for (int b = 0; a + b <= steps; ++b)
            visit(corners[0] +
                  (first * static_cast<float>(a) + second * static_cast<float>(b)) / static_cast<float>(steps));
    }
}

// A thing closes the cells in which something of it stands between knee and shoulder. In a painting it also closes what
// it hides: whoever stood there would stand in front of it.
class ClosedCells {
public:
    ClosedCells(int columns, int rows, bool isPainted)
        : m_width(columns * parts), m_depth(rows * parts), m_isPainted(isPainted),
          m_filled(static_cast<size_t>(m_width) * static_cast<size_t>(m_depth)) {}

    void Add(const Barrier& barrier) {
        const std::vector<Vector3>& solid = barrier.thing->model->solid;
        // Measured from the barrier's own foot: one that stands at height 2 closes cells with what
        // it has between 2.3 and 3.3.
        float low = barrier.foot + knee, high = barrier.foot + shoulder;
        for (size_t i = 0; i + 2 < solid.size(); i += 3) {
            Vector3 corners[3];
            for (size_t n = 0; n < 3; ++n)
                corners[n] = Vector3(barrier.thing->toWorld * Vector4(solid[i + n], 1));
            auto [lowest, highest] = std::minmax({corners[0].y, corners[1].y, corners[2].y});
            // A roof that begins at 3 above ground level doesn't stop anybody, but in a painting
            // it still hides what is behind it, so there it is kept.
            if (highest < low || (lowest > high && !m_isPainted))
                continue;
            VisitPoints(corners, 1.0f / parts, [&](const Vector3& point) {
                if (point.y >= low && point.y <= high)
                    Fill(point.x, point.z);
                if (m_isPainted)
                    FillHidden(point);
            });
        }
    }

    bool Has(int column, int row) const {
        // Of 64 parts. A post that fills 2 by 3 parts leaves its cell open, while a thin wall
        // right across it fills 8 and closes it.
        constexpr int least = 7; // parts that close a cell
        int count = 0;
        for (int n = 0; n < parts * parts; ++n)
            count += m_filled[IndexOf(column * parts + n / parts, row * parts + n % parts)];
        return count >= least;
    }

private:
    static constexpr int parts = 8; // of a cell, each way
    static constexpr float knee = 0.3f, shoulder = 1.3f;

    size_t IndexOf(int x, int z) const {
        return static_cast<size_t>(x) * static_cast<size_t>(m_depth) + static_cast<size_t>(z);
    }
    void Fill(float pointX, float pointZ) {
        // Rounded down before the cast, which alone would cut towards 0: a point at -0.05 gives
        // -0.4 and belongs to part -1, outside the map, not to part 0. Points outside are ignored.
        int x = static_cast<int>(std::floor(pointX * parts)), z = static_cast<int>(std::floor(pointZ * parts));
        if (x >= 0 && z >= 0 && x < m_width && z < m_depth)
            m_filled[IndexOf(x, z)] = 1;
    }
    // The camera looks down at 45 degrees: what is so high hides feet so far behind it, and shoulders a little nearer.
    void FillHidden(const Vector3& point) {
        // A point 2 high at z = 10 closes from z = 12 down to 10.75, as the loop ends above 2 -
        // 1.3 = 0.7. Steps of one part leave no gaps. Points at knee height or lower hide nothing.
        // Heights count from 0, where a painting's walkable ground lies.
        for (float behind = point.y; behind > std::max(point.y - shoulder, knee); behind -= 1.0f / parts)
            Fill(point.x, point.z + behind);
    }

    int m_width, m_depth;
    bool m_isPainted;
    // One byte for each part, 1 where something stands. It is sized from width and depth, so it
    // has to be declared after them.
    std::vector<uint8_t> m_filled;
};

// Rock and walls of earth, which nobody climbs.
bool IsSteep(const Heights& heights, float x, float z) {
    constexpr float steepest = 1; // by which the ground may rise within a cell
    auto [low, high] =
        std::minmax({heights.At(x, z), heights.At(x + 1, z), heights.At(x, z + 1), heights.At(x + 1, z + 1)});
    return high - low > steepest;
}

bool IsLevel(const Heights& heights, float x, float z) {
    // Four points just inside the cell's corners must lie within 0.1 of height 0. A flat terrace
    // at 0.5 therefore fails, too.
    constexpr float most = 0.1f, toCorner = 0.45f;
    for (float corner : {x - toCorner, x + toCorner}) {
        if (std::abs(heights.At(corner, z - toCorner)) > most || std::abs(heights.At(corner, z + toCorner)) > most)
            return false;
    }
    return true;
}

// With all of him who stands there.
bool IsInPicture(const Painting& painting, float x, float z) {
    // The point is where the feet are. To the north the margin is the full height, because under a
    // camera at 45 degrees a head 2 units up covers the ground 2 units behind.
    constexpr float half = 0.7f, height = 2; // of a figure
    TileMap map = TileMap::InSquare(painting.columns, painting.rows);
    Vector2 low = map.MiddleOf(0, 0) - map.tile / 2.0f;
    Vector2 high = map.MiddleOf(map.columns - 1, map.rows - 1) + map.tile / 2.0f;
    return x > low.x + half && x < high.x - half && z > low.y + half && z < high.y - height;
}

// Whatever no way leads to from the middle: insides of houses, islands.
void CloseUnreachable(WalkGrid& grid) {
    int columns = grid.Columns(), rows = grid.Rows();
    std::vector<std::pair<int, int>> open{{columns / 2, rows / 2}};
    std::vector<uint8_t> reached(static_cast<size_t>(columns * rows));
    reached[static_cast<size_t>(columns / 2 * rows + rows / 2)] = 1;
    while (!open.empty()) {
        auto [i, k] = open.back();
        open.pop_back();
        // Only across sides, never diagonally, so two closed cells that touch at a corner leave no
        // way between them.
        for (auto [x, z] : {std::pair{i + 1, k}, {i - 1, k}, {i, k + 1}, {i, k - 1}}) {
            if (!grid.Has(x, z) || grid.At(x, z).BarrierType || reached[static_cast<size_t>(x * rows + z)])
                continue;
            // Marked when it is put on the stack, not when it is taken off, so no cell gets there
            // twice.
            reached[static_cast<size_t>(x * rows + z)] = 1;
            open.emplace_back(x, z);
        }
    }
    for (int i = 0; i < columns; ++i) {
        for (int k = 0; k < rows; ++k) {
            // Cells that were closed before are never reached either; they are set to 1 again and
            // keep their height.
            if (!reached[static_cast<size_t>(i * rows + k)])
                grid.Set(i, k, {1, grid.At(i, k).Height});
        }
    }
}

} // namespace

WalkGrid MakeWalkGrid(const PlaceText& place, const Heights& heights, const Land& land,
                      const std::vector<Barrier>& barriers) {
    WalkGrid grid(static_cast<int>(place.size.x), static_cast<int>(place.size.y));
    ClosedCells closed(grid.Columns(), grid.Rows(), place.painting.has_value());
    for (const Barrier& barrier : barriers)
        closed.Add(barrier);
    for (int i = 0; i < grid.Columns(); ++i) {
        for (int k = 0; k < grid.Rows(); ++k) {
            // Slope and height are taken at the cell's lower corner, water and fields at its
            // middle. For cell 3 that is 3 and 3.5.
            auto left = static_cast<float>(i), near = static_cast<float>(k);
            float x = left + 0.5f, z = near + 0.5f;
            bool isBlocked = closed.Has(i, k) || (place.water && land.DepthAt(x, z) > place.water->wade) ||
                             IsSteep(heights, left, near);
            // One field above 0 is enough, and fields can only close a cell, never open it again.
            for (const FieldPointer& field : place.blocked)
                isBlocked = isBlocked || field->At(x, z) > 0;
            if (place.painting)
                isBlocked = isBlocked || !IsLevel(heights, x, z) || !IsInPicture(*place.painting, x, z);
            grid.Set(i, k, {static_cast<uint8_t>(isBlocked), WalkHeightAt(place, heights, left, near)});
        }
    }
    // On a map of 128 by 128 this is cell 64, 64, the same one from which the flood starts.
    if (grid.At(grid.Columns() / 2, grid.Rows() / 2).BarrierType)
        throw PlaceError(place.file + ":1: nobody can stand in the middle of the map, where players arrive");
    CloseUnreachable(grid);
    return grid;
}

} // namespace tools
