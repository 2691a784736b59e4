// What the server says about escorts, the tower and other activities.
#include "client/protocol/HandlerClass.h"
#include "protocol/ActivitySystem.h"

namespace client {

class ActivitySystemHandlerImpl : public ActivitySystemHandler {};

static const HandlerClass<ActivitySystemHandlerImpl> g_handler;

} // namespace client
