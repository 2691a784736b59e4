#include "engine/physics/CollisionMesh.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/bundles/AssetKind.h"
#include "engine/bundles/Columns.h"
#include "engine/data/Deflate.h"

namespace engine {

namespace {

constexpr uint32_t trianglesInLeaf = 4;

Vector3 Middle(const CollisionMesh::Triangle& triangle) {
    return (triangle.corners[0] + triangle.corners[1] + triangle.corners[2]) / 3.0f;
}

const AssetKind g_kind("collision", ClassOf<CollisionMesh>(), nullptr,
                       [](BundleContext&, std::span<const uint8_t> bytes, std::shared_ptr<void>) -> Object* {
                           std::optional<std::vector<uint8_t>> inflated = Inflate(bytes);
                           if (!inflated)
                               throw BundleError("it is damaged");
                           ByteReader reader(*inflated);
                           std::vector<Vector3> points = ReadPoints(reader);
                           std::vector<uint32_t> indices = ReadColumn<uint32_t>(reader);
                           return new CollisionMesh(points, indices);
                       });

} // namespace

DESCRIBE(CollisionMesh) {}

std::vector<uint8_t> CollisionMesh::Pack(std::span<const Vector3> points, std::span<const uint32_t> indices) {
    ByteWriter writer;
    WritePoints(writer, points);
    WriteColumn(writer, indices);
    return Deflate(writer.bytes, 6);
}

CollisionMesh::CollisionMesh(std::span<const Vector3> points, std::span<const uint32_t> indices) {
    m_triangles.reserve(indices.size() / 3);
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        if (std::max({indices[i], indices[i + 1], indices[i + 2]}) < points.size())
            m_triangles.push_back({{points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]}});
    }
    if (m_triangles.size() * 3 != indices.size())
        LogWarning("collision mesh: {} of {} indices lead nowhere", indices.size() - m_triangles.size() * 3,
                   indices.size());
    if (m_triangles.empty())
        return;
    Build(0, static_cast<uint32_t>(m_triangles.size()));
    m_bounds = m_nodes[0].bounds;
}

void CollisionMesh::Build(uint32_t first, uint32_t count) {
    size_t index = m_nodes.size();
    m_nodes.emplace_back();
    Bounds bounds, middles;
    auto begin = m_triangles.begin() + first;
    for (auto triangle = begin; triangle != begin + count; ++triangle) {
        for (const Vector3& corner : triangle->corners)
            bounds.Add(corner);
        middles.Add(Middle(*triangle));
    }
    if (count > trianglesInLeaf) {
        Vector3 size = middles.Size();
        int axis = size.x >= size.y && size.x >= size.z ? 0 : size.y >= size.z ? 1 : 2;
        uint32_t half = count / 2;
        std::nth_element(begin, begin + half, begin + count,
                         [axis](const Triangle& a, const Triangle& b) { return Middle(a)[axis] < Middle(b)[axis]; });
        Build(first, half);
        Build(first + half, count - half);
        count = 0;
    }
    m_nodes[index] = {bounds, first, count, static_cast<uint32_t>(m_nodes.size())};
}

bool CollisionMesh::Visit(const std::function<bool(const Bounds&)>& filter,
                          const std::function<bool(const Triangle&)>& visitor) const {
    for (uint32_t index = 0; index < m_nodes.size();) {
        const Node& node = m_nodes[index];
        if (!filter(node.bounds)) {
            index = node.next;
            continue;
        }
        for (uint32_t i = 0; i < node.count; ++i) {
            if (visitor(m_triangles[node.first + i]))
                return true;
        }
        ++index;
    }
    return false;
}

} // namespace engine
