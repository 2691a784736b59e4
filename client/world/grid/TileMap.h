// The ground of a painted place: pictures that lie side by side like tiles. The same camera takes them and shows them,
// from the south and at a slant. It sees all in one size, so the tiles fit together from wherever one looks.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Math.h"

namespace client {

struct TileMap {
    static constexpr Vector2 tile{8, 12}; // on the ground, east and north
    static constexpr Vector3 cameraTurn{45, 0, 0};
    static constexpr float cameraHalfHeight = 5.5f;

    int columns = 0;
    int rows = 0;
    Vector2 offset{0}; // in tiles

    // In the middle of a square, half a tile from the edges where they come closest.
    static TileMap InSquare(int columns, int rows);
    // Of the square, which is the place's map.
    static float SideOf(int columns, int rows);

    // Counted from the south-western one.
    Vector2 MiddleOf(int column, int row) const;

    // Where the camera is that follows somebody but sees nothing beyond the picture. Where the picture is smaller than
    // the view, it is at the eastern or northern end for who stands beyond that, else at the other.
    Vector2 CameraFor(const Vector2& place, float aspect) const;
};

} // namespace client
