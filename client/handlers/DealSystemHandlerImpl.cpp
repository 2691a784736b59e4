// What the server says about trade between players.
#include "client/protocol/HandlerClass.h"
#include "protocol/DealSystem.h"

namespace client {

class DealSystemHandlerImpl : public DealSystemHandler {};

static const HandlerClass<DealSystemHandlerImpl> g_handler;

} // namespace client
