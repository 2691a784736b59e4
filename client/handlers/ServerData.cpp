/*
 * Describes ServerData with its one listed field, QUEST_MAX_ID.
 */
#include "client/handlers/ServerData.h"

namespace client {

DESCRIBE(ServerData) {
    FIELD(QUEST_MAX_ID);
}

} // namespace client
