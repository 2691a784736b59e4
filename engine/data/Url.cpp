/*
 * Escapes text byte by byte for use in web addresses and turns it back, without refusing any
 * input.
 */
#include "engine/data/Url.h"

#include <charconv>

#include <fmt/format.h>

namespace engine {

std::string EscapeUrl(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    std::string escaped;
    // Works on bytes, so a UTF-8 letter beyond ASCII becomes several escapes: é gives %C3%A9.
    for (char letter : text) {
        if (plain.find(letter) != std::string_view::npos)
            escaped += letter;
        else
            fmt::format_to(std::back_inserter(escaped), "%{:02X}", static_cast<uint8_t>(letter));
    }
    return escaped;
}

std::string UnescapeUrl(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        std::string_view digits = text.substr(i + 1, 2);
        uint8_t byte = 0;
        // "%41" becomes A and its two digits are skipped; "%4" at the end and "%4z" fail the test,
        // and their % is copied.
        if (text[i] == '%' && digits.size() == 2 &&
            std::from_chars(digits.begin(), digits.end(), byte, 16).ptr == digits.end()) {
            plain += static_cast<char>(byte);
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

} // namespace engine
