/*
 * Turns a text into placed letters and lines, and answers questions about them. LayOutText sets
 * the font, ReadLetters takes out the codes and notes the look, bytes and relative width of the
 * letters, and BreakLines gives them positions and cuts the lines; shrinking repeats only this
 * last step. Lines without room are then left out and the others aligned. LinkAt, CaretAt and
 * ByteAt read the finished layout, where y is 0 at the top and falls with each line. FitOneLine
 * and FirstWordFits read little more than the first line.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Unicode.h"
#include "engine/text/Font.h"
#include "engine/text/PlainText.h"

namespace engine {

namespace {

// Sums of widths may miss a whole number by a hair.
constexpr float tolerance = 0.01f;

// The values are indices into MarkupStack's m_count, which needs an element for each.
enum class CodeKind { Color, Bold, Underline, Link };

struct Code {
    enum Action { Open, CloseInnermost, Close } action = Open;
    CodeKind kind = CodeKind::Color;
    Color color;
    std::string_view link;
    size_t length = 0; // 0: plain text
};

int HexDigit(char c) {
    if (c >= '0' && c <= '9')
        return c - '0';
    c = static_cast<char>(c | 0x20);
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}

// The text stands right at an opening bracket.
Code ReadCode(std::string_view text) {
    struct Word {
        std::string_view text;
        Code::Action action;
        CodeKind kind;
    };
    static constexpr Word words[] = {
        {"[-]", Code::CloseInnermost, CodeKind::Color}, {"[b]", Code::Open, CodeKind::Bold},
        {"[/b]", Code::Close, CodeKind::Bold},          {"[u]", Code::Open, CodeKind::Underline},
        {"[/u]", Code::Close, CodeKind::Underline},     {"[/url]", Code::Close, CodeKind::Link},
    };
    Code code;
    for (const Word& word : words) {
        if (text.starts_with(word.text)) {
            code.action = word.action;
            code.kind = word.kind;
            code.length = word.text.size();
            return code;
        }
    }
    constexpr std::string_view linkStart = "[url=";
    if (text.starts_with(linkStart)) {
        // Without a closing bracket the length stays 0, and the start of the link is shown as
        // text.
        size_t end = text.find(']');
        if (end != std::string_view::npos) {
            code.kind = CodeKind::Link;
            code.link = text.substr(linkStart.size(), end - linkStart.size());
            code.length = end + 1;
        }
        return code;
    }
    size_t digits = 0;
    float parts[4] = {0, 0, 0, 1};
    // [FF8000] has 6 digits and gives 1, 128/255 and 0, while the fourth part stays 1; its length
    // is 8. A ninth digit would stand where the bracket must be, which makes it plain text.
    while (digits < 8 && digits + 1 < text.size() && HexDigit(text[digits + 1]) >= 0)
        ++digits;
    if ((digits != 6 && digits != 8) || digits + 1 >= text.size() || text[digits + 1] != ']')
        return code;
    for (size_t i = 0; i < digits; i += 2)
        parts[i / 2] = static_cast<float>(HexDigit(text[i + 1]) * 16 + HexDigit(text[i + 2])) / 255;
    code.color = {parts[0], parts[1], parts[2], parts[3]};
    code.length = digits + 2;
    return code;
}

// What the open codes make of the next letter. Each code remembers the look before it, so that ending it also ends
// what was opened inside.
class MarkupStack {
public:
    // Index 0 stands for the default color and for no link: ReadLetters puts these entries in
    // first.
    struct Look {
        uint32_t color = 0;
        uint32_t link = 0;
        bool bold = false;
        bool underlined = false;
    };

    const Look& Current() const { return m_look; }

    // A closing code with nothing to close changes nothing, but isn't shown either. In
    // "[b][u]x[/b]y" the y is neither bold nor underlined, as closing bold takes the underline
    // with it. The count ensures that the loop meets its kind before the stack is empty.
    void Apply(const Code& code, TextLayout& layout) {
        if (code.action == Code::Open)
            Open(code, layout);
        else if (code.action == Code::CloseInnermost && !m_open.empty())
            Pop();
        else if (code.action == Code::Close && m_count[static_cast<int>(code.kind)] > 0)
            while (Pop() != code.kind) {
            }
    }

private:
    struct Entry {
        CodeKind kind;
        Look before;
    };

    void Open(const Code& code, TextLayout& layout) {
        m_open.push_back({code.kind, m_look});
        ++m_count[static_cast<int>(code.kind)];
        switch (code.kind) {
        case CodeKind::Color:
            m_look.color = static_cast<uint32_t>(layout.colors.size());
            layout.colors.push_back(code.color);
            break;
        case CodeKind::Bold:
            m_look.bold = true;
            break;
        case CodeKind::Underline:
            m_look.underlined = true;
            break;
        case CodeKind::Link:
            m_look.link = static_cast<uint32_t>(layout.links.size());
            layout.links.emplace_back(code.link);
            break;
        }
    }

    CodeKind Pop() {
        Entry entry = m_open.back();
        m_open.pop_back();
        --m_count[static_cast<int>(entry.kind)];
        m_look = entry.before;
        return entry.kind;
    }

    std::vector<Entry> m_open;
    int m_count[4] = {};
    Look m_look;
};

bool IsBlank(char32_t c) {
    // A no-break space is not among them, so a line doesn't break there.
    return c == ' ' || c == '\t' || c == 0x3000;
}

// With a width only as many as tell where the first line ends: long texts are cut into lines one by one.
void ReadLetters(std::string_view text, const TextStyle& style, TextLayout& layout, float firstLine = 0) {
    // Emptied rather than replaced, so that a layout used again keeps its memory. The layout's
    // font must be set by now.
    layout.letters.clear();
    layout.colors.assign(1, Color());
    layout.links.assign(1, {});
    MarkupStack markup;
    size_t begin = 0; // of the next letter
    float x = 0;
    for (size_t position = 0; position < text.size();) {
        if (style.markup && text[position] == '[') {
            if (Code code = ReadCode(text.substr(position)); code.length > 0) {
                markup.Apply(code, layout);
                position += code.length;
                // An opening code belongs to the letter after it, a closing one to what came
                // before: in "[b]a[/b]c" the a begins at byte 0 and the c at 8. A text cut where a
                // letter begins thus keeps its codes on the right side.
                if (code.action != Code::Open)
                    begin = position;
                continue;
            }
        }
        // ReadCode finds no code in these three bytes, so they arrive here and become one letter
        // that covers them all.
        bool isPlainBracket = style.markup && text.substr(position).starts_with(plainBracket);
        char32_t character = NextCharacter(text, position);
        if (isPlainBracket)
            position += plainBracket.size() - 1;
        const MarkupStack::Look& look = markup.Current();
        // Widths from the style replace the font's altogether. Otherwise a tab is four blanks wide
        // and other control characters have no width.
        float advance = style.widths        ? style.widths->Advance(character)
                        : character >= ' '  ? layout.font->Advance(character, look.bold)
                        : character == '\t' ? layout.font->Advance(' ', false) * 4
                                            : 0;
        layout.letters.push_back({character, static_cast<uint32_t>(begin), static_cast<uint32_t>(position), advance, 0,
                                  look.color, look.link, look.bold, look.underlined});
        begin = position;
        if (firstLine <= 0)
            continue;
        size_t count = layout.letters.size();
        bool isFull = x + advance * style.size > firstLine + tolerance && character != '\n' && !IsBlank(character);
        // The letter that no longer fits, or the one after a line break, is still kept: from it
        // BreakLines sees that a second line begins.
        if (count > 1 && (isFull || layout.letters[count - 2].character == '\n'))
            return;
        x += advance * style.size + style.spacing.x;
    }
}

bool IsKorean(char32_t c) {
    return (c >= 0x3130 && c < 0x3190) || (c >= 0xA960 && c < 0xA980) || (c >= 0xAC00 && c < 0xD800);
}

// Chinese and Japanese break between any two letters, Korean between words.
bool BreaksAnywhere(char32_t c) {
    // The last range is open, so emoji and the rarer Chinese letters above 0xFFFF break anywhere
    // too.
    return c >= 0x2E80 && !IsKorean(c) && (c < 0xD800 || (c >= 0xF900 && c < 0xFB00) || c >= 0xFE30);
}

// No line starts with a closing mark or ends with an opening one.
bool IsClosing(char32_t c) {
    constexpr std::u32string_view marks = U"!),.:;?]}%’”、。〉》」』】〕！），．：；？］｝％…";
    return marks.find(c) != std::u32string_view::npos;
}
bool IsOpening(char32_t c) {
    constexpr std::u32string_view marks = U"([{‘“〈《「『【〔（［｛";
    return marks.find(c) != std::u32string_view::npos;
}

// The order of the tests matters: in "a  b" only the place after the second blank counts, and
// after a blank even a closing mark may start a line.
bool CanBreakBetween(char32_t before, char32_t after) {
    if (IsBlank(after))
        return false; // blanks hang over the end of their line
    if (IsBlank(before))
        return true;
    return (BreaksAnywhere(before) || BreaksAnywhere(after)) && !IsClosing(after) && !IsOpening(before);
}

struct Breaks {
    float width = 0; // of the widest line
    bool brokeWord = false;
};

// The line runs from `first` up to, but not including, `end`, and its letters must have their x
// already. The width stops at the last letter's own edge, without the spacing after it.
void EndLine(TextLayout& layout, size_t first, size_t end, Breaks& breaks) {
    const std::vector<TextLayout::Letter>& letters = layout.letters;
    // Blanks count where the text itself ends the line, not where it wraps.
    bool endedByText = end == letters.size() || letters[end - 1].character == '\n';
    size_t last = end;
    while (last > first &&
           (letters[last - 1].character == '\n' || (!endedByText && IsBlank(letters[last - 1].character))))
        --last;
    float width = last > first ? letters[last - 1].x + letters[last - 1].advance * layout.letterSize : 0;
    layout.lines.push_back({first, end, 0, width});
    breaks.width = std::max(breaks.width, width);
}

// Fills the lines. Without a width only the text's own line breaks count.
Breaks BreakLines(TextLayout& layout, float width, float spacing) {
    std::vector<TextLayout::Letter>& letters = layout.letters;
    layout.lines.clear();
    Breaks breaks;
    size_t first = 0;
    size_t lastBreak = 0; // the letter after it
    float x = 0;
    // With letters 10 wide, no spacing and a width of 50, "ab cdef" puts a to d at 0 to 40. The e
    // would end at 60, so the line is cut before the c; it is 20 wide without its blank, and the c
    // starts again at 0.
    for (size_t i = 0; i < letters.size(); ++i) {
        TextLayout::Letter& letter = letters[i];
        if (i > first && CanBreakBetween(letters[i - 1].character, letter.character))
            lastBreak = i;
        float advance = letter.advance * layout.letterSize;
        // The first letter of a line stays even if it is too wide; otherwise the loop would never
        // get past it.
        bool full = width > 0 && i > first && x + advance > width + tolerance && !IsBlank(letter.character);
        if (full && letter.character != '\n') {
            // A break at or before the line's start is of no use, and then the word itself is cut
            // at this letter.
            size_t cut = lastBreak > first ? lastBreak : i;
            breaks.brokeWord |= cut == i && lastBreak != i;
            EndLine(layout, first, cut, breaks);
            first = cut;
            x = 0;
            // The loop adds one, so it goes on with the cut letter and places it anew.
            i = cut - 1;
            continue;
        }
        letter.x = x;
        x += advance + spacing;
        if (letter.character == '\n') {
            EndLine(layout, first, i + 1, breaks);
            first = i + 1;
            x = 0;
        }
    }
    // A text that ends with a line break gets an empty last line here; an empty text gets no line
    // at all.
    if (!letters.empty())
        EndLine(layout, first, letters.size(), breaks);
    return breaks;
}

float PrintedHeight(const TextLayout& layout, float spacing) {
    // The last line has no spacing below it: three lines of size 20 with 4 between them are 72 - 4
    // = 68 high.
    return layout.lines.empty() ? 0 : static_cast<float>(layout.lines.size()) * layout.lineHeight - spacing;
}

Breaks BreakAtSize(TextLayout& layout, const TextStyle& style, float size) {
    layout.letterSize = size;
    layout.lineHeight = size + style.spacing.y;
    return BreakLines(layout, style.fit == TextFit::GrowFreely ? 0 : style.width, style.spacing.x);
}

// The largest whole letter size at which all lines fit the box.
float LargestSize(TextLayout& layout, const TextStyle& style, bool breaksWords) {
    auto fits = [&](float size) {
        Breaks breaks = BreakAtSize(layout, style, size);
        return (breaksWords || !breaks.brokeWord) &&
               (style.maxLines == 0 || std::ssize(layout.lines) <= style.maxLines) &&
               (style.height <= 0 || PrintedHeight(layout, style.spacing.y) <= style.height + tolerance) &&
               (style.width <= 0 || breaks.width <= style.width + tolerance);
    };
    if (fits(style.size))
        return style.size;
    // Size 1 counts as good without a try. If 20 is too large and 12 is the answer, the sizes
    // tried are 10, 15, 12 and 13. The layout stays broken at the size tried last, not at the one
    // returned.
    float good = 1;
    float bad = std::ceil(style.size);
    while (bad - good > 1) {
        float middle = std::floor((good + bad) / 2);
        if (middle <= good || middle >= bad)
            break; // between such large sizes there is none
        (fits(middle) ? good : bad) = middle;
    }
    return good;
}

// Words stay whole for as long as one can still read them.
void Shrink(TextLayout& layout, const TextStyle& style) {
    float size = LargestSize(layout, style, false);
    // If whole words fit only at 12 where 30 was wanted, breaking words is tried as well, and the
    // larger size wins.
    if (size < style.size / 2)
        size = std::max(size, LargestSize(layout, style, true));
    if (size != layout.letterSize)
        BreakAtSize(layout, style, size);
}

size_t LinesThatFit(const TextLayout& layout, const TextStyle& style) {
    size_t lines = layout.lines.size();
    if (style.maxLines > 0)
        lines = std::min(lines, static_cast<size_t>(style.maxLines));
    if ((style.fit == TextFit::Clamp || style.fit == TextFit::Shrink) && style.height > 0 && layout.lineHeight > 0) {
        // The spacing is added because the last line needs none: a height of 50 with lines of 20
        // and 4 between them gives 54 / 24, so 2 lines. Even too low a box shows one.
        float room = std::floor((style.height + style.spacing.y + tolerance) / layout.lineHeight);
        lines = std::min(lines, static_cast<size_t>(ToInt(std::max(1.0f, room))));
    }
    return lines;
}

} // namespace

void LayOutText(std::string_view text, const TextStyle& style, TextLayout& layout) {
    layout.font = style.font ? style.font : &Font::Find();
    ReadLetters(text, style, layout);
    if (style.fit == TextFit::Shrink)
        Shrink(layout, style);
    else
        BreakAtSize(layout, style, style.size);
    layout.baseline = layout.font->Baseline() * layout.letterSize;

    layout.shown = text.size();
    if (size_t lines = LinesThatFit(layout, style); lines < layout.lines.size()) {
        size_t next = layout.lines[lines].first;
        // The first line left out can be the empty one after a final line break, which has no
        // letter. The letters of such lines stay in the layout; only `lines` and `shown` leave
        // them out.
        layout.shown = next < layout.letters.size() ? layout.letters[next].begin : text.size();
        layout.lines.resize(lines);
    }
    layout.size = {0, PrintedHeight(layout, style.spacing.y)};
    for (const TextLayout::Line& line : layout.lines)
        layout.size.x = std::max(layout.size.x, line.width);

    bool inBox = style.fit != TextFit::GrowFreely && style.width > 0;
    // A single letter can be wider than the box; the room then grows, so that no line starts left
    // of 0. In a room of 100, a line of 60 starts at 0, 20 or 40.
    float room = inBox ? std::max(style.width, layout.size.x) : layout.size.x;
    float share = style.alignment == TextAlignment::Left ? 0 : style.alignment == TextAlignment::Right ? 1 : 0.5f;
    for (TextLayout::Line& line : layout.lines)
        line.x = (room - line.width) * share;
}

TextLayout LayOutText(std::string_view text, const TextStyle& style) {
    TextLayout layout;
    LayOutText(text, style, layout);
    return layout;
}

namespace {

size_t LineAt(const TextLayout& layout, float y) {
    float line = std::floor(-y / std::max(layout.lineHeight, 1.0f));
    return static_cast<size_t>(ToInt(std::clamp(line, 0.0f, static_cast<float>(layout.lines.size()) - 1)));
}

} // namespace

// The result points into this layout's links and is good only until they change. The spacing
// between two letters belongs to no link.
const std::string* TextLayout::LinkAt(const Vector2& point) const {
    if (lines.empty() || point.y > 0 || point.y < -size.y)
        return nullptr;
    const Line& line = lines[LineAt(*this, point.y)];
    for (size_t i = line.first; i < line.end; ++i) {
        float left = line.x + letters[i].x;
        if (letters[i].link && point.x >= left && point.x < left + letters[i].advance * letterSize)
            return &links[letters[i].link];
    }
    return nullptr;
}

// The first shown letter that ends after the byte is taken, so a byte within a code or a longer
// letter still finds a place. A byte behind them all gets the end of the last line.
Vector2 TextLayout::CaretAt(size_t byte) const {
    for (size_t i = 0; i < lines.size(); ++i) {
        const Line& line = lines[i];
        float y = -static_cast<float>(i) * lineHeight;
        for (size_t at = line.first; at < line.end; ++at) {
            if (letters[at].end > byte)
                return {line.x + letters[at].x, y};
        }
        if (i + 1 == lines.size())
            return {line.x + line.width, y};
    }
    return {0, 0};
}

size_t TextLayout::ByteAt(const Vector2& point) const {
    if (lines.empty())
        return 0;
    const Line& line = lines[LineAt(*this, point.y)];
    for (size_t i = line.first; i < line.end; ++i) {
        float middle = line.x + letters[i].x + letters[i].advance * letterSize / 2;
        // A line break gives its own first byte, or a click beyond the line's end would put the
        // caret on the next line.
        if (point.x < middle || letters[i].character == '\n')
            return letters[i].begin;
    }
    return line.end > line.first ? letters[line.end - 1].end : shown;
}

size_t FitOneLine(std::string_view text, TextStyle style, float width) {
    style.fit = TextFit::GrowHeight;
    // A width of 0 would mean no limit at all, so it is kept just above.
    style.width = std::max(width, tolerance);
    TextLayout layout;
    layout.font = style.font ? style.font : &Font::Find();
    ReadLetters(text, style, layout, style.width);
    BreakAtSize(layout, style, style.size);
    size_t next = layout.lines.size() > 1 ? layout.lines[1].first : layout.letters.size();
    return next < layout.letters.size() ? layout.letters[next].begin : text.size();
}

// Adds up letters until the line may break for the first time. An empty text or one that starts
// with a blank fits any width.
bool FirstWordFits(std::string_view text, const TextStyle& style, float width) {
    TextLayout layout;
    layout.font = style.font ? style.font : &Font::Find();
    ReadLetters(text, style, layout, std::max(width, tolerance));
    float x = 0;
    for (size_t i = 0; i < layout.letters.size(); ++i) {
        char32_t character = layout.letters[i].character;
        if (character == '\n' || IsBlank(character) ||
            (i > 0 && CanBreakBetween(layout.letters[i - 1].character, character)))
            return true;
        x += layout.letters[i].advance * style.size;
        if (x > width + tolerance)
            return false;
        x += style.spacing.x;
    }
    return true;
}

std::string WrapText(std::string_view text, TextStyle style, float width) {
    style.fit = TextFit::GrowHeight;
    style.width = std::max(width, tolerance);
    style.maxLines = 0;
    TextLayout layout = LayOutText(text, style);
    std::string wrapped;
    size_t copied = 0;
    for (size_t i = 1; i < layout.lines.size(); ++i) {
        size_t first = layout.lines[i].first;
        // The text's own line break ended the line before and is copied with the rest, so a second
        // one would leave an empty line.
        if (layout.letters[first - 1].character == '\n')
            continue;
        // Blanks stay in front of the new line break: it goes between the blank and the c in "ab
        // cdef".
        size_t cut = layout.letters[first].begin;
        wrapped.append(text.substr(copied, cut - copied)).push_back('\n');
        copied = cut;
    }
    return wrapped.append(text.substr(copied));
}

std::string WithoutMarkup(std::string_view text) {
    std::string plain;
    for (size_t position = 0; position < text.size();) {
        std::string_view rest = text.substr(position);
        // "[b]A[/b] [[]x]" becomes "A [x]". What has been copied isn't read again, so a bracket
        // made plain can't start a code here.
        if (size_t length = rest[0] == '[' ? ReadCode(rest).length : 0; length > 0) {
            position += length;
            continue;
        }
        plain.push_back(rest[0]);
        position += rest.starts_with(plainBracket) ? plainBracket.size() : 1;
    }
    return plain;
}

} // namespace engine
