// What the server says about the bag.
#include "client/protocol/HandlerClass.h"
#include "protocol/Bag.h"

namespace client {

class BagHandlerImpl : public BagHandler {};

static const HandlerClass<BagHandlerImpl> g_handler;

} // namespace client
