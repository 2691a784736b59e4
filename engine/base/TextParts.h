// Parts of a text, which stand in it and are gone with it.
#pragma once

#include <string_view>
#include <vector>

namespace engine {

// Without white space around it.
std::string_view Trimmed(std::string_view text);

// At each of these characters; empty pieces count, too.
std::vector<std::string_view> SplitAt(std::string_view text, std::string_view separators);

} // namespace engine
