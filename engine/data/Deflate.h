// Deflate with the zlib wrapper (RFC 1950).
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace engine {

// Levels go from 1, fast, to 9, small.
std::vector<uint8_t> Deflate(std::span<const uint8_t> bytes, int level = 9);

// None when the data is damaged, ends early or holds more than the limit. Bytes behind its end are left alone.
std::optional<std::vector<uint8_t>> Inflate(std::span<const uint8_t> bytes, size_t limit = size_t{256} << 20);

} // namespace engine
