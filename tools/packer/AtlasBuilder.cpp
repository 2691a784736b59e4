/*
 * Packs pictures into one atlas. BuildAtlas reads each name into an entry, sorts pointers to the
 * entries by height, chooses a width, lets Arrange write the positions and finally has Place copy
 * the pixels. The entries themselves keep the order of the sources, so the same index finds a
 * picture and its place.
 */
#include "tools/packer/AtlasBuilder.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>

namespace tools {

using engine::AtlasPicture;
using engine::Picture;

namespace {

// Place draws one pixel beyond each side, so two neighbours need at least 2 between them.
constexpr int gap = 2; // around each picture

// Name and borders out of "name[left,right,top,bottom]".
AtlasPicture ReadName(const NamedPicture& source) {
    AtlasPicture entry;
    size_t bracket = source.name.find('[');
    entry.name = source.name.substr(0, bracket);
    // Numbers that cannot be read leave their borders as AtlasPicture set them.
    if (bracket != std::string::npos)
        std::sscanf(source.name.c_str() + bracket, "[%d,%d,%d,%d]", &entry.borderLeft, &entry.borderRight,
                    &entry.borderTop, &entry.borderBottom);
    entry.width = source.picture.width;
    entry.height = source.picture.height;
    return entry;
}

void Place(Picture& atlas, const Picture& picture, int left, int top) {
    for (int y = -1; y <= picture.height; ++y) {
        for (int x = -1; x <= picture.width; ++x) {
            // The clamp repeats the outermost pixels around the picture, so smooth scaling at its
            // edge mixes in its own colour and not the empty gap.
            const uint8_t* from = picture.At(std::clamp(x, 0, picture.width - 1), std::clamp(y, 0, picture.height - 1));
            std::memcpy(atlas.At(left + x, top + y), from, 4);
        }
    }
}

// Rows of falling height; gives the height that all need at this width.
int Arrange(std::vector<AtlasPicture*>& order, int width) {
    int x = gap, y = gap, rowHeight = 0;
    for (AtlasPicture* entry : order) {
        // At width 64, a picture of 30 by 20 lies at x 2; the next, 30 by 10, would need 34 + 30 +
        // 2 = 66 and starts a row at y 24, and the height becomes 36.
        if (x + entry->width + gap > width) {
            x = gap;
            y += rowHeight + gap;
            rowHeight = 0;
        }
        entry->x = x;
        entry->y = y;
        x += entry->width + gap;
        rowHeight = std::max(rowHeight, entry->height);
    }
    return y + rowHeight + gap;
}

} // namespace

BuiltAtlas BuildAtlas(std::vector<NamedPicture> sources) {
    BuiltAtlas atlas;
    int widest = 0;
    double area = 0;
    for (const NamedPicture& source : sources) {
        atlas.pictures.push_back(ReadName(source));
        widest = std::max(widest, source.picture.width);
        area += (source.picture.width + gap) * (source.picture.height + gap);
    }
    std::vector<AtlasPicture*> order;
    // The pointers are taken once all entries are in the vector, since its growth would leave them
    // dangling.
    for (AtlasPicture& entry : atlas.pictures)
        order.push_back(&entry);
    // Pictures of equal height keep the order of the sources, so the same input gives the same
    // atlas.
    std::stable_sort(order.begin(), order.end(),
                     [](const AtlasPicture* a, const AtlasPicture* b) { return a->height > b->height; });
    int width = 64;
    // Doubling keeps the width a power of two. The root of the area aims at a square, but the
    // height is whatever the rows need: ten pictures of 62 by 62 have a root of about 202 and get
    // a width of 256, three to a row, and a height of 258.
    while (width < widest + 2 * gap || width < std::sqrt(area))
        width *= 2;
    atlas.picture = Picture(width, Arrange(order, width));
    for (size_t i = 0; i < sources.size(); ++i)
        Place(atlas.picture, sources[i].picture, atlas.pictures[i].x, atlas.pictures[i].y);
    return atlas;
}

} // namespace tools
