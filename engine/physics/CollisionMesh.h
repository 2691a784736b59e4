// The triangles of a mesh collider, in an order that finds those near a place quickly. One serves many colliders.
#pragma once

#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/objects/description/Class.h"
#include "engine/objects/Geometry.h"
#include "engine/objects/Object.h"

namespace engine {

class CollisionMesh : public Object {
    DESCRIBED(CollisionMesh, Object)

public:
    struct Triangle {
        Vector3 corners[3];
    };
    // The triangles in their order. Any thread can sort them, which takes longer than a frame has.
    class Tree;

    CollisionMesh();
    explicit CollisionMesh(std::shared_ptr<const Tree> tree);
    // Three indices for each triangle. Those that lead outside the points are left out with a warning.
    CollisionMesh(std::span<const Vector3> points, std::span<const uint32_t> indices);

    // For the packer: the bytes of such a mesh in a bundle, as an object of the kind "collision".
    static std::vector<uint8_t> Pack(std::span<const Vector3> points, std::span<const uint32_t> indices);

    const Bounds& LocalBounds() const;

    // Visits the triangles in all groups whose bounds the filter accepts, until the visitor answers true. Tells
    // whether it did.
    bool Visit(const std::function<bool(const Bounds&)>& filter,
               const std::function<bool(const Triangle&)>& visitor) const;

private:
    std::shared_ptr<const Tree> m_tree;
};

} // namespace engine
