// AES in CBC mode with PKCS#7 padding.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace engine {

// The key has 16, 24 or 32 bytes, the vector 16. None when they have not, or when the data was not encrypted with them.
std::optional<std::vector<uint8_t>> EncryptAes(std::span<const uint8_t> data, std::string_view key,
                                               std::string_view vector);
std::optional<std::vector<uint8_t>> DecryptAes(std::span<const uint8_t> data, std::string_view key,
                                               std::string_view vector);

} // namespace engine
