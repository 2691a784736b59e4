/*
 * Makes UIInputSignature known by name, without fields or methods.
 */
#include "client/ui/widgets/UIInputSignature.h"

namespace client {

DESCRIBE(UIInputSignature) {}

} // namespace client
