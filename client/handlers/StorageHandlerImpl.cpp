// What the server says about the bank.
#include "client/protocol/HandlerClass.h"
#include "protocol/Storage.h"

namespace client {

class StorageHandlerImpl : public StorageHandler {};

static const HandlerClass<StorageHandlerImpl> g_handler;

} // namespace client
