#include "client/hud/HUDRoot.h"

namespace client {

DESCRIBE(HUDRoot) {}

} // namespace client
