// What the server says about the store.
#include "client/protocol/HandlerClass.h"
#include "protocol/ShopSystem.h"

namespace client {

class ShopSystemHandlerImpl : public ShopSystemHandler {};

static const HandlerClass<ShopSystemHandlerImpl> g_handler;

} // namespace client
