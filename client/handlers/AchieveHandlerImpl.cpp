// What the server says about achievements.
#include "client/protocol/HandlerClass.h"
#include "protocol/Achieve.h"

namespace client {

class AchieveHandlerImpl : public AchieveHandler {};

static const HandlerClass<AchieveHandlerImpl> g_handler;

} // namespace client
