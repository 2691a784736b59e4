// What the server says about wings.
#include "client/protocol/HandlerClass.h"
#include "protocol/NewWindSystem.h"

namespace client {

class NewWindHandlerImpl : public NewWindSystemHandler {};

static const HandlerClass<NewWindHandlerImpl> g_handler;

} // namespace client
