// What the server says about the mode of fighting other players.
#include "client/protocol/HandlerClass.h"
#include "protocol/PK.h"

namespace client {

class PKHandlerImpl : public PKHandler {};

static const HandlerClass<PKHandlerImpl> g_handler;

} // namespace client
