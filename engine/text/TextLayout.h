// Where each letter of a text stands: mark-up, lines, fitting into a box. Knows nothing of pixels or the screen.
//
// Mark-up is one stack of codes: `[RRGGBB]` and `[RRGGBBAA]` set a colour, `[b]` bold letters, `[u]` a line below,
// `[url=…]` a link. `[-]` ends the innermost code; `[/b]`, `[/u]` and `[/url]` end the nearest of their kind with all
// that was opened inside it. Stray and unclosed codes do no harm, other brackets are plain text.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Math.h"

namespace engine {

class Font;

enum class TextAlignment { Left, Center, Right };

// What happens to a text that is too long for its box.
enum class TextFit {
    Shrink,     // smaller letters; words break only when they would be too small to be read
    Clamp,      // the end is left out
    GrowHeight, // the box gets as high as it must
    GrowFreely  // the box gets as wide and high as the text; only line breaks in the text break it
};

// How wide letters are that are no font's, in parts of the letter size.
class LetterWidths {
public:
    virtual float Advance(char32_t character) const = 0;

protected:
    ~LetterWidths() = default;
};

struct TextStyle {
    const Font* font = nullptr;           // none: the client's own
    const LetterWidths* widths = nullptr; // instead of the font's
    float size = 20;                      // of the letters; also the height of a line, without the spacing
    Vector2 spacing{0, 0};                // more room between letters and between lines
    TextAlignment alignment = TextAlignment::Left;
    TextFit fit = TextFit::GrowFreely;
    float width = 0; // of the box
    float height = 0;
    int maxLines = 0; // 0: as many as there are
    bool markup = true;
};

// Positions count from the top left corner of the box, or of the text when it has none: x to the right and y up, so
// all y are 0 or below.
struct TextLayout {
    struct Letter {
        char32_t character;
        uint32_t begin; // bytes of the text: with the codes that open right before it
        uint32_t end;
        float advance;  // parts of the letter size
        float x;        // in its line
        uint32_t color; // into `colors`; 0 is the text's own
        uint32_t link;  // into `links`; 0 is none
        bool bold;
        bool underlined;
    };
    struct Line {
        size_t first = 0; // letters
        size_t end = 0;
        float x = 0;
        float width = 0;
    };

    std::vector<Letter> letters;
    std::vector<Line> lines;
    std::vector<Color> colors;
    std::vector<std::string> links;
    Vector2 size{0, 0}; // of the printed text
    float letterSize = 0;
    float lineHeight = 0; // from one line to the next
    float baseline = 0;   // from the top of a line
    size_t shown = 0;     // how many bytes of the text are shown, codes and blanks included
    const Font* font = nullptr;

    // The link under a point; none when there is none.
    const std::string* LinkAt(const Vector2& point) const;

    // Between the letters: where a caret before this byte stands (the top of its line), and back.
    Vector2 CaretAt(size_t byte) const;
    size_t ByteAt(const Vector2& point) const;
};

// Into a layout that may have served before, which saves its memory.
void LayOutText(std::string_view text, const TextStyle& style, TextLayout& layout);
TextLayout LayOutText(std::string_view text, const TextStyle& style);

// How many bytes from the start fit one line of that width: with codes and blanks, at least one character.
size_t FitOneLine(std::string_view text, TextStyle style, float width);

// Whether the text can begin on a line that has only so much room left: no word would be broken there, and no letter
// stick out.
bool FirstWordFits(std::string_view text, const TextStyle& style, float width);

// The same text with line breaks where it wraps at that width.
std::string WrapText(std::string_view text, TextStyle style, float width);

std::string WithoutMarkup(std::string_view text);

} // namespace engine
