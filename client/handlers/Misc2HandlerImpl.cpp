// What the server says about reviving, fight properties, gifts and other small features.
#include "client/protocol/HandlerClass.h"
#include "protocol/Misc2.h"

namespace client {

class Misc2HandlerImpl : public Misc2Handler {};

static const HandlerClass<Misc2HandlerImpl> g_handler;

} // namespace client
