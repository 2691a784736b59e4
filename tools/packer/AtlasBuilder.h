// Puts many small pictures into one, for an atlas.
#pragma once

#include <string>
#include <vector>

#include "engine/readers/Picture.h"
#include "engine/widgets/Atlas.h"

namespace tools {

struct NamedPicture {
    std::string name; // "panel[8,8,8,8]" has borders: left, right, top, bottom
    engine::Picture picture;
};

struct BuiltAtlas {
    engine::Picture picture;
    std::vector<engine::AtlasPicture> pictures;
};

// Neighbours keep a distance, and edges are repeated into it, so that smooth drawing never mixes two pictures.
BuiltAtlas BuildAtlas(std::vector<NamedPicture> pictures);

} // namespace tools
