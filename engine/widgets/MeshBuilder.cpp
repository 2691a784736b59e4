/*
 * Turns an area of a widget and its cut of the texture into corners for the mesh, four to a piece.
 * Both rectangles are divided by the same shares, which keeps the picture in step with the area.
 * Slices, tiles and straight parts go through Add, which drops empty pieces; a round part writes
 * its corners itself.
 */
#include "engine/widgets/MeshBuilder.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

Rectangle PlaceInTexture(const AtlasPicture& picture, const Texture& texture) {
    // A texture without a size counts as one pixel, so nothing is divided by zero.
    Vector2 pixel = 1.0f / Vector2(std::max(texture.Width(), 1), std::max(texture.Height(), 1));
    // Pictures count y from the top and meshes from the bottom. In a texture 256 high, a picture
    // at y 10 with height 30 reaches from 216 to 246.
    return {Vector2(picture.x, texture.Height() - picture.y - picture.height) * pixel,
            Vector2(picture.x + picture.width, texture.Height() - picture.y) * pixel};
}

void MeshBuilder::Add(const Rectangle& area, const Rectangle& cut) {
    if (area.high.x <= area.low.x || area.high.y <= area.low.y)
        return;
    // Clockwise from the low left corner.
    for (const Vector2& share : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)})
        m_mesh.push_back({Vector3(area.At(share), 0), cut.At(share), m_color});
}

void MeshBuilder::AddSliced(const Rectangle& area, const Rectangle& cut, const Borders& borders, const Vector2& pixel,
                            bool withCenter) {
    // A widget smaller than its borders shrinks them.
    Vector2 shrink = glm::min(Vector2(1), area.Size() / glm::max(borders.low + borders.high, Vector2(1)));
    // Borders of 20 and 20 in a width of 30 shrink by 0.75 to 15 each. The middle is then empty
    // and Add drops it.
    Vector2 places[4] = {area.low, area.low + borders.low * shrink, area.high - borders.high * shrink, area.high};
    Vector2 coordinates[4] = {cut.low, cut.low + borders.low * pixel, cut.high - borders.high * pixel, cut.high};
    for (int x = 0; x < 3; ++x) {
        for (int y = 0; y < 3; ++y) {
            if (x != 1 || y != 1 || withCenter)
                Add({{places[x].x, places[y].y}, {places[x + 1].x, places[y + 1].y}},
                    {{coordinates[x].x, coordinates[y].y}, {coordinates[x + 1].x, coordinates[y + 1].y}});
        }
    }
}

// Both sides of the tile must be above zero, or the loops don't advance. In a width of 100, tiles
// of 40 start at 0, 40 and 80, and the last shows half of its cut.
void MeshBuilder::AddTiled(const Rectangle& area, const Rectangle& cut, const Vector2& tileSize) {
    for (float y = area.low.y; y < area.high.y; y += tileSize.y) {
        for (float x = area.low.x; x < area.high.x; x += tileSize.x) {
            Vector2 high = glm::min(Vector2(x, y) + tileSize, area.high);
            Vector2 share = (high - Vector2(x, y)) / tileSize;
            Add({{x, y}, high}, {cut.low, cut.At(share)});
        }
    }
}

void MeshBuilder::AddShare(const Rectangle& area, const Rectangle& cut, int axis, float amount, bool fromHigh) {
    // An amount of 0.3 from the high edge runs from 0.7 to 1, and from the low edge from 0 to 0.3.
    // The other axis stays whole.
    Vector2 from(0), to(1);
    (fromHigh ? from : to)[axis] = fromHigh ? 1 - amount : amount;
    Add({area.At(from), area.At(to)}, {cut.At(from), cut.At(to)});
}

void MeshBuilder::AddRound(const Rectangle& area, const Rectangle& cut, float amount, bool counterClockwise) {
    if (amount >= 1)
        return Add(area, cut);
    // The edge of the unit square in a direction from its middle; 0 is up, 1 once around.
    auto edge = [&](float turn) {
        // Dividing by the longer side pushes the direction out to the square's edge: an eighth of
        // a turn gives the corner (1, 1).
        float angle = turn * 2 * std::numbers::pi_v<float>;
        Vector2 way(std::sin(counterClockwise ? -angle : angle), std::cos(angle));
        return way / std::max(std::abs(way.x), std::abs(way.y)) / 2.0f + 0.5f;
    };
    // An eighth never bends around a corner, so two of them and the middle make a corner's rectangle or a part of it.
    for (float turn = 0; turn < amount; turn += 0.25f) {
        // An amount of 0.4 gives a full quarter and then a piece from 0.25 over 0.375 to 0.4.
        float middle = std::min(turn + 0.125f, amount);
        float end = std::min(turn + 0.25f, amount);
        for (const Vector2& share : {Vector2(0.5f), edge(turn), edge(middle), edge(end)})
            m_mesh.push_back({Vector3(area.At(share), 0), cut.At(share), m_color});
    }
}

} // namespace engine
