#include "engine/data/Digest.h"

#include <stdexcept>

#include <fmt/format.h>
#include <openssl/evp.h>

namespace engine {

std::string Md5(std::span<const uint8_t> bytes) {
    uint8_t digest[16];
    if (EVP_Digest(bytes.data(), bytes.size(), digest, nullptr, EVP_md5(), nullptr) != 1)
        throw std::runtime_error("this system's OpenSSL refuses MD5");
    std::string text;
    for (uint8_t byte : digest)
        fmt::format_to(std::back_inserter(text), "{:02x}", byte);
    return text;
}

std::string Md5(std::string_view text) {
    return Md5(std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
}

} // namespace engine
