// Triangles that renderers draw. It can be read and filled by code.
#pragma once

#include "engine/objects/description/Class.h"
#include "engine/objects/Geometry.h"
#include "engine/objects/Object.h"
#include "engine/readers/Model.h"

namespace engine {

class Mesh : public Object {
    DESCRIBED(Mesh, Object)

public:
    static Owned<Mesh> Make(MeshData data = {});
    // For bundles, as the kind "surface": positions, colours, light-map coordinates and triangles, and nothing else.
    static std::vector<uint8_t> Pack(const MeshData& data);
    ~Mesh() override;

    const MeshData& Data() const { return m_data; }
    // For changes; they show from the next drawing on.
    MeshData& Change();

    const Bounds& GetBounds() const;
    // Around what each joint moves, in its own space.
    std::span<const Bounds> JointBounds() const;
    int PartCount() const { return static_cast<int>(m_data.parts.size()); }

private:
    friend class Painter;

    struct Range {
        size_t begin;
        int count;
    };
    // Brings the part's triangles to OpenGL, and all data after a change. A part below 0 is all of them.
    Range Bind(int part) const;
    void Upload() const;

    MeshData m_data;
    void UpdateBounds() const;

    mutable Bounds m_bounds;
    mutable std::vector<Bounds> m_jointBounds;
    mutable bool m_boundsStale = true;
    mutable bool m_uploadStale = true;
    mutable uint32_t m_vertexArray = 0;
    mutable uint32_t m_buffers[2] = {0, 0}; // vertices, triangles
};

} // namespace engine
