// What the player has typed, as it goes out: the codes of faces become their pictures, and what others would read as
// mark-up stays the text that it is.
#pragma once

#include <string>
#include <string_view>

namespace client {

std::string OutgoingLine(std::string_view typed);

} // namespace client
