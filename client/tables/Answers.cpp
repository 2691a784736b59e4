// What the core asks of the tables.
#include "client/core/GameText.h"
#include "client/tables/XStringManager.h"

namespace client {

[[maybe_unused]] static const bool g_answers = [] {
    ask::text.AnswerWith([](int id) { return std::string(XStringManager::SP().GetString(id)); });
    return true;
}();

} // namespace client
