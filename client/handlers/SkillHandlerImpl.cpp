// What the server says about skills, gathering and digging.
#include "client/protocol/HandlerClass.h"
#include "protocol/Skill.h"

namespace client {

class SkillHandlerImpl : public SkillHandler {};

static const HandlerClass<SkillHandlerImpl> g_handler;

} // namespace client
