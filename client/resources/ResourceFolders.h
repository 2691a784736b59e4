// Where the client's resource files lie.
#pragma once

#include <string>
#include <string_view>

namespace client {

// The path of a resource file: in the data folder, which the update fills, else in the package's own folder, which the
// build may name, else in the package. The last one also when it is nowhere.
std::string FindResource(std::string_view name);
// The same without the data folder.
std::string FindPackaged(std::string_view name);

} // namespace client
