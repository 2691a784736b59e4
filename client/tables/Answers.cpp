// What the core asks of the tables.
#include "client/core/ask/GameText.h"
#include "client/tables/XStringManager.h"

namespace client {

const Answers g_text(ask::text, [](int id) { return std::string(XStringManager::SP().GetString(id)); });

} // namespace client
