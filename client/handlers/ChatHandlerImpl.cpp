// What the server says about chat.
#include "client/protocol/HandlerClass.h"
#include "protocol/Chat.h"

namespace client {

class ChatHandlerImpl : public ChatHandler {};

static const HandlerClass<ChatHandlerImpl> g_handler;

} // namespace client
