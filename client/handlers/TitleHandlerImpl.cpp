// What the server says about titles.
#include "client/protocol/HandlerClass.h"
#include "protocol/Title.h"

namespace client {

class TitleHandlerImpl : public TitleHandler {};

static const HandlerClass<TitleHandlerImpl> g_handler;

} // namespace client
