/*
 * Holds a mesh's data in memory and derives from it, when needed, the boxes and the OpenGL
 * buffers. `Change` marks both as stale; the next question for bounds renews the boxes, and the
 * next `Bind` the buffers. The derived members are mutable because asking and drawing work on a
 * const mesh. `Bind` leaves the vertex array bound and tells which range of the index buffer to
 * draw.
 */
#include "engine/graphics/meshes/Mesh.h"

#include <cstring>

#include <GLES3/gl3.h>

#include "engine/graphics/Display.h"

namespace engine {

Owned<Mesh> Mesh::Make(MeshData data) {
    Owned<Mesh> mesh(new Mesh);
    mesh->m_data = std::move(data);
    return mesh;
}

Mesh::~Mesh() {
    if (!m_vertexArray || !Display::Draws())
        return;
    glDeleteBuffers(2, m_buffers);
    glDeleteVertexArrays(1, &m_vertexArray);
}

MeshData& Mesh::Change() {
    // The marks are set now, not when the data is written. Call this again for each round of
    // changes: writing through a reference kept from before the last drawing or bounds query goes
    // unnoticed.
    m_boundsStale = true;
    m_uploadStale = true;
    return m_data;
}

void Mesh::UpdateBounds() const {
    m_boundsStale = false;
    m_bounds = {};
    for (const Vector3& position : m_data.positions)
        m_bounds.Add(position);
    m_jointBounds.assign(m_data.meshToJoint.size(), {});
    size_t count = std::min({m_data.positions.size(), m_data.joints.size(), m_data.weights.size()});
    for (size_t i = 0; i < count; ++i) {
        for (int n = 0; n < 4; ++n) {
            size_t joint = m_data.joints[i][n];
            // A weight of 0 doesn't move the vertex, so it must not widen that joint's box. The
            // position is taken into the joint's space, so a renderer can place the box with the
            // joint's matrix alone.
            if (m_data.weights[i][n] > 0 && joint < m_jointBounds.size())
                m_jointBounds[joint].Add(m_data.meshToJoint[joint] * Vector4(m_data.positions[i], 1));
        }
    }
}

const Bounds& Mesh::GetBounds() const {
    if (m_boundsStale)
        UpdateBounds();
    return m_bounds;
}

std::span<const Bounds> Mesh::JointBounds() const {
    if (m_boundsStale)
        UpdateBounds();
    return m_jointBounds;
}

void Mesh::Upload() const {
    if (!m_vertexArray) {
        glGenVertexArrays(1, &m_vertexArray);
        glGenBuffers(2, m_buffers);
    }
    glBindVertexArray(m_vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, m_buffers[0]);
    // Vertex after vertex, so that all meshes with the same lists have them at the same places: some drivers compile
    // every shader anew for each arrangement. A list that does not reach over all vertices is left out.
    size_t count = m_data.positions.size();
    size_t stride = 0;
    // Runs through the lists twice in the same order: first to learn the stride, then to copy, as
    // each vertex's offset needs the full stride. Positions, normals and coordinates alone lie at
    // 0, 12 and 24, with a stride of 32.
    auto visit = [&](auto&& use) {
        size_t place = 0;
        auto list = [&]<class T>(GLuint attribute, const std::vector<T>& values, GLint numbers, GLenum type) {
            if (values.size() != count)
                return glDisableVertexAttribArray(attribute);
            use(attribute, values, numbers, type, place);
            place += sizeof(T);
        };
        list(0, m_data.positions, 3, GL_FLOAT);
        list(1, m_data.normals, 3, GL_FLOAT);
        list(2, m_data.coordinates, 2, GL_FLOAT);
        list(3, m_data.colors, 4, GL_FLOAT);
        list(4, m_data.lightMapCoordinates, 2, GL_FLOAT);
        list(5, m_data.joints, 4, GL_UNSIGNED_BYTE);
        list(6, m_data.weights, 4, GL_FLOAT);
        stride = place;
    };
    visit([](auto&&...) {});
    std::vector<uint8_t> vertices(count * stride);
    visit([&](GLuint attribute, const auto& values, GLint numbers, GLenum type, size_t place) {
        for (size_t i = 0; i < count; ++i)
            std::memcpy(&vertices[i * stride + place], &values[i], sizeof(values[i]));
        glEnableVertexAttribArray(attribute);
        glVertexAttribPointer(attribute, numbers, type, GL_FALSE, static_cast<GLsizei>(stride),
                              reinterpret_cast<const void*>(place));
    });
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size()), vertices.data(), GL_STATIC_DRAW);

    std::vector<uint32_t> triangles;
    for (const MeshData::Part& part : m_data.parts) {
        // In a mesh with vertices, an index beyond the last becomes 0 instead of reaching past the
        // buffer.
        for (uint32_t index : part.indices)
            triangles.push_back(index < count ? index : 0);
    }
    // The vertex array remembers this binding, so it must be bound at this point; later `Bind`
    // needs nothing but the array.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(triangles.size() * sizeof(uint32_t)),
                 triangles.data(), GL_STATIC_DRAW);
    m_uploadStale = false;
}

Mesh::Range Mesh::Bind(int part) const {
    if (m_uploadStale)
        Upload();
    else
        glBindVertexArray(m_vertexArray);
    if (part < 0) {
        size_t all = 0;
        for (const MeshData::Part& one : m_data.parts)
            all += one.indices.size();
        return {0, static_cast<int>(all)};
    }
    // Counts indices, not bytes. With parts of 300, 60 and 90 indices, part 2 gives a begin of 360
    // and a count of 90. The part must be below `PartCount()`.
    size_t begin = 0;
    for (int i = 0; i < part; ++i)
        begin += m_data.parts[static_cast<size_t>(i)].indices.size();
    return {begin, static_cast<int>(m_data.parts[static_cast<size_t>(part)].indices.size())};
}

DESCRIBE(Mesh) {
    self.Property<&Self::PartCount>("partCount");
}

} // namespace engine
