/*
 * Packs coverage bytes of letters into one square picture, which is cut into columns, these into
 * bands, and the bands into gaps. Find looks a letter up or draws it, then TakeRoom picks a spot
 * and Paint copies it there. TakeRoom tries the gaps of open bands, then a free band, and only
 * then drops letters that aren't held. Places point at bands and holds at places, so neither may
 * move in memory: a list and a node-based map see to that.
 */
#include "engine/text/GlyphAtlas.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {

namespace {

// Blank pixels after each letter, so that none bleeds into its neighbour when it is drawn scaled.
constexpr int gap = 1;
// SolidSpot reads at pixel 2, the middle of this block, so blending with neighbouring pixels still
// gives full coverage.
constexpr int solidSize = 4;
constexpr int widestColumn = 512;

// Letters of similar height share a band.
int BandHeight(int height) {
    // Counts the blank pixel and rounds up to a multiple of 4: heights of 20 to 23 give 24, and 24
    // gives 28.
    return (height + gap + 3) / 4 * 4;
}

} // namespace

void GlyphAtlas::Hold::Add(const Place& place) {
    if (!place.band)
        return;
    // A letter that stands twice in a text counts twice, and Release takes back as many.
    ++place.holds;
    m_places.push_back(&place);
}

// This writes to the places, so the atlas must outlive every hold that still has letters.
void GlyphAtlas::Hold::Release() {
    for (const Place* place : m_places)
        --place->holds;
    m_places.clear();
}

size_t GlyphAtlas::GlyphHash::operator()(const Glyph& glyph) const {
    // The fields keep apart while the character is below 2^21 and the shift below 8. An overlap
    // would only cost time, since the map compares whole glyphs.
    uint64_t bits = glyph.character | uint64_t(glyph.pixelSize) << 21 | uint64_t(glyph.shift) << 37 |
                    uint64_t(glyph.outline) << 40 | uint64_t(glyph.bold) << 48;
    bits ^= reinterpret_cast<uintptr_t>(glyph.font) << 13;
    return (bits ^ bits >> 29) * 0x9E3779B97F4A7C15ull >> 7;
}

GlyphAtlas::GlyphAtlas(int size)
    : m_size(size), m_pixels(static_cast<size_t>(size) * static_cast<size_t>(size)),
      m_columnWidth(std::min(size, widestColumn)) {
    // A size of 2048 gives four columns of 512. At the right edge, a rest narrower than a column
    // stays unused.
    for (int x = 0; x + m_columnWidth <= size; x += m_columnWidth)
        m_columns.push_back({x, {Band{0, size, true, {}}}});
    Band& first = m_columns[0].bands.front();
    // The solid block lies above the first band, so no letter can be put over it.
    first.y = solidSize + gap;
    first.height -= first.y;
    GlyphPicture block{solidSize, solidSize, 0, 0, std::vector<uint8_t>(solidSize * solidSize, 255)};
    Paint(block, 0, 0);
}

const GlyphAtlas::Place* GlyphAtlas::Find(const Glyph& glyph) {
    auto known = m_places.find(glyph);
    if (known != m_places.end()) {
        known->second.lastUse = ++m_useCount;
        return &known->second;
    }
    GlyphPicture picture = glyph.font->Draw(glyph.character, glyph.bold, glyph.pixelSize,
                                            static_cast<float>(glyph.shift) / 4, static_cast<float>(glyph.outline) / 4);
    // A letter without pixels keeps the null band: it takes no room and is never dropped.
    Place place{{0, 0, picture.width, picture.height}, picture.left, picture.top, nullptr, ++m_useCount};
    if (!place.area.IsEmpty()) {
        if (!TakeRoom(place)) {
            if (!std::exchange(m_fullReported, true))
                LogWarning("The screen shows more different letters than the glyph atlas can hold");
            return nullptr;
        }
        Paint(picture, place.area.x, place.area.y);
    }
    return &m_places.emplace(glyph, place).first->second;
}

// --- Room ---

bool GlyphAtlas::TakeRoom(Place& place) {
    int width = place.area.width + gap;
    int height = BandHeight(place.area.height);
    // Without this check, a letter too big for the atlas would first drive out all that isn't
    // held.
    if (width > m_columnWidth || height > m_size)
        return false;
    do {
        if (TakeGap(place, width, height) || (OpenBand(height) && TakeGap(place, width, height)))
            return true;
    } while (DropOldLetters());
    return false;
}

bool GlyphAtlas::TakeGap(Place& place, int width, int height) {
    // A band up to a quarter too high is still better than a new one.
    int highest = height + height / 4 + 4;
    Band* best = nullptr;
    size_t bestGap = 0;
    for (Column& column : m_columns) {
        for (Band& band : column.bands) {
            // For a height of 24 the limit starts at 34; after the first find, only a lower band
            // can replace it.
            if (band.free || band.height < height || band.height > (best ? best->height - 1 : highest))
                continue;
            auto found = std::find_if(band.gaps.begin(), band.gaps.end(), [=](Gap g) { return g.width >= width; });
            if (found == band.gaps.end())
                continue;
            best = &band;
            bestGap = static_cast<size_t>(found - band.gaps.begin());
        }
    }
    if (!best)
        return false;
    Gap& taken = best->gaps[bestGap];
    place.band = best;
    place.area.x = taken.x;
    place.area.y = best->y;
    taken.x += width;
    taken.width -= width;
    if (taken.width == 0)
        best->gaps.erase(best->gaps.begin() + static_cast<ptrdiff_t>(bestGap));
    return true;
}

bool GlyphAtlas::OpenBand(int height) {
    Column* column = nullptr;
    std::list<Band>::iterator best;
    for (Column& one : m_columns) {
        for (auto band = one.bands.begin(); band != one.bands.end(); ++band) {
            if (!band->free || band->height < height || (column && band->height >= best->height))
                continue;
            column = &one;
            best = band;
        }
    }
    if (!column)
        return false;
    if (best->height > height) {
        // The rest becomes a free band right below, so that the column's bands still touch, as
        // JoinFreeBands needs.
        column->bands.insert(std::next(best), Band{best->y + height, best->height - height, true, {}});
        best->height = height;
    }
    best->free = false;
    best->gaps = {{column->x, m_columnWidth}};
    return true;
}

bool GlyphAtlas::DropOldLetters() {
    // Many at once, since looking for them takes longer than dropping them.
    constexpr size_t fewest = 64;
    using Known = decltype(m_places)::iterator;
    std::vector<Known> unused;
    for (Known known = m_places.begin(); known != m_places.end(); ++known) {
        if (known->second.band && known->second.holds == 0)
            unused.push_back(known);
    }
    if (unused.empty())
        return false;
    // Half of them, but 64 or all if that is more than half: 30 give 30, 100 give 64, 200 give
    // 100.
    size_t count = std::min(unused.size(), std::max(unused.size() / 2, fewest));
    std::nth_element(unused.begin(), unused.begin() + static_cast<ptrdiff_t>(count - 1), unused.end(),
                     [](Known a, Known b) { return a->second.lastUse < b->second.lastUse; });
    for (size_t i = 0; i < count; ++i) {
        GiveBack(unused[i]->second);
        m_places.erase(unused[i]);
    }
    JoinFreeBands();
    m_fullReported = false;
    return true;
}

void GlyphAtlas::GiveBack(const Place& place) {
    std::vector<Gap>& gaps = place.band->gaps;
    // The blank pixel goes back too, or neighbouring gaps would never touch. With gaps at 0 to 10
    // and 30 to 512, a letter's 10 to 30 joins both into one of 512, and the band is free.
    Gap given{place.area.x, place.area.width + gap};
    auto next = std::find_if(gaps.begin(), gaps.end(), [&](const Gap& other) { return other.x > given.x; });
    if (next != gaps.end() && next->x == given.x + given.width) {
        given.width += next->width;
        next = gaps.erase(next);
    }
    if (next != gaps.begin() && std::prev(next)->x + std::prev(next)->width == given.x)
        std::prev(next)->width += given.width;
    else
        gaps.insert(next, given);
    place.band->free = gaps[0].width == m_columnWidth;
}

void GlyphAtlas::JoinFreeBands() {
    for (Column& column : m_columns) {
        for (auto band = column.bands.begin(); band != column.bands.end(); ++band) {
            // A free band has no letters left, so no place points at the one that is erased.
            for (auto next = std::next(band); band->free && next != column.bands.end() && next->free;) {
                band->height += next->height;
                next = column.bands.erase(next);
            }
        }
    }
}

void GlyphAtlas::Paint(const GlyphPicture& picture, int x, int y) {
    // The blank edge is painted too: the place may have belonged to another letter.
    int width = std::min(picture.width + gap, m_size - x);
    int height = std::min(picture.height + gap, m_size - y);
    for (int row = 0; row < height; ++row) {
        uint8_t* target = &m_pixels[static_cast<size_t>((y + row) * m_size + x)];
        std::fill_n(target, width, uint8_t(0));
        if (row < picture.height)
            std::copy_n(&picture.coverage[static_cast<size_t>(row * picture.width)], picture.width, target);
    }
    if (m_changes.IsEmpty()) {
        m_changes = {x, y, width, height};
        return;
    }
    // The far edges are worked out before x and y move, since they depend on the old ones.
    int right = std::max(m_changes.x + m_changes.width, x + width);
    int bottom = std::max(m_changes.y + m_changes.height, y + height);
    m_changes.x = std::min(m_changes.x, x);
    m_changes.y = std::min(m_changes.y, y);
    m_changes.width = right - m_changes.x;
    m_changes.height = bottom - m_changes.y;
}

PixelArea GlyphAtlas::TakeChanges() {
    return std::exchange(m_changes, {});
}

} // namespace engine
