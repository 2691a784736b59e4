#include "client/world/grid/TileMap.h"

#include <algorithm>

namespace client {

float TileMap::SideOf(int columns, int rows) {
    return std::max(static_cast<float>(columns + 1) * tile.x, static_cast<float>(rows + 1) * tile.y);
}

TileMap TileMap::InSquare(int columns, int rows) {
    float side = SideOf(columns, rows);
    Vector2 spare = Vector2(side) - Vector2(columns + 1, rows + 1) * tile;
    return {columns, rows, spare / (2.0f * tile)};
}

Vector2 TileMap::MiddleOf(int column, int row) const {
    return (Vector2(column + 1, row + 1) + offset) * tile;
}

Vector2 TileMap::CameraFor(const Vector2& place, float aspect) const {
    constexpr float edge = 0.1f, slant = 1.4143f; // at 45 degrees, so much more ground is in view
    Vector2 halfView = cameraHalfHeight * Vector2(aspect, slant) + edge;
    Vector2 from = MiddleOf(0, 0) - tile / 2.0f + halfView;
    Vector2 to = MiddleOf(columns - 1, rows - 1) + tile / 2.0f - halfView;
    auto within = [](float value, float low, float high) { return value > high ? high : std::max(value, low); };
    return {within(place.x, from.x, to.x), within(place.y, from.y, to.y)};
}

} // namespace client
