/*
 * Decodes, checks and builds UTF-8, and converts it to and from UTF-16. ReadCharacter holds the
 * rules for what is well formed; NextCharacter builds on it and turns each broken byte into
 * U+FFFD, so that loops over Characters get through damaged text as well. Functions that count in
 * UTF-16 units walk the same way and return byte ranges of the UTF-8 text.
 */
#include "engine/base/Unicode.h"

#include <algorithm>

namespace engine {

namespace {

size_t UnitsOf(char32_t character) {
    return character > 0xFFFF ? 2 : 1;
}

// The length of a well-formed character at the start of a text that is not empty, or 0.
size_t ReadCharacter(std::string_view text, char32_t& character) {
    auto byte = [text](size_t index) { return static_cast<unsigned char>(text[index]); };
    unsigned char first = byte(0);
    if (first < 0x80) {
        character = first;
        return 1;
    }
    size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only start needlessly long
    // forms, and above 0xF4 lies nothing that Unicode has.
    if (first < 0xC2 || first > 0xF4 || text.size() < length)
        return 0;
    // Keeps the payload of the first byte: 0x1F for two bytes, 0x0F for three, 0x07 for four. E2
    // 82 AC gives 2, then 0x82, then 0x20AC, the euro sign.
    character = first & (0x7F >> length);
    for (size_t i = 1; i < length; ++i) {
        if ((byte(i) & 0xC0) != 0x80)
            return 0;
        character = character << 6 | (byte(i) & 0x3F);
    }
    // Indexed by length. A value below the smallest for its length was written too long, such as
    // E0 80 AF for a slash, and is refused.
    static constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    bool isSurrogate = character >= 0xD800 && character < 0xE000;
    return character < smallest[length] || character > 0x10FFFF || isSurrogate ? 0 : length;
}

} // namespace

bool IsUtf8(std::string_view text) {
    char32_t character;
    while (!text.empty()) {
        size_t length = ReadCharacter(text, character);
        if (length == 0)
            return false;
        text.remove_prefix(length);
    }
    return true;
}

std::string RepairUtf8(std::string_view text) {
    std::string repaired;
    repaired.reserve(text.size());
    for (char32_t character : Characters(text))
        AppendCharacter(repaired, character);
    return repaired;
}

char32_t NextCharacter(std::string_view text, size_t& position) {
    char32_t character;
    size_t length = ReadCharacter(text.substr(position), character);
    // A broken character moves on by one byte, so the bytes behind it are tried as starts of their
    // own. The position must lie before the end, because ReadCharacter looks at the first byte
    // unasked.
    position += std::max<size_t>(length, 1);
    return length ? character : replacementCharacter;
}

void AppendCharacter(std::string& text, char32_t character) {
    auto add = [&text](char32_t byte) { text += static_cast<char>(byte); };
    if (character < 0x80) {
        add(character);
    } else if (character < 0x800) {
        add(0xC0 | character >> 6);
        add(0x80 | (character & 0x3F));
    } else if (character < 0x10000) {
        add(0xE0 | character >> 12);
        add(0x80 | (character >> 6 & 0x3F));
        add(0x80 | (character & 0x3F));
    } else {
        add(0xF0 | character >> 18);
        add(0x80 | (character >> 12 & 0x3F));
        add(0x80 | (character >> 6 & 0x3F));
        add(0x80 | (character & 0x3F));
    }
}

std::string Lowered(std::string_view text) {
    std::string lowered(text);
    // Bytes of longer characters are 0x80 or above and so never match A to Z.
    std::ranges::transform(lowered, lowered.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; });
    return lowered;
}

size_t Utf16Length(std::string_view text) {
    size_t length = 0;
    for (char32_t character : Characters(text))
        length += UnitsOf(character);
    return length;
}

std::string_view Utf16Part(std::string_view text, size_t start, size_t length) {
    size_t unit = 0, position = 0;
    // When start falls inside a pair, unit jumps past it and the whole character is skipped.
    while (unit < start && position < text.size())
        unit += UnitsOf(NextCharacter(text, position));
    size_t begin = position;
    // A text has no more UTF-16 units than bytes, so such a length reaches the end. Leaving here
    // also keeps npos out of the sum below, where it would overflow.
    if (length >= text.size())
        return text.substr(begin);
    size_t end = start + length;
    while (position < text.size()) {
        size_t next = position;
        unit += UnitsOf(NextCharacter(text, next));
        if (unit > end)
            break;
        position = next;
    }
    return text.substr(begin, position - begin);
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string result;
    result.reserve(text.size());
    for (char32_t character : Characters(text)) {
        if (character > 0xFFFF) {
            // U+1F600 leaves 0xF600 after the subtraction; its upper ten bits, 0x3D, give D83D and
            // the lower ten, 0x200, give DE00.
            result += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
            result += static_cast<char16_t>(0xDC00 + ((character - 0x10000) & 0x3FF));
        } else {
            result += static_cast<char16_t>(character);
        }
    }
    return result;
}

std::string FromUtf16(std::u16string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t unit = text[i];
        bool isFirst = unit >= 0xD800 && unit < 0xDC00;
        bool isSecond = unit >= 0xDC00 && unit < 0xE000;
        // Only a first half directly before a second half makes a pair, and ++i consumes the
        // second. Halves left alone become U+FFFD, since UTF-8 has no form for them.
        if (isFirst && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000)
            unit = 0x10000 + ((unit - 0xD800) << 10) + (text[++i] - 0xDC00u);
        else if (isFirst || isSecond)
            unit = replacementCharacter;
        AppendCharacter(result, unit);
    }
    return result;
}

} // namespace engine
