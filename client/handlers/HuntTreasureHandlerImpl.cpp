// What the server says about the treasure hunt.
#include "client/protocol/HandlerClass.h"
#include "protocol/HuntTreasure.h"

namespace client {

class HuntTreasureHandlerImpl : public HuntTreasureHandler {};

static const HandlerClass<HuntTreasureHandlerImpl> g_handler;

} // namespace client
