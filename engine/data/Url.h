// Values inside web addresses.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// Everything but letters, digits and `-_.~` as % and two digits, so that it can stand as a value in a query.
std::string EscapeUrl(std::string_view text);

// A + is a blank; what is escaped wrongly stays as it is.
std::string UnescapeUrl(std::string_view text);

} // namespace engine
