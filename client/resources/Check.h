// Whether what was fetched is still as it was published.
#pragma once

#include "client/core/Question.h"

namespace client {

class AssetData;

namespace ask {

// In the background, once its file is open. The next start fetches what is damaged.
inline constinit Question<void(const AssetData& bundle)> checkBundle{"checkBundle", [](const AssetData&) {}};

} // namespace ask

} // namespace client
