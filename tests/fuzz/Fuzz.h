// What a fuzz target consists of. CMakeLists.txt beside this file says how to add and run one.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace fuzz {

// Good inputs to start from, one for each shape that the reader knows. Made by code or written out.
std::vector<std::string> Seeds();

// Reads one input, good or bad. A crash, an exception that gets out, a leak and taking seconds are faults.
void Read(std::span<const uint8_t> input);

inline std::string_view Text(std::span<const uint8_t> input) {
    return {reinterpret_cast<const char*>(input.data()), input.size()};
}

} // namespace fuzz
