#include "engine/text/GlyphAtlas.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {

namespace {

// Blank pixels after each letter, so that none bleeds into its neighbour when it is drawn scaled.
constexpr int gap = 1;
constexpr int solidSize = 4;

// Letters of similar height share a band.
int BandHeight(int height) {
    return (height + gap + 3) / 4 * 4;
}

} // namespace

void GlyphAtlas::Hold::Add(const Place& place) {
    if (!place.band || std::find(m_bands.begin(), m_bands.end(), place.band) != m_bands.end())
        return;
    ++place.band->holds;
    m_bands.push_back(place.band);
}

void GlyphAtlas::Hold::Release() {
    for (Band* band : m_bands)
        --band->holds;
    m_bands.clear();
}

size_t GlyphAtlas::GlyphHash::operator()(const Glyph& glyph) const {
    uint64_t bits = glyph.character | uint64_t(glyph.pixelSize) << 21 | uint64_t(glyph.shift) << 37 |
                    uint64_t(glyph.outline) << 40 | uint64_t(glyph.bold) << 48;
    bits ^= reinterpret_cast<uintptr_t>(glyph.font) << 13;
    return (bits ^ bits >> 29) * 0x9E3779B97F4A7C15ull >> 7;
}

GlyphAtlas::GlyphAtlas(int size) : m_size(size), m_pixels(static_cast<size_t>(size) * static_cast<size_t>(size)) {
    Band& solid = m_bands.emplace_back();
    solid.height = solidSize + gap;
    solid.free = false;
    solid.holds = 1;
    solid.used = size;
    Band& rest = m_bands.emplace_back();
    rest.y = solid.height;
    rest.height = size - rest.y;
    GlyphPicture block{solidSize, solidSize, 0, 0, std::vector<uint8_t>(solidSize * solidSize, 255)};
    Paint(block, 0, 0);
}

const GlyphAtlas::Place* GlyphAtlas::Find(const Glyph& glyph) {
    auto known = m_places.find(glyph);
    if (known != m_places.end()) {
        if (known->second.band)
            known->second.band->lastUse = ++m_useCount;
        return &known->second;
    }
    GlyphPicture picture = glyph.font->Draw(glyph.character, glyph.bold, glyph.pixelSize,
                                            static_cast<float>(glyph.shift) / 4, static_cast<float>(glyph.outline) / 4);
    Place place{{0, 0, picture.width, picture.height}, picture.left, picture.top, nullptr};
    if (!place.area.IsEmpty()) {
        place.band = FindRoom(picture.width, picture.height);
        if (!place.band) {
            if (!std::exchange(m_fullReported, true))
                LogWarning("The screen shows more different letters than the glyph atlas can hold");
            return nullptr;
        }
        place.area.x = place.band->used;
        place.area.y = place.band->y;
        place.band->used += picture.width + gap;
        place.band->lastUse = ++m_useCount;
        place.band->glyphs.push_back(glyph);
        Paint(picture, place.area.x, place.area.y);
    }
    return &m_places.emplace(glyph, place).first->second;
}

GlyphAtlas::Band* GlyphAtlas::FindRoom(int width, int height) {
    int wanted = BandHeight(height);
    if (width + gap > m_size || wanted > m_size)
        return nullptr;
    // A band up to a quarter too high is still better than a new one.
    Band* best = nullptr;
    for (Band& band : m_bands) {
        bool fits = !band.free && band.height >= wanted && band.height <= wanted + wanted / 4 + 4 &&
                    band.used + width + gap <= m_size;
        if (fits && (!best || band.height < best->height))
            best = &band;
    }
    while (!best) {
        best = TakeFreeBand(wanted);
        if (!best && !DropOldestBand())
            return nullptr;
    }
    return best;
}

GlyphAtlas::Band* GlyphAtlas::TakeFreeBand(int height) {
    auto best = m_bands.end();
    for (auto band = m_bands.begin(); band != m_bands.end(); ++band) {
        if (band->free && band->height >= height && (best == m_bands.end() || band->height < best->height))
            best = band;
    }
    if (best == m_bands.end())
        return nullptr;
    if (best->height > height) {
        Band rest;
        rest.y = best->y + height;
        rest.height = best->height - height;
        m_bands.insert(std::next(best), rest);
        best->height = height;
    }
    best->free = false;
    return &*best;
}

bool GlyphAtlas::DropOldestBand() {
    auto oldest = m_bands.end();
    for (auto band = m_bands.begin(); band != m_bands.end(); ++band) {
        if (!band->free && band->holds == 0 && (oldest == m_bands.end() || band->lastUse < oldest->lastUse))
            oldest = band;
    }
    if (oldest == m_bands.end())
        return false;
    for (const Glyph& glyph : oldest->glyphs)
        m_places.erase(glyph);
    oldest->glyphs.clear();
    oldest->used = 0;
    oldest->free = true;
    auto next = std::next(oldest);
    if (next != m_bands.end() && next->free) {
        oldest->height += next->height;
        m_bands.erase(next);
    }
    if (oldest != m_bands.begin() && std::prev(oldest)->free) {
        std::prev(oldest)->height += oldest->height;
        m_bands.erase(oldest);
    }
    m_fullReported = false;
    return true;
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
