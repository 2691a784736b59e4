// Rectangles on the graphics card, four corners each.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

#include "engine/objects/Math.h"

namespace engine {

struct BatchVertex {
    Vector3 position;    // in the batch's own space
    Vector2 coordinates; // in the texture, from the bottom left
    uint8_t color[4];    // red, green, blue, opacity

    void SetColor(const Color& to);
};

class RectangleBuffer {
public:
    RectangleBuffer() = default;
    ~RectangleBuffer();
    RectangleBuffer(const RectangleBuffer&) = delete;
    RectangleBuffer& operator=(const RectangleBuffer&) = delete;

    void Fill(std::span<const BatchVertex> corners);
    int Count() const { return m_count; }

    void Draw() const;

    // Gives back what all of them share, before the display closes.
    static void Close();

private:
    int m_count = 0;
    uint32_t m_vertexArray = 0;
    uint32_t m_buffer = 0;
    size_t m_size = 0; // of the buffer, in corners
};

} // namespace engine
