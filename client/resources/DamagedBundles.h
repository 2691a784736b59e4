// Whether what was fetched is still as it was published.
#pragma once

#include <string>

#include "client/core/Question.h"

namespace client {

class AssetData;

// The package's copy of a bundle that can't be opened in the data folder; empty when it has another version, or none.
std::string FindPackagedCopy(const AssetData& bundle);

namespace ask {

// In the background, once its file is open. The next start fetches what is damaged.
inline constinit Question<void(const AssetData& bundle)> checkBundle{"checkBundle", [](const AssetData&) {}};

} // namespace ask

} // namespace client
