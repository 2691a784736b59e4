// What the server says about which activities run.
#include "client/protocol/HandlerClass.h"
#include "protocol/Activity.h"

namespace client {

class ActivityHandlerImpl : public ActivityHandler {};

static const HandlerClass<ActivityHandlerImpl> g_handler;

} // namespace client
