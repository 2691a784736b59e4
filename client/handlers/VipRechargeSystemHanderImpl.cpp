// What the server says about month cards.
#include "client/protocol/HandlerClass.h"
#include "protocol/VipRechargeSystem.h"

namespace client {

class VipRechargeSystemHanderImpl : public VipRechargeSystemHandler {};

static const HandlerClass<VipRechargeSystemHanderImpl> g_handler;

} // namespace client
