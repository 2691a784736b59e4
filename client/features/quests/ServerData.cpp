/*
 * Lets scripts read the constant, 0x8000, which is 32768.
 */
#include "client/features/quests/ServerData.h"

namespace client {

DESCRIBE(ServerData) {
    FIELD(QUEST_MAX_ID);
}

} // namespace client
