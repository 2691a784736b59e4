#include "client/ui/XWeUIRoot.h"

namespace client {

DESCRIBE(XWeUIRoot) {}

} // namespace client
