// Words that somebody else has chosen, such as the names of players, for a text with mark-up (TextLayout.h): all that
// looks like a code in them is shown as it stands.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// In a text with mark-up, this is an opening bracket and nothing else.
inline constexpr std::string_view plainBracket = "[[]";

inline std::string AsPlainText(std::string_view words) {
    std::string text;
    for (char letter : words) {
        if (letter == '[')
            text += plainBracket;
        else
            text += letter;
    }
    return text;
}

} // namespace engine
