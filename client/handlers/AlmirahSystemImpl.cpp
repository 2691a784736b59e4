// What the server says about the wardrobe.
#include "client/protocol/HandlerClass.h"
#include "protocol/AlmirahSystem.h"

namespace client {

class AlmirahSystemImpl : public AlmirahSystemHandler {};

static const HandlerClass<AlmirahSystemImpl> g_handler;

} // namespace client
