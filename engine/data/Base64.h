// Base64 with `+`, `/` and `=`.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

std::string ToBase64(std::span<const uint8_t> bytes);
std::string ToBase64(std::string_view text);

// None when it is not Base64 throughout.
std::optional<std::vector<uint8_t>> FromBase64(std::string_view text);

} // namespace engine
