// What the server says about worn equipment and its growth.
#include "client/protocol/HandlerClass.h"
#include "protocol/Equip.h"

namespace client {

class EquipHandlerImpl : public EquipHandler {};

static const HandlerClass<EquipHandlerImpl> g_handler;

} // namespace client
