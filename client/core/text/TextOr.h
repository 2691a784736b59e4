// Words that the code brings along, unless the game's string table has its own for them.
#pragma once

#include <string>
#include <string_view>

#include "client/core/ask/GameText.h"

namespace client {

inline std::string TextOr(int id, std::string_view own) {
    std::string text = ask::text(id);
    return text == "-" ? std::string(own) : text;
}

} // namespace client
