#include "engine/graphics/RectangleBuffer.h"

#include <algorithm>
#include <vector>

#include <GLES3/gl3.h>

#include "engine/graphics/Display.h"

namespace engine {

namespace {

// The triangles of rectangles, the same for all of them.
GLuint g_triangles = 0;
size_t g_triangleCount = 0;

// Binds the triangles of at least so many rectangles to the current vertex array.
void BindTriangles(size_t rectangles) {
    if (!g_triangles)
        glGenBuffers(1, &g_triangles);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, g_triangles);
    if (rectangles * 2 <= g_triangleCount)
        return;
    g_triangleCount = std::max<size_t>(4096, rectangles * 2) * 2;
    std::vector<uint32_t> indices;
    indices.reserve(g_triangleCount * 3);
    for (uint32_t first = 0; indices.size() < g_triangleCount * 3; first += 4)
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
}

void DescribeCorners() {
    auto place = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    constexpr GLsizei size = sizeof(BatchVertex);
    for (GLuint attribute : {0u, 2u, 3u})
        glEnableVertexAttribArray(attribute);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, size, place(offsetof(BatchVertex, position)));
    glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, size, place(offsetof(BatchVertex, coordinates)));
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, place(offsetof(BatchVertex, color)));
}

} // namespace

void BatchVertex::SetColor(const Color& to) {
    const float values[] = {to.r, to.g, to.b, to.a};
    for (size_t i = 0; i < 4; ++i)
        color[i] = static_cast<uint8_t>(std::clamp(values[i], 0.0f, 1.0f) * 255 + 0.5f);
}

RectangleBuffer::~RectangleBuffer() {
    if (!m_buffer || !Display::Draws())
        return;
    glDeleteBuffers(1, &m_buffer);
    glDeleteVertexArrays(1, &m_vertexArray);
}

void RectangleBuffer::Fill(std::span<const BatchVertex> corners) {
    m_count = static_cast<int>(corners.size() / 4);
    if (!m_count || !Display::Draws())
        return;
    if (!m_buffer) {
        glGenBuffers(1, &m_buffer);
        glGenVertexArrays(1, &m_vertexArray);
        glBindVertexArray(m_vertexArray);
        glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
        DescribeCorners();
    }
    glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
    // New room each time, so that nobody waits for a drawing call that still reads the old one.
    m_size = corners.size() <= m_size && m_size <= corners.size() * 4 ? m_size : corners.size() + corners.size() / 4;
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_size * sizeof(BatchVertex)), nullptr, GL_DYNAMIC_DRAW);
    glBufferSubData(GL_ARRAY_BUFFER, 0, static_cast<GLsizeiptr>(corners.size_bytes()), corners.data());
}

void RectangleBuffer::Draw() const {
    glBindVertexArray(m_vertexArray);
    BindTriangles(static_cast<size_t>(m_count));
    glDrawElements(GL_TRIANGLES, m_count * 6, GL_UNSIGNED_INT, nullptr);
}

void RectangleBuffer::Close() {
    glDeleteBuffers(1, &g_triangles);
    g_triangles = 0;
    g_triangleCount = 0;
}

} // namespace engine
