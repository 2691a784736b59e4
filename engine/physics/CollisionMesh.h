// The triangles of a mesh collider, in an order that finds those near a place quickly. One serves many colliders.
#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/objects/Class.h"
#include "engine/objects/Geometry.h"
#include "engine/objects/Object.h"

namespace engine {

class CollisionMesh : public Object {
    DESCRIBED(CollisionMesh, Object)

public:
    struct Triangle {
        Vector3 corners[3];
    };

    CollisionMesh() = default;
    // Three indices for each triangle. Those that lead outside the points are left out with a warning.
    CollisionMesh(std::span<const Vector3> points, std::span<const uint32_t> indices);

    // For the packer: the bytes of such a mesh in a bundle, as an object of the kind "collision".
    static std::vector<uint8_t> Pack(std::span<const Vector3> points, std::span<const uint32_t> indices);

    const Bounds& LocalBounds() const { return m_bounds; }

    // Visits the triangles in all groups whose bounds the filter accepts, until the visitor answers true. Tells
    // whether it did.
    bool Visit(const std::function<bool(const Bounds&)>& filter,
               const std::function<bool(const Triangle&)>& visitor) const;

private:
    // Nodes stand in the order of a walk down the tree: the first child follows its parent.
    struct Node {
        Bounds bounds;
        uint32_t first = 0; // triangle
        uint32_t count = 0; // 0 when the node has children
        uint32_t next = 0;  // the node behind everything below this one
    };

    void Build(uint32_t first, uint32_t count);

    std::vector<Triangle> m_triangles;
    std::vector<Node> m_nodes;
    Bounds m_bounds;
};

} // namespace engine
