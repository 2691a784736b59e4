/*
 * Holds a number as bare digits and the place of the point: 12.5 is `125` with the point at 2. The
 * constructors and RoundTo end in Trim, which keeps one form for each value. The Append methods
 * read through DigitAt, whose '0' outside the stored digits supplies the padding.
 */
#include "engine/base/Decimal.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

Decimal::Decimal(uint64_t magnitude, bool negative) : m_negative(negative) {
    // The largest uint64_t has 20 digits, just what m_digits holds.
    m_count = static_cast<int>(std::to_chars(m_digits.begin(), m_digits.end(), magnitude).ptr - m_digits.data());
    m_point = m_count;
    Trim();
}

Decimal::Decimal(double value, int significant) : m_negative(std::signbit(value)) {
    std::array<char, 32> room; // "1.23456789012345e-300"
    const char* end =
        std::to_chars(room.begin(), room.end(), std::abs(value), std::chars_format::scientific, significant - 1).ptr;
    const char* mark = std::find<const char*>(room.data(), end, 'e');
    for (const char* next = room.data(); next != mark; ++next) {
        if (*next != '.')
            m_digits[static_cast<size_t>(m_count++)] = *next;
    }
    int exponent = 0;
    std::from_chars(mark + (mark[1] == '+' ? 2 : 1), end, exponent);
    // Scientific form has one digit before its point, so 1.25e2 puts the point at 3.
    m_point = exponent + 1;
    Trim();
}

void Decimal::Trim() {
    while (m_count > 0 && m_digits[static_cast<size_t>(m_count - 1)] == '0')
        --m_count;
    if (m_count == 0) {
        m_point = 0;
        // Zero has no sign, so -0.001 rounded to two decimals prints without a minus.
        m_negative = false;
    }
}

void Decimal::RoundTo(int decimals) {
    int kept = m_point + decimals;
    if (kept >= m_count)
        return;
    // Read before m_count shrinks, as DigitAt would then give '0'.
    bool up = DigitAt(kept) >= '5';
    m_count = std::max(kept, 0);
    if (up) {
        // A nine that goes up becomes a trailing zero, so it is dropped and the digit before it is
        // raised.
        while (m_count > 0 && m_digits[static_cast<size_t>(m_count - 1)] == '9')
            --m_count;
        if (m_count > 0) {
            ++m_digits[static_cast<size_t>(m_count - 1)];
        } else { // 9.9 became 10
            m_digits[0] = '1';
            m_count = 1;
            m_point = std::max(m_point, -decimals) + 1;
        }
    }
    Trim();
}

void Decimal::AppendWhole(std::string& text, int minimum, bool grouped) const {
    int whole = std::max(m_point, 0);
    for (int left = std::max(whole, minimum); left > 0; --left) {
        text += DigitAt(m_point - left);
        // For 1234567 the commas follow where 7 and 4 digits are left.
        if (grouped && left > 1 && left % 3 == 1)
            text += ',';
    }
}

void Decimal::AppendFraction(std::string& text, int count) const {
    for (int i = 0; i < count; ++i)
        text += DigitAt(m_point + i);
}

} // namespace engine
