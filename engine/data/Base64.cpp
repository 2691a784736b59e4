/*
 * Converts between raw bytes and Base64 text with OpenSSL's block functions, and does the size
 * arithmetic and the checks that they leave to the caller.
 */
#include "engine/data/Base64.h"

#include <algorithm>

#include <openssl/evp.h>

namespace engine {

std::string ToBase64(std::span<const uint8_t> bytes) {
    // Each begun group of three bytes gives four letters: 4 bytes make (4 + 2) / 3 * 4 = 8, plus
    // one for the zero.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // the library ends it with a zero
    int size = EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
    text.resize(static_cast<size_t>(size));
    return text;
}

std::string ToBase64(std::string_view text) {
    return ToBase64(std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
}

std::optional<std::vector<uint8_t>> FromBase64(std::string_view text) {
    size_t end = std::min(text.find('='), text.size());
    size_t filling = text.size() - end;
    // The library takes = for a letter, and skips blanks around the text.
    if (text.size() % 4 != 0 || filling > 2 || text.find_first_not_of('=', end) != std::string_view::npos ||
        text.find_first_of(" \t\r\n") != std::string_view::npos)
        return std::nullopt;
    std::vector<uint8_t> bytes(text.size() / 4 * 3);
    int size =
        EVP_DecodeBlock(bytes.data(), reinterpret_cast<const uint8_t*>(text.data()), static_cast<int>(text.size()));
    if (size < 0)
        return std::nullopt;
    // The library decodes = as zero bits: "QUI=" yields 3 bytes, of which one is filling, so 2
    // remain.
    bytes.resize(static_cast<size_t>(size) - filling);
    return bytes;
}

} // namespace engine
