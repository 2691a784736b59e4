/*
 * Writes numbers as text and reads them back. Finite real numbers go through Decimal, whose digits
 * RealToText lays out plainly or with an exponent. Reading trims blanks, lets std::from_chars do
 * the work and accepts its result only if nothing is left over.
 */
#include "engine/base/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include <fmt/format.h>

#include "engine/base/Decimal.h"
#include "engine/base/TextParts.h"

namespace engine {

namespace {

// `significant` digits may stand before the point; beyond that, and below 0.00001, an exponent is shorter to read.
std::string RealToText(const Decimal& value, int significant) {
    std::string text = value.IsNegative() ? "-" : "";
    std::string_view digits = value.Digits();
    int exponent = value.PointPosition() - 1;
    // The double 1e15 has the exponent 15 and becomes 1E+15, while 123456 stays plain. An empty
    // digit string must go this way too, as digits[0] below needs a digit.
    if (digits.empty() || (exponent < significant && exponent >= -5)) {
        value.AppendWhole(text, 1);
        if (int fraction = value.FractionLength()) {
            text += '.';
            value.AppendFraction(text, fraction);
        }
        return text;
    }
    text += digits[0];
    if (digits.size() > 1)
        text.append(".").append(digits.substr(1));
    // The width of 3 counts the sign, so 7 becomes +07.
    return text + fmt::format("E{:+03}", exponent);
}

std::string NotFiniteToText(double value) {
    if (std::isnan(value))
        return "NaN";
    return value > 0 ? "Infinity" : "-Infinity";
}

} // namespace

std::string NumberToText(float value) {
    return std::isfinite(value) ? RealToText(Decimal(value), 7) : NotFiniteToText(value);
}
std::string NumberToText(double value) {
    return std::isfinite(value) ? RealToText(Decimal(value), 15) : NotFiniteToText(value);
}
std::string NumberToText(int64_t value) {
    return std::to_string(value);
}
std::string NumberToText(uint64_t value) {
    return std::to_string(value);
}

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    text = Trimmed(text);
    // from_chars takes a minus but no plus. "+-5" keeps its plus and so fails, instead of passing
    // as -5.
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Leftovers as in "12a" and values out of range, such as 300 for int8_t, give none.
    if (error != std::errc() || end != text.data() + text.size())
        return {};
    return value;
}

// The template's body stands in this file, so a type must be listed here for other files to link
// with it.
template std::optional<int8_t> ParseNumber(std::string_view);
template std::optional<uint8_t> ParseNumber(std::string_view);
template std::optional<int16_t> ParseNumber(std::string_view);
template std::optional<uint16_t> ParseNumber(std::string_view);
template std::optional<int32_t> ParseNumber(std::string_view);
template std::optional<uint32_t> ParseNumber(std::string_view);
template std::optional<int64_t> ParseNumber(std::string_view);
template std::optional<uint64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);

std::optional<bool> ParseBool(std::string_view text) {
    text = Trimmed(text);
    // Setting the bit 0x20 makes a capital letter small: T, 0x54, becomes t, 0x74. A text of
    // another length is unequal.
    auto is = [text](std::string_view word) {
        return std::equal(text.begin(), text.end(), word.begin(), word.end(),
                          [](char a, char b) { return (a | 0x20) == b; });
    };
    if (is("true"))
        return true;
    return is("false") ? std::optional(false) : std::nullopt;
}

} // namespace engine
