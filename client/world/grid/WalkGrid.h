// Where one can stand in a place, and how high its ground lies: square cells of one unit, which the packer writes and
// both client and server read.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/objects/Math.h"

namespace client {

struct XCellData {
    uint8_t BarrierType = 0; // 0 open ground, 1 blocked, 2 to 15 other kinds, 255 outside the grid
    float Height = 0;

    bool Empty() const { return BarrierType == 255 && Height == -1; }
    bool IsBlock() const { return BarrierType == 1; }
};

// Positions are in units, x to the right and z upwards on a map; the cell (i, k) covers i to i + 1 and k to k + 1.
class WalkGrid {
public:
    // Clients look only at the middle lines of cells. So they may cut a corner of a blocked one, at most this long.
    static constexpr float ClippedCorner = 0.708f;

    WalkGrid() = default;
    // Open ground at height 0.
    WalkGrid(int columns, int rows);

    // None when the counts make no sense. Cells that a damaged file lacks are blocked.
    static std::optional<WalkGrid> Read(std::span<const uint8_t> bytes);
    // Heights are kept in hundredths of a unit.
    std::vector<uint8_t> Write() const;

    int Columns() const { return m_columns; }
    int Rows() const { return m_rows; }
    bool Has(int column, int row) const { return column >= 0 && column < m_columns && row >= 0 && row < m_rows; }
    // The empty cell outside the grid.
    XCellData At(int column, int row) const;
    void Set(int column, int row, XCellData cell);

    bool Covers(float x, float z) const;
    bool CanStand(float x, float z) const;
    // 0 outside the grid.
    float HeightAt(float x, float z) const;

    // How far one gets on the straight way, from 0 to 1: as far as the first cells where one can't stand and through
    // which the way is longer than `clip`. The cell of the start may be blocked, so that whoever got into one gets out.
    float FreeShare(engine::Vector2 from, engine::Vector2 to, float clip = 0) const;
    bool LineFree(engine::Vector2 from, engine::Vector2 to, float clip = 0) const {
        return FreeShare(from, to, clip) >= 1;
    }

private:
    int m_columns = 0;
    int m_rows = 0;
    std::vector<XCellData> m_cells; // column after column, as in the file; a damaged one lacks the last
};

} // namespace client
