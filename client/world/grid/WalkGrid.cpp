#include "client/world/grid/WalkGrid.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "client/core/data/ByteBuffer.h"

namespace client {

namespace {

constexpr int LARGEST = 4096; // columns or rows; places have some 200

// The cells that a straight way crosses along one axis.
struct Axis {
    int cell;
    int goal;
    double next = std::numeric_limits<double>::infinity(); // where the way leaves the cell, as a share of its length
    double width = 0;

    Axis(double from, double to) : cell(static_cast<int>(std::floor(from))), goal(static_cast<int>(std::floor(to))) {
        if (cell == goal)
            return;
        width = 1 / std::abs(to - from);
        next = (goal > cell ? cell + 1 - from : from - cell) * width;
    }

    void Go() {
        cell += goal > cell ? 1 : -1;
        next = cell == goal ? std::numeric_limits<double>::infinity() : next + width;
    }
};

} // namespace

WalkGrid::WalkGrid(int columns, int rows)
    : m_columns(columns), m_rows(rows), m_cells(static_cast<size_t>(columns) * static_cast<size_t>(rows)) {}

std::optional<WalkGrid> WalkGrid::Read(std::span<const uint8_t> bytes) {
    if (bytes.size() < 8)
        return std::nullopt;
    int columns = ByteBuffer::toInt(bytes, 0);
    int rows = ByteBuffer::toInt(bytes, 4);
    if (columns < 0 || rows < 0 || columns > LARGEST || rows > LARGEST)
        return std::nullopt;
    WalkGrid grid;
    grid.m_columns = columns;
    grid.m_rows = rows;
    grid.m_cells.resize(std::min((bytes.size() - 8) / 4, static_cast<size_t>(columns) * static_cast<size_t>(rows)));
    int32_t offset = 8;
    for (XCellData& cell : grid.m_cells) {
        int32_t value = ByteBuffer::toInt(bytes, offset);
        cell = {static_cast<uint8_t>(value & 15), static_cast<float>(value >> 4) / 100};
        offset += 4;
    }
    return grid;
}

std::vector<uint8_t> WalkGrid::Write() const {
    ByteBuffer buffer;
    buffer.writeInt(m_columns);
    buffer.writeInt(m_rows);
    for (const XCellData& cell : m_cells)
        buffer.writeInt(static_cast<int32_t>(std::lround(cell.Height * 100)) * 16 | (cell.BarrierType & 15));
    std::span<const uint8_t> bytes = buffer.Unread();
    return {bytes.begin(), bytes.end()};
}

XCellData WalkGrid::At(int column, int row) const {
    if (!Has(column, row))
        return {255, -1};
    auto index = static_cast<size_t>(column * m_rows + row);
    return index < m_cells.size() ? m_cells[index] : XCellData{1, 0};
}

void WalkGrid::Set(int column, int row, XCellData cell) {
    if (Has(column, row))
        m_cells.at(static_cast<size_t>(column * m_rows + row)) = cell;
}

bool WalkGrid::Covers(float x, float z) const {
    return x >= 0 && z >= 0 && x < static_cast<float>(m_columns) && z < static_cast<float>(m_rows);
}

bool WalkGrid::CanStand(float x, float z) const {
    return Covers(x, z) && At(static_cast<int>(x), static_cast<int>(z)).BarrierType == 0;
}

float WalkGrid::HeightAt(float x, float z) const {
    return Covers(x, z) ? At(static_cast<int>(x), static_cast<int>(z)).Height : 0;
}

float WalkGrid::FreeShare(engine::Vector2 from, engine::Vector2 to, float clip) const {
    // Positions come from the other side of the line; nobody walks further than the grid is wide.
    engine::Vector2 way = to - from;
    float length = std::hypot(way.x, way.y);
    if (!(length < 2 * LARGEST) || !Covers(from.x, from.y))
        return 0;
    Axis x(from.x, to.x);
    Axis z(from.y, to.y);
    double wall = 1, clipped = 0; // where the way has entered the wall that it is in, and how far it leads through that
    while (x.cell != x.goal || z.cell != z.goal) {
        double entered = std::min(x.next, z.next);
        if (x.next == z.next) { // through the very corner, where four cells meet
            z.Go();
            x.Go();
        } else {
            (x.next < z.next ? x : z).Go();
        }
        double left = std::min({x.next, z.next, 1.0});
        bool last = x.cell == x.goal && z.cell == z.goal;
        if (At(x.cell, z.cell).BarrierType == 0) {
            clipped = 0;
            continue;
        }
        if (clipped == 0)
            wall = entered;
        clipped += (left - entered) * length;
        if (last || clipped > clip)
            return std::min(static_cast<float>(wall), std::nextafter(1.0f, 0.0f)); // on the edge isn't there
    }
    return 1;
}

} // namespace client
