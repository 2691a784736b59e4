#include "engine/base/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include <fmt/format.h>

namespace engine {

namespace {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    size_t begin = text.find_first_not_of(blanks);
    if (begin == std::string_view::npos)
        return {};
    return text.substr(begin, text.find_last_not_of(blanks) - begin + 1);
}

std::string RealToText(double value, int digits) {
    if (std::isnan(value))
        return "NaN";
    if (std::isinf(value))
        return value > 0 ? "Infinity" : "-Infinity";
    if (value == 0)
        return std::signbit(value) ? "-0" : "0";
    char buffer[40];
    char* end = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::scientific, digits - 1).ptr;
    std::string_view text(buffer, static_cast<size_t>(end - buffer));
    size_t mark = text.find('e');
    int exponent = 0;
    std::string_view exponentText = text.substr(mark + (text[mark + 1] == '+' ? 2 : 1));
    std::from_chars(exponentText.data(), exponentText.data() + exponentText.size(), exponent);

    bool negative = text[0] == '-';
    std::string figures(1, text[negative]);
    if (digits > 1)
        figures += text.substr(negative + 2, mark - negative - 2);
    figures.erase(figures.find_last_not_of('0') + 1);

    std::string result = negative ? "-" : "";
    int count = static_cast<int>(figures.size());
    if (exponent >= digits || exponent < -5) {
        result += figures.substr(0, 1);
        if (count > 1)
            result += "." + figures.substr(1);
        return result + fmt::format("E{}{:02}", exponent < 0 ? '-' : '+', std::abs(exponent));
    }
    if (exponent < 0)
        return result + "0." + std::string(static_cast<size_t>(-exponent - 1), '0') + figures;
    if (count <= exponent + 1)
        return result + figures + std::string(static_cast<size_t>(exponent + 1 - count), '0');
    size_t whole = static_cast<size_t>(exponent + 1);
    return result + figures.substr(0, whole) + "." + figures.substr(whole);
}

} // namespace

std::string NumberToText(float value) {
    return RealToText(value, 7);
}
std::string NumberToText(double value) {
    return RealToText(value, 15);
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
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size())
        return {};
    return value;
}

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
    auto is = [text](std::string_view word) {
        return std::equal(text.begin(), text.end(), word.begin(), word.end(),
                          [](char a, char b) { return (a | 0x20) == b; });
    };
    if (is("true"))
        return true;
    return is("false") ? std::optional(false) : std::nullopt;
}

} // namespace engine
