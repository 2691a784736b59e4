// Whole files, for readers that are given a path.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace engine {

// None, with an error line, when the file can't be read.
std::optional<std::vector<uint8_t>> ReadWholeFile(const std::string& path);
bool WriteWholeFile(const std::string& path, std::span<const uint8_t> bytes);

} // namespace engine
