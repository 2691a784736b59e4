// One drawing call of a panel: rectangles that share a texture and a material. It is filled only when they change,
// and drawn in every frame by the cameras that see its layer, until it is hidden or gone.
#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Math.h"

namespace engine {

struct BatchVertex {
    Vector3 position;    // in the batch's own space
    Vector2 coordinates; // in the texture, from the bottom left
    uint8_t color[4];    // red, green, blue, opacity
};

// What lies outside is cut off; within `softness` of an edge it fades out.
struct ClipRectangle {
    Vector2 center;
    Vector2 size;
    Vector2 softness{0, 0};

    bool operator==(const ClipRectangle&) const = default;
};

class Batch {
public:
    Batch();
    ~Batch();
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;

    // Four corners for each rectangle, one after the other around it, either way.
    void Fill(std::span<const BatchVertex> corners);
    int RectangleCount() const { return m_rectangles; }

    // All of these may change at any time without a new fill.
    bool visible = true;
    int layer = 0;
    int sortingOrder = 0;
    int renderQueue = 3000;
    Matrix4 toWorld{1};
    std::optional<ClipRectangle> clip; // in the batch's own space
    Ref<Texture> texture;              // none: the material's, or else plain white
    Ref<Material> material;            // none: the usual one for widgets, "UI/Transparent Colored"

private:
    friend class Painter;

    int m_rectangles = 0;
    uint32_t m_vertexArray = 0;
    uint32_t m_buffer = 0;
    size_t m_bufferSize = 0;
};

} // namespace engine
