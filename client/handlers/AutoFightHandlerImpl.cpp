// What the server says about the settings of automatic fighting.
#include "client/protocol/HandlerClass.h"
#include "protocol/AutoFight.h"

namespace client {

class AutoFightHandlerImpl : public AutoFightHandler {};

static const HandlerClass<AutoFightHandlerImpl> g_handler;

} // namespace client
