// What the server says about quests.
#include "client/protocol/HandlerClass.h"
#include "protocol/Quest.h"

namespace client {

class QuestHandlerImpl : public QuestHandler {};

static const HandlerClass<QuestHandlerImpl> g_handler;

} // namespace client
