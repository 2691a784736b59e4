// What the server says about drops in the scene.
#include "client/protocol/HandlerClass.h"
#include "protocol/Loot.h"

namespace client {

class LootHandlerImpl : public LootHandler {};

static const HandlerClass<LootHandlerImpl> g_handler;

} // namespace client
