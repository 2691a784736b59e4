// What the server says about the spring activity.
#include "client/protocol/HandlerClass.h"
#include "protocol/SpringSystem.h"

namespace client {

class SpringHandlerImpl : public SpringSystemHandler {};

static const HandlerClass<SpringHandlerImpl> g_handler;

} // namespace client
