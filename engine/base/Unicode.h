// Texts are UTF-8. Where a rule of the game counts characters it counts UTF-16 units, in which an emoji has two.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

constexpr char32_t replacementCharacter = 0xFFFD;

bool IsUtf8(std::string_view text);

// The same text with every broken byte replaced by U+FFFD.
std::string RepairUtf8(std::string_view text);

// The character at a position, which moves behind it. A broken byte counts as one U+FFFD.
char32_t NextCharacter(std::string_view text, size_t& position);

void AppendCharacter(std::string& text, char32_t character);

// for (char32_t character : Characters(text))
class Characters {
public:
    struct End {};
    class Iterator {
    public:
        explicit Iterator(std::string_view text) : m_text(text) { ++*this; }
        char32_t operator*() const { return m_character; }
        Iterator& operator++() {
            m_atEnd = m_next == m_text.size();
            if (!m_atEnd)
                m_character = NextCharacter(m_text, m_next);
            return *this;
        }
        bool operator==(End) const { return m_atEnd; }

    private:
        std::string_view m_text;
        size_t m_next = 0;
        char32_t m_character = 0;
        bool m_atEnd = false;
    };

    explicit Characters(std::string_view text) : m_text(text) {}
    Iterator begin() const { return Iterator(m_text); }
    End end() const { return {}; }

private:
    std::string_view m_text;
};

// The letters A to Z as a to z, all others as they are, whatever the device's language.
std::string Lowered(std::string_view text);

size_t Utf16Length(std::string_view text);

// The part from one UTF-16 unit on, so many units long or to the end. Ranges outside the text are cut to it; a
// character of two units that the range would split is left out.
std::string_view Utf16Part(std::string_view text, size_t start, size_t length = std::string_view::npos);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

} // namespace engine
