#include "client/world/grid/XFourPath.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace client {

using engine::Vector2;
using engine::Vector3;

namespace {

constexpr int straight = 10;
constexpr int diagonal = 14;

int Truncate(float value) {
    constexpr float most = 1e6f; // far outside of any grid
    return std::abs(value) < most ? static_cast<int>(value) : -1;
}

Vector2 Flat(const Vector3& position) {
    return {position.x, position.z};
}

} // namespace

// In the order in which a search looks at them; it decides between ways of the same length.
const XFourPath::Neighbour XFourPath::s_neighbours[8] = {
    {0, -1, straight},  {0, 1, straight},  {-1, 0, straight}, {1, 0, straight},
    {-1, -1, diagonal}, {-1, 1, diagonal}, {1, -1, diagonal}, {1, 1, diagonal},
};

// --- The ground ---

void XFourPath::ResetParam(const WalkGrid& grid) {
    m_columns = grid.Columns();
    m_rows = grid.Rows();
    m_cells.clear();
    m_cells.reserve(static_cast<size_t>(m_columns) * static_cast<size_t>(m_rows));
    for (int x = 0; x < m_columns; ++x) {
        for (int z = 0; z < m_rows; ++z)
            m_cells.push_back({grid.At(x, z).IsBlock()});
    }
    m_nodes.assign(m_cells.size(), {});
    m_boxes.clear();
    Explore();
}

void XFourPath::Block(std::span<const CollideBoxData> boxes) {
    if (std::ranges::equal(boxes, m_boxes))
        return;
    m_boxes.assign(boxes.begin(), boxes.end());
    Explore();
}

void XFourPath::Explore() {
    for (Cell& cell : m_cells)
        cell.area = cell.isWall ? nowhere : unexplored;
    for (const CollideBoxData& box : m_boxes) {
        auto [left, right] = std::ranges::minmax(box.Points, {}, &CollideBoxData::Corner::x);
        auto [bottom, top] = std::ranges::minmax(box.Points, {}, &CollideBoxData::Corner::y);
        for (int x = std::max(left.x, 0); x <= std::min(right.x, m_columns - 1); ++x) {
            for (int z = std::max(bottom.y, 0); z <= std::min(top.y, m_rows - 1); ++z) {
                if (box.IsPointInMatrix(x, z))
                    m_cells[Index(x, z)].area = nowhere;
            }
        }
    }
    int areas = 0;
    for (uint32_t i = 0; i < m_cells.size(); ++i) {
        if (m_cells[i].area == unexplored)
            Explore(i, ++areas);
    }
}

void XFourPath::Explore(uint32_t start, int area) {
    std::vector<uint32_t> found{start};
    m_cells[start].area = area;
    while (!found.empty()) {
        int x = static_cast<int>(found.back()) / m_rows;
        int z = static_cast<int>(found.back()) % m_rows;
        found.pop_back();
        for (const Neighbour& neighbour : s_neighbours) {
            uint32_t next = Index(x + neighbour.x, z + neighbour.z);
            if (!Has(x + neighbour.x, z + neighbour.z) || m_cells[next].area != unexplored || !CanStep(x, z, neighbour))
                continue;
            m_cells[next].area = area;
            found.push_back(next);
        }
    }
}

// Nobody squeezes past the corner of a wall. What is blocked for a while has no such corners.
bool XFourPath::CanStep(int x, int z, const Neighbour& neighbour) const {
    return IsCellWalkable(x + neighbour.x, z + neighbour.z) &&
           (neighbour.cost == straight ||
            (!m_cells[Index(x + neighbour.x, z)].isWall && !m_cells[Index(x, z + neighbour.z)].isWall));
}

// --- Ways ---

XFourPath::Place XFourPath::PlaceOf(Vector2 position) {
    return {Truncate(position.x), Truncate(position.y)};
}

std::vector<Vector3> XFourPath::FindPath(const Vector3& posFrom, const Vector3& posTo) {
    return Smooth(FindSteps(posFrom, posTo));
}

std::vector<Vector3> XFourPath::FindSteps(const Vector3& posFrom, const Vector3& posTo) {
    Place from = PlaceOf(Flat(posFrom));
    Place to = PlaceOf(Flat(posTo));
    if (from == to || !Has(from.x, from.z) || !Has(to.x, to.z))
        return {};
    int distance = LeastDistance(from, to);
    if (distance < 0)
        return {};
    std::vector<Vector3> path;
    uint32_t start = Index(from.x, from.z);
    uint32_t cell = Search(from, to, distance);
    if (distance == 0) {
        path.push_back(posTo); // instead of the middle of its cell
        cell = m_nodes[cell].parent;
    }
    auto add = [&](uint32_t index) {
        int x = static_cast<int>(index) / m_rows;
        int z = static_cast<int>(index) % m_rows;
        path.emplace_back(static_cast<float>(x) + 0.5f, 0, static_cast<float>(z) + 0.5f);
    };
    for (; cell != start; cell = m_nodes[cell].parent)
        add(cell);
    add(start);
    path.push_back(posFrom);
    std::ranges::reverse(path);
    return path;
}

bool XFourPath::IsNearestTo(const Vector3& goal, const Vector3& pos) const {
    Place from = PlaceOf(Flat(pos));
    Place to = PlaceOf(Flat(goal));
    return IsCellWalkable(from.x, from.z) && Has(to.x, to.z) && !IsCellWalkable(to.x, to.z) &&
           LeastDistance(from, to) < 0;
}

// How near to the goal one gets, in steps along the axes; -1 when nothing is nearer than the start. Knowing it, a
// search never looks at more than it must.
int XFourPath::LeastDistance(Place from, Place to) const {
    std::vector<int> areas; // several, when the start itself is blocked
    for (const Neighbour& neighbour : s_neighbours) {
        if (CanStep(from.x, from.z, neighbour))
            areas.push_back(m_cells[Index(from.x + neighbour.x, from.z + neighbour.z)].area);
    }
    auto isReached = [&](int x, int z) {
        return Has(x, z) && std::ranges::find(areas, m_cells[Index(x, z)].area) != areas.end();
    };
    int limit = areas.empty() ? 0 : std::abs(from.x - to.x) + std::abs(from.z - to.z);
    for (int distance = 0; distance < limit; ++distance) {
        for (int x = std::max(to.x - distance, 0); x <= std::min(to.x + distance, m_columns - 1); ++x) {
            int rest = distance - std::abs(x - to.x);
            if (isReached(x, to.z - rest) || isReached(x, to.z + rest))
                return distance;
        }
    }
    return -1;
}

// Gives the first cell that it finds at this distance from the goal. The guess is higher than some ways are long; that
// finds a good one fast, and not always the shortest.
uint32_t XFourPath::Search(Place from, Place to, int distance) {
    ++m_searches;
    m_open.clear();
    auto look = [this](int costs, uint32_t cell) {
        m_open.push_back(static_cast<uint64_t>(costs) << 32 | cell);
        std::ranges::push_heap(m_open, std::greater());
    };
    uint32_t start = Index(from.x, from.z);
    m_nodes[start] = {m_searches};
    look(0, start);
    while (!m_open.empty()) {
        auto index = static_cast<uint32_t>(m_open.front());
        std::ranges::pop_heap(m_open, std::greater());
        m_open.pop_back();
        Node& current = m_nodes[index];
        if (std::exchange(current.isClosed, true))
            continue; // a shorter way to it came later, and was looked at before
        int x = static_cast<int>(index) / m_rows;
        int z = static_cast<int>(index) % m_rows;
        for (const Neighbour& neighbour : s_neighbours) {
            if (!CanStep(x, z, neighbour))
                continue;
            uint32_t next = Index(x + neighbour.x, z + neighbour.z);
            Node& node = m_nodes[next];
            bool isNew = node.search != m_searches;
            int cost = current.cost + neighbour.cost;
            if (!isNew && (node.isClosed || cost >= node.cost))
                continue;
            node = {m_searches, cost, index};
            int left = std::abs(x + neighbour.x - to.x) + std::abs(z + neighbour.z - to.z);
            if (isNew && left == distance)
                return next;
            look(cost + straight * left, next);
        }
    }
    return start;
}

// Leaves out the corners between two points that see each other, and the start.
std::vector<Vector3> XFourPath::Smooth(const std::vector<Vector3>& path) const {
    std::vector<Vector3> corners;
    size_t last = path.size() - 1;
    for (size_t i = 0; i + 1 < path.size();) {
        size_t next = i + 1;
        size_t low = i + 2;
        size_t high = last;
        for (size_t probe = last; low <= high; probe = (low + high) / 2) {
            if (IsTargetReachable(path[i], path[probe])) {
                next = probe;
                low = probe + 1;
            } else {
                high = probe - 1;
            }
        }
        corners.push_back(path[next]);
        i = next;
    }
    return corners;
}

// --- Straight on ---

bool XFourPath::IsTargetReachable(const Vector3& posFrom, const Vector3& posTo) const {
    return !GoStraight(Flat(posFrom), Flat(posTo)).isBlocked;
}

Vector3 XFourPath::GetLineReachablePoint(const Vector3& posFrom, const Vector3& posTo) const {
    Reach reach = GoStraight(Flat(posFrom), Flat(posTo));
    return reach.isBlocked ? Vector3(reach.end.x, 0, reach.end.y) : posTo;
}

Vector3 XFourPath::GetNextPoint(const Vector3& pos, const Vector3& dir) {
    auto middle = [](float at, float way) { return way > 0 ? std::ceil(at) + 0.5f : std::floor(at) - 0.5f; };
    Vector2 next = NextCrossing(Flat(pos), Flat(dir), middle);
    return {next.x, pos.y, next.y};
}

// `middle` tells where the next middle line is on one axis.
Vector2 XFourPath::NextCrossing(Vector2 from, Vector2 heading, float (*middle)(float at, float way)) {
    Vector2 column = from;
    Vector2 row = from;
    if (heading.x != 0) {
        column.x = middle(from.x, heading.x);
        column.y = from.y + heading.y * (column.x - from.x) / heading.x;
    }
    if (heading.y != 0) {
        row.y = middle(from.y, heading.y);
        row.x = from.x + heading.x * (row.y - from.y) / heading.y;
    }
    if (heading.x == 0 || heading.y == 0)
        return heading.x == 0 ? row : column;
    return glm::distance(from, row) < glm::distance(from, column) ? row : column;
}

// Looks at the cells in which he crosses a middle line. Through any other one the way is shorter than
// WalkGrid::ClippedCorner, which servers let pass.
XFourPath::Reach XFourPath::GoStraight(Vector2 from, Vector2 to) const {
    if (from == to)
        return {to};
    if (!std::isfinite(glm::distance(from, to)))
        return {from, true};
    auto middle = [](float at, float way) {
        return way > 0 ? std::floor(at + 0.5f) + 0.5f : std::ceil(at - 0.5f) - 0.5f;
    };
    // Between two cells it is the one ahead that counts.
    auto ahead = [](float at, float way) { return Truncate(way < 0 && at == std::floor(at) ? at - 1 : at); };
    Vector2 heading = glm::normalize(to - from);
    Vector2 at = from;
    for (;;) {
        Vector2 next = NextCrossing(at, heading, middle);
        if (PlaceOf(next) == PlaceOf(to))
            return {to}; // one may look into a wall
        if (next == at || !IsCellWalkable(ahead(next.x, heading.x), ahead(next.y, heading.y)))
            return {at, true};
        at = next;
    }
}

} // namespace client
