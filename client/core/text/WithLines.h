// Texts of tables and servers write a line break as "<br>".
#pragma once

#include <string>
#include <string_view>

namespace client {

inline std::string WithLines(std::string text, std::string_view mark = "<br>") {
    for (size_t at = text.find(mark); at != std::string::npos; at = text.find(mark, at))
        text.replace(at, mark.size(), "\n");
    return text;
}

} // namespace client
