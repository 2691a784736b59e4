// The MD5 digest: tells whether files are the same, and signs requests as the web gate expects. It is no protection
// against anybody who wants to deceive.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace engine {

// 32 hexadecimal digits in lower case.
std::string Md5(std::span<const uint8_t> bytes);
std::string Md5(std::string_view text);

} // namespace engine
