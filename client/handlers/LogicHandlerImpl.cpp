// What the server says about the world: scenes, the entities in them, and the main player.
#include "client/protocol/HandlerClass.h"
#include "protocol/Logic.h"

namespace client {

class LogicHandlerImpl : public LogicHandler {};

static const HandlerClass<LogicHandlerImpl> g_handler;

} // namespace client
