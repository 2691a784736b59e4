// Where one can walk in a place.
#pragma once

#include "client/world/grid/WalkGrid.h"
#include "tools/places/Land.h"
#include "tools/places/Light.h"

namespace tools {

// Something that may stand in the way.
struct Barrier {
    const Standing* thing;
    float foot; // the height of the ground where it stands
};

// Throws a PlaceError when nobody can stand in the middle, where players arrive.
client::WalkGrid MakeWalkGrid(const PlaceText& place, const Heights& heights, const Land& land,
                              const std::vector<Barrier>& barriers);

// Painted ground is as level as its picture.
inline float WalkHeightAt(const PlaceText& place, const Heights& heights, float x, float z) {
    return place.painting ? 0 : heights.At(x, z);
}

} // namespace tools
