// The rectangles that show a laid out text on the screen, cut out of the glyph atlas. Sharp at one number of pixels
// for each design unit; the text stands best when its own origin falls on a whole pixel.
#pragma once

#include <vector>

#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

namespace engine {

enum class TextEffect { None, Shadow, Outline };

struct TextLook {
    Color color;
    bool gradient = false; // multiplies the colour, from the top of each line to its bottom
    Color gradientTop;
    Color gradientBottom;
    TextEffect effect = TextEffect::None;
    Color effectColor{0, 0, 0, 1};
    Vector2 effectDistance{1, 1}; // the shadow's way to the right and down; the outline is as wide as x
};

struct TextMesh {
    struct Corner {
        Vector2 position; // like those of the layout
        Vector2 place;    // in the atlas picture, 0 to 1 from its top left corner
        Color color;
    };

    std::vector<Corner> corners; // four for each rectangle: left bottom, left top, right top, right bottom
    GlyphAtlas::Hold hold;
    bool complete = true; // false when the atlas had no room for a letter
};

void FillTextMesh(const TextLayout& layout, const TextLook& look, float pixelsPerUnit, GlyphAtlas& atlas,
                  TextMesh& mesh);

} // namespace engine
