// Numbers to text and back, the same on every device: never by the locale.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// As short as the value allows: floats with up to 7 significant digits, doubles with up to 15. A whole double
// has no fraction (`5`); exponents stand only where zeros would fill the line (`1E+16`, `1E-05`).
std::string NumberToText(float value);
std::string NumberToText(double value);
std::string NumberToText(int64_t value);
std::string NumberToText(uint64_t value);
inline std::string NumberToText(int32_t value) {
    return NumberToText(static_cast<int64_t>(value));
}
inline std::string NumberToText(uint32_t value) {
    return NumberToText(static_cast<uint64_t>(value));
}
inline std::string NumberToText(int16_t value) {
    return NumberToText(static_cast<int64_t>(value));
}
inline std::string NumberToText(uint16_t value) {
    return NumberToText(static_cast<uint64_t>(value));
}
inline std::string NumberToText(int8_t value) {
    return NumberToText(static_cast<int64_t>(value));
}
inline std::string NumberToText(uint8_t value) {
    return NumberToText(static_cast<uint64_t>(value));
}

// The whole text as a number, blanks around it and a leading sign allowed. None when it is no number or does not
// fit the width asked for. For all integer types, float and double.
template <class T>
std::optional<T> ParseNumber(std::string_view text);

// "true" and "false" in any letter case.
std::optional<bool> ParseBool(std::string_view text);

} // namespace engine
