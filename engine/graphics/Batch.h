// One drawing call of a panel: rectangles that share a texture and a material. It is filled only when they change,
// and drawn in every frame by the cameras that see its layer, until it is hidden or gone.
#pragma once

#include <optional>
#include <span>

#include "engine/graphics/Drawing.h"
#include "engine/graphics/materials/Material.h"
#include "engine/graphics/RectangleBuffer.h"
#include "engine/graphics/textures/Texture.h"

namespace engine {

// What lies outside is cut off; within `softness` of an edge it fades out.
struct ClipRectangle {
    Vector2 center;
    Vector2 size;
    Vector2 softness{0, 0};

    bool operator==(const ClipRectangle&) const = default;
};

class Batch final : public Drawable {
public:
    Batch();

    // Four corners for each rectangle, one after the other around it, either way.
    void Fill(std::span<const BatchVertex> corners) { m_rectangles.Fill(corners); }
    int RectangleCount() const { return m_rectangles.Count(); }

    // All of these may change at any time without a new fill.
    bool visible = true;
    int layer = 0;
    int sortingOrder = 0;
    int renderQueue = 3000;
    float alpha = 1; // of the whole
    Matrix4 toWorld{1};
    std::optional<ClipRectangle> clip; // in the batch's own space
    Ref<Texture> texture;              // none: the material's, or else plain white
    Ref<Material> material;            // none: the usual one for widgets, "UI/Transparent Colored"

    void Collect(const View& view, std::vector<DrawCall>& calls) override;
    void Draw(Painter& painter, const DrawCall& call) override;
    int DrawLayer() const override { return layer; }

private:
    friend class Painter;

    RectangleBuffer m_rectangles;
};

} // namespace engine
