/*
 * Cuts views out of a text without copying: one without the blanks around it, or the pieces
 * between separators.
 */
#include "engine/base/TextParts.h"

#include <algorithm>

namespace engine {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    size_t start = text.find_first_not_of(blanks);
    return start == text.npos ? "" : text.substr(start, text.find_last_not_of(blanks) - start + 1);
}

std::vector<std::string_view> SplitAt(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    // A start equal to the size still counts, so "a," gives "a" and "", and an empty text gives
    // one empty piece.
    for (size_t start = 0; start <= text.size();) {
        size_t end = std::min(text.find_first_of(separators, start), text.size());
        pieces.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    return pieces;
}

} // namespace engine
