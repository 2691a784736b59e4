// What the server says about dungeons.
#include "client/protocol/HandlerClass.h"
#include "protocol/FuBen.h"

namespace client {

class FuBenHandlerImpl : public FuBenHandler {};

static const HandlerClass<FuBenHandlerImpl> g_handler;

} // namespace client
