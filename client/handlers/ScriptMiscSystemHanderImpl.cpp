// What the server says about fly sheets, stories and the experience of absent players.
#include "client/protocol/HandlerClass.h"
#include "protocol/ScriptMiscSystem.h"

namespace client {

class ScriptMiscSystemHanderImpl : public ScriptMiscSystemHandler {};

static const HandlerClass<ScriptMiscSystemHanderImpl> g_handler;

} // namespace client
