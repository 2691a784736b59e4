// Texts of tables and servers write a line break as "<br>".
#pragma once

#include <string>

namespace client {

inline std::string WithLines(std::string text) {
    for (size_t at = text.find("<br>"); at != std::string::npos; at = text.find("<br>", at))
        text.replace(at, 4, "\n");
    return text;
}

} // namespace client
