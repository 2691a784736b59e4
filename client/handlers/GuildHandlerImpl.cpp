// What the server says about guilds.
#include "client/protocol/HandlerClass.h"
#include "protocol/Guild.h"

namespace client {

class GuildHandlerImpl : public GuildHandler {};

static const HandlerClass<GuildHandlerImpl> g_handler;

} // namespace client
