// What the server says about bosses.
#include "client/protocol/HandlerClass.h"
#include "protocol/Boss.h"

namespace client {

class BossHandlerImpl : public BossHandler {};

static const HandlerClass<BossHandlerImpl> g_handler;

} // namespace client
