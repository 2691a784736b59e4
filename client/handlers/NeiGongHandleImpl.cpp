// What the server says about the inner strength.
#include "client/protocol/HandlerClass.h"
#include "protocol/NeiGongSystem.h"

namespace client {

class NeiGongHandleImpl : public NeiGongSystemHandler {};

static const HandlerClass<NeiGongHandleImpl> g_handler;

} // namespace client
