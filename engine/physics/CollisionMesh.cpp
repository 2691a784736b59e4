#include "engine/physics/CollisionMesh.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/bundles/AssetKind.h"
#include "engine/bundles/Columns.h"
#include "engine/data/Deflate.h"

namespace engine {

class CollisionMesh::Tree {
public:
    // Nodes stand in the order of a walk down the tree: the first child follows its parent.
    struct Node {
        Bounds bounds;
        uint32_t first = 0; // triangle
        uint32_t count = 0; // 0 when the node has children
        uint32_t next = 0;  // the node behind everything below this one
    };

    Tree() = default;
    Tree(std::span<const Vector3> points, std::span<const uint32_t> indices);

    std::vector<Triangle> triangles;
    std::vector<Node> nodes;
    Bounds bounds;

private:
    void Build(uint32_t first, uint32_t count);
};

namespace {

constexpr uint32_t trianglesInLeaf = 4;

Vector3 Middle(const CollisionMesh::Triangle& triangle) {
    return (triangle.corners[0] + triangle.corners[1] + triangle.corners[2]) / 3.0f;
}

std::shared_ptr<void> PrepareTree(std::span<const uint8_t> bytes) {
    std::optional<std::vector<uint8_t>> inflated = Inflate(bytes);
    if (!inflated)
        throw BundleError("it is damaged");
    ByteReader reader(*inflated);
    std::vector<Vector3> points = ReadPoints(reader);
    std::vector<uint32_t> indices = ReadColumn<uint32_t>(reader);
    return std::make_shared<CollisionMesh::Tree>(points, indices);
}

Object* MakeCollisionMesh(BundleContext&, std::span<const uint8_t>, std::shared_ptr<void> prepared) {
    return new CollisionMesh(std::static_pointer_cast<CollisionMesh::Tree>(prepared));
}

const AssetKind g_kind("collision", ClassOf<CollisionMesh>(), PrepareTree, MakeCollisionMesh);

} // namespace

DESCRIBE(CollisionMesh) {}

std::vector<uint8_t> CollisionMesh::Pack(std::span<const Vector3> points, std::span<const uint32_t> indices) {
    ByteWriter writer;
    WritePoints(writer, points);
    WriteColumn(writer, indices);
    return Deflate(writer.bytes, 6);
}

CollisionMesh::CollisionMesh() : CollisionMesh(std::make_shared<Tree>()) {}

CollisionMesh::CollisionMesh(std::shared_ptr<const Tree> tree) : m_tree(std::move(tree)) {}

CollisionMesh::CollisionMesh(std::span<const Vector3> points, std::span<const uint32_t> indices)
    : CollisionMesh(std::make_shared<Tree>(points, indices)) {}

CollisionMesh::Tree::Tree(std::span<const Vector3> points, std::span<const uint32_t> indices) {
    triangles.reserve(indices.size() / 3);
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        if (std::max({indices[i], indices[i + 1], indices[i + 2]}) < points.size())
            triangles.push_back({{points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]}});
    }
    if (triangles.size() * 3 != indices.size())
        LogWarning("collision mesh: {} of {} indices lead nowhere", indices.size() - triangles.size() * 3,
                   indices.size());
    if (triangles.empty())
        return;
    Build(0, static_cast<uint32_t>(triangles.size()));
    bounds = nodes[0].bounds;
}

void CollisionMesh::Tree::Build(uint32_t first, uint32_t count) {
    size_t index = nodes.size();
    nodes.emplace_back();
    Bounds all, middles;
    auto begin = triangles.begin() + first;
    for (auto triangle = begin; triangle != begin + count; ++triangle) {
        for (const Vector3& corner : triangle->corners)
            all.Add(corner);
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
    nodes[index] = {all, first, count, static_cast<uint32_t>(nodes.size())};
}

const Bounds& CollisionMesh::LocalBounds() const {
    return m_tree->bounds;
}

bool CollisionMesh::Visit(const std::function<bool(const Bounds&)>& filter,
                          const std::function<bool(const Triangle&)>& visitor) const {
    for (uint32_t index = 0; index < m_tree->nodes.size();) {
        const Tree::Node& node = m_tree->nodes[index];
        if (!filter(node.bounds)) {
            index = node.next;
            continue;
        }
        for (uint32_t i = 0; i < node.count; ++i) {
            if (visitor(m_tree->triangles[node.first + i]))
                return true;
        }
        ++index;
    }
    return false;
}

} // namespace engine
