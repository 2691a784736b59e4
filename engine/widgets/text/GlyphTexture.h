// The glyph atlas of all labels, and its picture on the graphics card.
#pragma once

#include "engine/graphics/textures/Texture.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {

class GlyphTexture {
public:
    static GlyphAtlas& GetAtlas();
    static Texture& GetTexture();

    // After all texts of a frame are filled.
    static void Upload();
};

} // namespace engine
