// What the server says about the award for logging in day after day.
#include "client/protocol/HandlerClass.h"
#include "protocol/Award.h"

namespace client {

class AwardHandlerImpl : public AwardHandler {};

static const HandlerClass<AwardHandlerImpl> g_handler;

} // namespace client
