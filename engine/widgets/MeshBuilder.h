// Adds the rectangles of a picture to a widget's mesh: whole, sliced, tiled or partly.
#pragma once

#include "engine/widgets/Atlas.h"
#include "engine/widgets/Widget.h"

namespace engine {

struct Rectangle {
    Vector2 low, high;

    Vector2 Size() const { return high - low; }
    // The point at a share of the width and height.
    Vector2 At(const Vector2& share) const { return low + Size() * share; }

    bool operator==(const Rectangle&) const = default;
};

// Where a picture lies in its texture, in the coordinates of meshes.
Rectangle PlaceInTexture(const AtlasPicture& picture, const Texture& texture);

// Of a sliced picture, in design pixels: left and bottom, right and top.
struct Borders {
    Vector2 low, high;
};

class MeshBuilder {
public:
    MeshBuilder(WidgetMesh& mesh, const Color& color) : m_mesh(mesh), m_color(color) {}

    void Add(const Rectangle& area, const Rectangle& cut);
    // `pixel` is the size of one in texture coordinates.
    void AddSliced(const Rectangle& area, const Rectangle& cut, const Borders& borders, const Vector2& pixel,
                   bool withCenter);
    void AddTiled(const Rectangle& area, const Rectangle& cut, const Vector2& tileSize);
    // From the low edge of an axis, or from the high one.
    void AddShare(const Rectangle& area, const Rectangle& cut, int axis, float amount, bool fromHigh);
    // Clockwise from the top, or the other way.
    void AddRound(const Rectangle& area, const Rectangle& cut, float amount, bool counterClockwise);

private:
    WidgetMesh& m_mesh;
    Color m_color;
};

} // namespace engine
