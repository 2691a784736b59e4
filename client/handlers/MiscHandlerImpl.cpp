// What the server says about activity scenes, the mystic shop, rankings and other small features.
#include "client/protocol/HandlerClass.h"
#include "protocol/Misc.h"

namespace client {

class MiscHandlerImpl : public MiscHandler {};

static const HandlerClass<MiscHandlerImpl> g_handler;

} // namespace client
