// What the server says about buffs.
#include "client/protocol/HandlerClass.h"
#include "protocol/Buff.h"

namespace client {

class BuffHandlerImpl : public BuffHandler {};

static const HandlerClass<BuffHandlerImpl> g_handler;

} // namespace client
