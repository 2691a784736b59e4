// Takes the pictures of a painted place.
#pragma once

#include "tools/places/PlaceBuilder.h"

namespace tools {

// Tile by tile, with the camera through which players see them. What only the pictures show then leaves the place: its
// scene keeps the ground on which one walks, and the light on figures. Throws a PlaceError where nothing can be drawn.
void PaintTiles(BuiltPlace& place, const std::filesystem::path& content, PlaceCache& cache);

} // namespace tools
