// What the server says about gems set into equipment.
#include "client/protocol/HandlerClass.h"
#include "protocol/Diamond.h"

namespace client {

class DiamondHandlerImpl : public DiamondHandler {};

static const HandlerClass<DiamondHandlerImpl> g_handler;

} // namespace client
