// Drawn letters, packed side by side into one picture for the screen. It has a fixed size: when it is full, letters
// that no text on the screen uses make room for new ones. A text holds its letters for as long as it is drawn, so
// none ever shows a wrong one; what finds no room stays blank.
#pragma once

#include <cstdint>
#include <list>
#include <span>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/objects/Math.h"
#include "engine/text/Font.h"

namespace engine {

struct Glyph {
    const Font* font = nullptr;
    char32_t character = 0;
    uint16_t pixelSize = 0;
    uint8_t shift = 0;   // right by so many quarters of a pixel
    uint8_t outline = 0; // fatter by so many quarters of a pixel
    bool bold = false;

    bool operator==(const Glyph&) const = default;
};

// Pixels of the atlas picture, from its top left corner.
struct PixelArea {
    int x = 0, y = 0, width = 0, height = 0;

    bool IsEmpty() const { return width == 0 || height == 0; }
};

class GlyphAtlas {
    struct Band;

public:
    // Where a letter stands in the picture, and where it is drawn from the pen.
    struct Place {
        PixelArea area;
        int left = 0;
        int top = 0;
        Band* band = nullptr; // none for letters without a picture, as blanks
        uint64_t lastUse = 0;
        mutable int holds = 0; // by texts on the screen
    };

    // What keeps the letters of one text in their places.
    class Hold {
    public:
        Hold() = default;
        ~Hold() { Release(); }
        Hold(Hold&& other) noexcept : m_places(std::exchange(other.m_places, {})) {}
        Hold& operator=(Hold&& other) noexcept {
            std::swap(m_places, other.m_places);
            return *this;
        }

        void Add(const Place& place);
        void Release();

    private:
        std::vector<const Place*> m_places; // once for each letter
    };

    explicit GlyphAtlas(int size = 2048);
    GlyphAtlas(const GlyphAtlas&) = delete;
    GlyphAtlas& operator=(const GlyphAtlas&) = delete;

    // The letter's place, drawn now if it is new; none when there is no room. It is safe until the next call
    // unless it is held.
    const Place* Find(const Glyph& glyph);

    // A fully covered spot, for lines.
    Vector2 SolidSpot() const { return Vector2(2.0f / static_cast<float>(m_size)); }

    int Size() const { return m_size; }
    std::span<const uint8_t> Pixels() const { return m_pixels; }
    // What has changed since the last call, for whoever keeps the picture on the graphics device.
    PixelArea TakeChanges();

    size_t GlyphCount() const { return m_places.size(); }

private:
    struct Gap {
        int x = 0;
        int width = 0;
    };
    // A stripe of a column for letters of about one height.
    struct Band {
        int y = 0;
        int height = 0;
        bool free = true;      // for letters of any height
        std::vector<Gap> gaps; // between the letters, from left to right
    };
    // Short stripes are sooner empty again, and can then serve other heights.
    struct Column {
        int x = 0;
        std::list<Band> bands; // from top to bottom, without gaps
    };
    struct GlyphHash {
        size_t operator()(const Glyph& glyph) const;
    };

    // False when there is no room for the picture, whatever is dropped.
    bool TakeRoom(Place& place);
    bool TakeGap(Place& place, int width, int height);
    bool OpenBand(int height);
    // Drops letters that no text holds, those first that nobody has needed for the longest time; false when there are
    // none.
    bool DropOldLetters();
    void GiveBack(const Place& place);
    void JoinFreeBands();
    void Paint(const GlyphPicture& picture, int x, int y);

    int m_size;
    std::vector<uint8_t> m_pixels;
    int m_columnWidth;
    std::vector<Column> m_columns;
    std::unordered_map<Glyph, Place, GlyphHash> m_places;
    PixelArea m_changes;
    uint64_t m_useCount = 0;
    bool m_fullReported = false;
};

} // namespace engine
