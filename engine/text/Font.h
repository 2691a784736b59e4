// A typeface of the device in regular and bold, with the letters of every language that the client speaks.
// Widths are fractions of the letter size and don't depend on the screen, so that a text breaks alike everywhere.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A letter drawn for pixels: how much of each is covered, row by row from the top.
struct GlyphPicture {
    int width = 0;
    int height = 0;
    int left = 0; // from the pen to the picture's left edge
    int top = 0;  // from the baseline up to the picture's top edge
    std::vector<uint8_t> coverage;
};

class Font {
public:
    // By family name, as the device knows it; an unknown one gets the nearest that is there. Empty is the
    // client's own choice. The font lives until the program ends.
    static const Font& Find(std::string_view family = {});

    ~Font();

    float Advance(char32_t character, bool bold) const {
        const std::vector<float>& known = m_advances[bold];
        if (character < known.size() && known[character] >= 0)
            return known[character];
        return LoadAdvance(character, bold);
    }

    // From the top of a line to the letters' base. A line is as high as the letter size.
    float Baseline() const { return m_baseline; }

    // `shift` moves the letter right by a part of a pixel; `outline` makes it that many pixels fatter all around.
    GlyphPicture Draw(char32_t character, bool bold, float pixelSize, float shift, float outline) const;

private:
    struct Face;

    explicit Font(std::string_view family);

    float LoadAdvance(char32_t character, bool bold) const;
    // The face that has this letter: the font's own, or another of the device.
    Face& FaceFor(char32_t character, bool bold) const;

    std::string m_family;
    std::unique_ptr<Face> m_faces[2]; // regular, bold
    mutable std::vector<std::unique_ptr<Face>> m_otherFaces;
    mutable std::vector<float> m_advances[2]; // below 0: not asked for yet
    float m_baseline = 0.88f;
};

} // namespace engine
