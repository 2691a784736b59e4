// What the server says about mounts.
#include "client/protocol/HandlerClass.h"
#include "protocol/MountsSystem.h"

namespace client {

class MountsHandlerImpl : public MountsSystemHandler {};

static const HandlerClass<MountsHandlerImpl> g_handler;

} // namespace client
